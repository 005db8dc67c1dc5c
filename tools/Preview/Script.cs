/*
 * Drives the game from a text of steps parted by semicolons. Run starts the game in the way the
 * first step asks for, then hands each step, split into words, to Do, which acts through the host,
 * the classic hand, the studio panel or Showing. Words become places and numbers in Find, Pair and
 * Number, and what cannot be read ends the script with a MistakeException. Pictures go to the
 * strip, whose host is the one played on.
 */
using System.Globalization;
using System.Numerics;
using Lumaret.Core;
using Lumaret.Engine;
using Lumaret.Engine.Scenes;
using Lumaret.Features;
using Lumaret.Journey;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;
using Lumaret.Studio;

namespace Lumaret.Preview;

/// <summary>Plays the game as a list of steps says, such as "click skip; wait 1; play 3; show".</summary>
internal sealed class Script(Strip strip)
{
    private readonly HeadlessHost host = strip.Host;
    private readonly ClassicHand hand = new(strip.Host);
    /// <summary>
    /// Stays null unless the script begins with "panel"; the step "tool" needs it.
    /// </summary>
    private StudioPanel? panel;

    public void Run(string steps)
    {
        // A look in first place is set in the configuration before the game starts, so the game
        // begins in it. The step still runs in the loop below, where ChangeLook leaves a look
        // alone that is already current.
        if (steps.Split([' ', ';']) is ["look", var look, ..])
            Showing.StartWith(look);
        if (steps.StartsWith("panel"))
        {
            panel = StudioPanel.Start(host);
            hand.EnterClassic();
        }
        else if (steps.StartsWith("now"))
        {
            LumaretGame.Start(host);
            host.Step();
        }
        else
            ClassicHand.Start(host);
        // The opening "now" or "panel" comes by here too, and Do passes over it.
        foreach (string step in steps.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
            Do(step.Split(' ', StringSplitOptions.RemoveEmptyEntries));
        // A script that runs to its end closes with a picture, even without a step "show".
        strip.Take();
    }

    private void Do(string[] words)
    {
        // The number of words is part of each pattern, so "show 3" without its second number falls
        // through to the default and throws.
        switch (words)
        {
            case ["now" or "panel"]:
                break;
            case ["tool", var name, .. var number]:
                // Only the first word after the name is read, and its fraction is cut off; without
                // one the tool gets null.
                UseTool(name, number.Length > 0 ? (int)Number(number[0]) : null);
                break;
            case ["wait", var seconds]:
                host.Run(Number(seconds));
                break;
            case ["click", var place]:
                host.Click(Find(place));
                break;
            case ["drag", var from, var to]:
                host.Drag(Find(from), Find(to));
                break;
            case ["drop" or "hold", var slot, var cell]:
                Drag((int)Number(slot), Pair(cell), letsGo: words[0] == "drop");
                break;
            case ["level", var number]:
                hand.EnterLevel((int)Number(number));
                break;
            case ["play", var moves]:
                // Stops early once the hand reports that it could not play. A fraction counts as a
                // whole move: 2.5 gives three.
                for (float left = Number(moves); left > 0 && hand.Play(); left--)
                {
                }
                break;
            case ["solve", var moves]:
                hand.Solve((int)Number(moves));
                break;
            case ["press", var place]:
                // Press, move and release share pointer 0, so together they make one slow drag,
                // with room for other steps such as "show" in between. Each runs a step of the
                // host so that the game can react.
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
            case ["look", var name]:
                Showing.ChangeLook(name);
                host.Run(1);
                break;
            case ["set", var key, var value]:
                host.Single<RemoteConfiguration>().Set(key, value);
                break;
            case ["set", var topic, var variation, var value]:
                host.Single<RemoteConfiguration>().Set(topic, variation, value);
                break;
            case ["tip", _, ..]:
                Showing.Tip(words[1..]);
                break;
            case ["win", var boosters]:
                Showing.Win((int)Number(boosters));
                host.Run(0.1f);
                break;
            case ["stars", var stars]:
                // Stars are a count, so the full board size is allowed; the row below is an index
                // and ends one earlier.
                Showing.Stars(Number(stars, BoardMask.Size));
                host.Step();
                break;
            case ["row", var y, .. var blocks]:
                Showing.Row(Number(y, BoardMask.Size - 1), [.. blocks.Select(static block => (int)Number(block))]);
                host.Step();
                break;
            case ["open", var form, .. var data]:
                Showing.Form(form, string.Join(' ', data));
                host.Step();
                break;
            case ["home"]:
                GameEntry.Event.Fire(this, ShowIslandEvent.Create());
                GameEntry.Event.Fire(this, ShowHomePageEvent.Create());
                break;
            case ["build", var hammers]:
                HammerCoinManager.Instance.SetWaitBuildCollectionCount((int)Number(hammers));
                ThemeIslandManager.Instance.ShowIslandBuilder();
                break;
            case ["show"]:
                strip.Take();
                break;
            case ["show", var pictures, var apart]:
                // Time also passes after the last picture: "show 3 0.5" takes pictures at 0, 0.5
                // and 1 second and leaves the game at 1.5.
                for (float left = Number(pictures); left > 0; left--)
                {
                    strip.Take();
                    host.Run(Number(apart));
                }
                break;
            case ["tree"]:
                Print(host.Root, 0);
                break;
            default:
                throw new MistakeException($"There is no step \"{string.Join(' ', words)}\".");
        }
    }

    private void UseTool(string name, int? number)
    {
        // Turns the panel's ArgumentException into a MistakeException with the same message. The
        // one thrown for a missing panel is no ArgumentException and passes through unchanged.
        try
        {
            (panel ?? throw new MistakeException("Begin with the step \"panel\".")).Use(name, number);
            host.Step();
        }
        catch (ArgumentException e)
        {
            throw new MistakeException(e.Message);
        }
    }

    /// <summary>
    /// Fractions of the cell are cut off. Dropping lets the group go, holding only drags it over
    /// the cell.
    /// </summary>
    private void Drag(int slot, Vector2 place, bool letsGo)
    {
        var cell = new ChessPositionData((int)place.X, (int)place.Y);
        try
        {
            if (letsGo)
                hand.Drop(slot, cell);
            else
                hand.DragOver(slot, cell);
        }
        catch (ArgumentException e)
        {
            throw new MistakeException(e.Message); // that slot is empty
        }
    }

    /// <summary>
    /// A comma marks coordinates such as 3,4, which are used as they are; otherwise the word names
    /// an object, and its middle in world coordinates is taken. A name with a comma can therefore
    /// not be found.
    /// </summary>
    private Vector2 Find(string place)
    {
        if (place.Contains(','))
            return Pair(place);
        var found = host.Shown(place) ?? throw new MistakeException($"Nothing active is named \"{place}\"; the step \"tree\" prints all names.");
        return found.ToWorld(found.Rect.Middle);
    }

    /// <summary>
    /// Prints an item, then its active children two spaces further in. An inactive child hides its
    /// whole branch, while the root is printed without that test.
    /// </summary>
    private static void Print(SceneObject item, int depth)
    {
        Console.WriteLine($"{new string(' ', 2 * depth)}{item.Name}  {string.Join(' ', item.Components.Select(c => c.GetType().Name))}");
        foreach (var child in item.Children)
            if (child.IsActiveInTree)
                Print(child, depth + 1);
    }

    private static Vector2 Pair(string words) => words.Split(',') is [var x, var y] ? new Vector2(Number(x), Number(y)) : throw new MistakeException($"\"{words}\" is not a pair such as 3,4.");

    /// <summary>
    /// The range is tested before the fraction is cut off, so with a most of 7, 6.5 gives 6 but 7.5
    /// throws.
    /// </summary>
    private static int Number(string word, int most) =>
        Number(word) is var number && number >= 0 && number <= most ? (int)number : throw new MistakeException($"{word} is not within 0 and {most}.");

    /// <summary>
    /// Reads with the invariant culture, so the decimal sign is a point on every machine.
    /// </summary>
    public static float Number(string word) =>
        float.TryParse(word, CultureInfo.InvariantCulture, out float number) ? number : throw new MistakeException($"\"{word}\" is not a number.");
}
