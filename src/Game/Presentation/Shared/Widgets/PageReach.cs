using Lumaret.Engine.Input;

namespace Lumaret.Presentation.Shared;

/// <summary>Lets pages be touched that are seen beside the current one, as in a wide window: a drag moves the row, a click brings the page.</summary>
public sealed class PageReach : PointerTarget
{
    public required MyPageView Pages { get; set; }

    protected override void OnClick(PointerEvent pointer)
    {
        int way = (int)MathF.Round(Pages.Object.FromWorld(pointer.Position).X / Pages.Object.Size.X);
        if (way != 0)
            Pages.PageTo(Pages.CurrentPage + way);
    }
}
