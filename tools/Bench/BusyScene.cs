/*
 * Fills a scene under the host's root with a fixed load of images, labels and running particle
 * effects, so that drawing can be measured on the same picture each time. The scene is returned,
 * which lets the caller handle it as a whole.
 */
using System.Numerics;
using Lumaret.Engine;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;
using Lumaret.Engine.Scenes;

namespace Lumaret.Bench;

/// <summary>As much as the game ever shows at once: 64 blocks, 300 particles and 10 labels.</summary>
internal static class BusyScene
{
    private const float CellSize = 115;

    public static SceneObject AddTo(Host host)
    {
        var scene = host.Root.AddChild("busy");
        for (int i = 0; i < 64; i++)
        {
            var block = scene.AddChild("block");
            // Centres the 8 by 8 grid on the origin: the outer blocks lie at 3.5 * 115 = 402.5 on
            // either side.
            block.Position = new Vector2(i % 8 - 3.5f, i / 8 - 3.5f) * CellSize;
            block.Add<Image>().Sprite = host.Assets.Get<Sprite>(i % 2 == 0 ? "blocks/block:red" : "blocks/block:blue");
        }
        for (int i = 0; i < 10; i++)
        {
            var label = scene.AddChild("label").Add<Label>();
            label.Object.Position = new Vector2(0, 900 - 100 * i);
            label.Style = host.Assets.Get<TextStyle>("best");
            label.Text = "12,345";
        }
        for (int i = 0; i < 3; i++)
        {
            var particles = scene.AddChild("burst").Add<Particles>();
            particles.Effect = host.Assets.Get<Effect>("new_best");
            particles.Play();
        }
        return scene;
    }
}
