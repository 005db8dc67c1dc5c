/*
 * Fades the object in over 0.3 seconds, first giving it a CanvasGroup if it has none.
 */
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;
using Lumaret.Presentation.Shared;

namespace Lumaret.Presentation.Classic;

public sealed class Color2TopScoreStateMono : TopScoreStateBaseMono
{
    public override void FadeShow() => (Object.TryGet<CanvasGroup>() ?? Object.Add<CanvasGroup>()).FadeTo(1, 0.3f);
}
