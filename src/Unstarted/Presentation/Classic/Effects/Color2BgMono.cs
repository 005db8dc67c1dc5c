using Lumaret.Presentation.Shared;

namespace Lumaret.Presentation.Classic;

/// <summary>As <see cref="BgMono"/>, but it takes its time to go.</summary>
public sealed class Color2BgMono : BgMono
{
    protected override float HideSeconds => 3;
}
