using System.Globalization;
using System.Numerics;
using Lumaret.Engine;
using Lumaret.Engine.Scenes;

namespace Lumaret.Preview;

/// <summary>Plays the game as a list of steps says, such as "wait 1; click settings; show".</summary>
internal sealed class Script(Strip strip)
{
    private const int DragFrames = 12;

    private readonly HeadlessHost host = strip.Host;

    public void Run(string steps)
    {
        LumaretGame.Start(host);
        host.Step();
        foreach (string step in steps.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
            Do(step.Split(' ', StringSplitOptions.RemoveEmptyEntries));
        strip.Take();
    }

    private void Do(string[] words)
    {
        switch (words)
        {
            case ["wait", var seconds]:
                host.Run(Number(seconds));
                break;
            case ["click", var place]:
                host.Click(Find(place));
                break;
            case ["drag", var from, var to]:
                host.Drag(Find(from), Find(to), DragFrames);
                break;
            case ["press", var place]:
                host.Pointers.Press(0, Find(place));
                host.Step();
                break;
            case ["move", var place]:
                host.Pointers.Move(0, Find(place));
                host.Step();
                break;
            case ["release", var place]:
                host.Pointers.Release(0, Find(place));
                host.Step();
                break;
            case ["show"]:
                strip.Take();
                break;
            case ["tree"]:
                Print(host.Root, 0);
                break;
            default:
                throw new ArgumentException($"There is no step \"{string.Join(' ', words)}\".");
        }
    }

    private Vector2 Find(string place)
    {
        if (place.Split(',') is [var x, var y])
            return new Vector2(Number(x), Number(y));
        var found = FindUppermost(host.Root, place) ?? throw new ArgumentException($"Nothing active is named \"{place}\"; the step \"tree\" prints all names.");
        return found.ToWorld(found.Rect.Middle);
    }

    private static SceneObject? FindUppermost(SceneObject item, string name)
    {
        for (int i = item.Children.Count - 1; i >= 0; i--)
            if (item.Children[i] is { IsActiveInTree: true } child && (FindUppermost(child, name) ?? (child.Name == name ? child : null)) is { } found)
                return found;
        return null;
    }

    private static void Print(SceneObject item, int depth)
    {
        Console.WriteLine($"{new string(' ', 2 * depth)}{item.Name}  {string.Join(' ', item.Components.Select(c => c.GetType().Name))}");
        foreach (var child in item.Children)
            if (child.IsActiveInTree)
                Print(child, depth + 1);
    }

    private static float Number(string word) => float.Parse(word, CultureInfo.InvariantCulture);
}
