using System.Text.Json;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;
using Lumaret.Engine.Sound;
using Lumaret.Engine.Templates;
using SkiaSharp;

namespace Lumaret.Engine;

/// <summary>Finds out which of a game's files are not sound, before a player meets them.</summary>
/// <param name="host">A game that nobody plays.</param>
public sealed class AssetTrial(HeadlessHost host)
{
    private readonly List<string> faults = [];
    private readonly HashSet<string> known = [];

    /// <summary>What is wrong, each fault with its file.</summary>
    public IReadOnlyList<string> Faults => faults;

    /// <summary>Uses a file as the game does, for a frame, and notes what goes wrong.</summary>
    public void Check(string file, Action use)
    {
        try
        {
            host.MakeCurrent();
            use();
            host.Step();
        }
        catch (Exception e) // a file can be wrong in any way
        {
            foreach (var fault in e is AggregateException { InnerExceptions: var several } ? several : [e])
                if (known.Add(fault.GetBaseException().Message)) // once is enough: others may use the file, too
                    faults.Add(fault.Message.StartsWith(file, StringComparison.Ordinal) ? fault.Message : $"{file}: {fault.Message}");
        }
    }

    /// <summary>Reads and draws everything there is.</summary>
    public void Draw()
    {
        foreach (string folder in new[] { "art", "effects", "sounds", "config" })
            Each(folder, ".json", name =>
                JsonDocument.Parse(host.Assets.Text($"{folder}/{name}.json"), new JsonDocumentOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true }).Dispose());
        Each("art", ".svg", Draw);
        Each("art", ".clip.json", name => host.Assets.Get<FigureDrawing>(name));
        Each("effects", ".json", name =>
        {
            if (!name.EndsWith(".clip", StringComparison.Ordinal))
                host.Assets.Get<Effect>(name);
        });
        Each("shaders", ".sksl", name => host.Assets.Get<Material>(name));
        Each("templates", ".xml", name =>
        {
            var placed = host.Assets.Get<Template>(name).Place(host.Root);
            host.Step();
            host.Picture().Dispose();
            placed.Destroy(); // of a scene's singletons there can be no second one, and other scenes have the same parts
        });
    }

    /// <summary>Makes every sound, which takes as long as all the rest.</summary>
    public void Play()
    {
        List<DescribedSound> sounds = [];
        Check("sounds", () => sounds = SoundFiles.Read(host.Assets.Newest));
        var names = new HashSet<string>();
        foreach (var sound in sounds)
            Check(sound.File, () =>
            {
                if (!names.Add(sound.Name))
                    throw new InvalidDataException($"Another sound is called {sound.Name}, too.");
                sound.Make();
            });
    }

    private void Each(string folder, string ending, Action<string> use)
    {
        foreach (string name in host.Assets.Names(folder, ending))
            Check($"{folder}/{name}{ending}", () => use(name));
    }

    /// <summary>Draws it by itself, as the atlas would do so later, on another thread.</summary>
    private void Draw(string name)
    {
        using var surface = SKSurface.Create(new SKImageInfo(64, 64));
        host.Assets.Get<Sprite>(name).Paint(surface.Canvas);
    }
}
