using System.Text.Json;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;
using Lumaret.Engine.Sound;
using Lumaret.Engine.Templates;

namespace Lumaret.Engine;

/// <summary>Finds out whether a game's files are sound, before a player meets the one that is not.</summary>
public static class AssetTrial
{
    /// <summary>Reads and draws everything there is. The first file that fails is thrown.</summary>
    public static void Draw(HeadlessHost host)
    {
        foreach (string name in host.Assets.Names("templates", ".xml"))
        {
            var placed = host.Assets.Get<Template>(name).Place(host.Root);
            if (!name.StartsWith("scenes/", StringComparison.Ordinal))
                continue;
            host.Step();
            placed.Destroy(); // of its singletons there can be no second one, and other scenes have the same parts
        }
        foreach (string name in host.Assets.Names("art", ".clip.json"))
            host.Assets.Get<FigureDrawing>(name);
        foreach (string name in host.Assets.Names("effects", ".json").Where(static name => !name.EndsWith(".clip", StringComparison.Ordinal)))
            host.Assets.Get<Effect>(name);
        foreach (string name in host.Assets.Names("art", ".svg"))
            host.Assets.Get<Sprite>(name);
        foreach (string name in host.Assets.Names("config", ".json"))
            JsonDocument.Parse(host.Assets.Text($"config/{name}.json"), new JsonDocumentOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true }).Dispose();
        host.Step();
        host.Picture().Dispose(); // draws all that was read
    }

    /// <summary>Makes every sound, which takes as long as all the rest.</summary>
    public static void Play(AssetFiles files)
    {
        foreach (var sound in SoundFiles.Read(files))
            sound.Make();
    }
}
