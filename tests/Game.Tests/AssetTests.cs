using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;
using Lumaret.Engine.Templates;

namespace Lumaret.Tests;

public class AssetTests
{
    [Fact]
    public void Every_asset_of_the_game_can_be_read()
    {
        using var host = TestHost.Create();
        foreach (string name in host.Assets.Names("templates", ".xml"))
        {
            var placed = host.Assets.Get<Template>(name).Place(host.Root);
            if (!name.StartsWith("scenes/"))
                continue;
            host.Step();
            placed.Destroy(); // of its singletons there can be no second one, and other scenes have the same parts
        }
        foreach (string name in host.Assets.Names("art", ".clip.json"))
            host.Assets.Get<FigureDrawing>(name);
        foreach (string name in host.Assets.Names("effects", ".json").Where(n => !n.EndsWith(".clip")))
            host.Assets.Get<Effect>(name);
        foreach (string name in host.Assets.Names("art", ".svg"))
            host.Assets.Get<Sprite>(name);
        host.Step();
        using var picture = host.Picture(); // draws all that was read
    }
}
