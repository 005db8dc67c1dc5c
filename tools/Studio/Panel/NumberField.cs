/*
 * Shows a ToolNumber and lets two buttons move it by one. Bind connects them and must come before
 * the first update. The number lives in the tool alone: the buttons change it there, and OnUpdate
 * copies it to the label, so changes from elsewhere show up too.
 */
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Input;

namespace Lumaret.Studio;

/// <summary>A number between a minus and a plus, which run while they are held.</summary>
public sealed class NumberField : Component
{
    private Label? value;
    private ToolNumber? number;

    public void Bind(ToolNumber tool)
    {
        number = tool;
        value = Object.Find("value")!.Get<Label>();
        Object.Find("minus")!.Add<RunningButton>().Clicked = () => tool.Move(-1);
        Object.Find("plus")!.Add<RunningButton>().Clicked = () => tool.Move(1);
    }

    protected override void OnUpdate()
    {
        // The label is written only on a change, or while it has no text yet: the first number
        // might equal the one it starts with.
        if (value!.Number != number!.Value || value.Text == "")
            value.Number = number.Value;
    }

    /// <summary>Clicks at once, and ever faster while it is held.</summary>
    private sealed class RunningButton : PointerTarget
    {
        private const float Patience = 0.4f, Slowest = 0.15f, Fastest = 0.01f, Hurry = 0.9f;

        private float pause, left;
        private bool isHeld;

        public Action? Clicked { get; set; }

        protected override void OnPress(PointerEvent pointer)
        {
            Clicked?.Invoke();
            (isHeld, left, pause) = (true, Patience, Slowest);
        }

        protected override void OnUpdate()
        {
            if (!isHeld)
                return;
            // The first repeat comes after 0.4 seconds, the next ones after 0.135 and 0.1215, down
            // to 0.01. What is left of a frame carries over, and a slow frame can click several
            // times.
            for (left -= Time.RealDelta; left <= 0; left += pause)
            {
                Clicked?.Invoke();
                pause = Math.Max(pause * Hurry, Fastest);
            }
        }

        protected override void OnRelease(PointerEvent pointer) => isHeld = false;

        /// <summary>
        /// A button that is hidden while held stops here, so it does not run on when it is shown
        /// again.
        /// </summary>
        protected override void OnDisable() => isHeld = false;
    }
}
