/*
 * Constructing it subscribes to four start or change events, and each handler fires the matching
 * end event at once, with no view or animation between.
 */
using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Studio;

/// <summary>Answers in the place of the views, so that rounds can be played without any.</summary>
public sealed class ViewResponder
{
    public ViewResponder()
    {
        var events = GameEntry.Event;
        events.Subscribe<UILoadStartEvent>((_, _) => Answer(UILoadEndEvent.Create()));
        events.Subscribe<GameStartAnimatorStartEvent>((_, _) => Answer(GameStartAnimatorEndEvent.Create()));
        events.Subscribe<GameOverEvent>((_, _) => Answer(GameOverEffectShowEndEvent.Create()));
        events.Subscribe<BlockGroupReGeneratorEvent>((_, happened) =>
        {
            // A single null group holds the answer back: [a, null, c] gets none.
            if (!happened.BlockGroupData.Contains(null))
                Answer(BlockGroupGeneratorEndEvent.Create());
        });
    }

    /// <summary>
    /// Reads GameEntry.Event anew for each answer, with this object as sender.
    /// </summary>
    private void Answer(GameEvent answer) => GameEntry.Event.Fire(this, answer);
}
