using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;
using Lumaret.Presentation.Shared;
using SkiaSharp;

namespace Lumaret.Presentation.Classic;

/// <summary>Goes with the combo tip, from the second clear in a streak on.</summary>
public sealed class ComboingEffectMono : EffectShower
{
    protected override void OnCreate() => Listen<Color2ComboEffectEvent>(OnCombo);

    private void OnCombo(object? sender, Color2ComboEffectEvent happened)
    {
        if (happened.ComboNum > 1)
            ShowEffect();
    }
}

/// <summary>Shows that the points a streak has collected are paid out.</summary>
public abstract class Color2NewComboEffectMono : EffectShower
{
    protected GameUILevel ShowUILevel { get; private set; }

    protected int ComboScore { get; private set; }

    protected override void OnCreate() => Listen<Color2ComboEffectBreakEvent>(OnPaidOut);

    private void OnPaidOut(object? sender, Color2ComboEffectBreakEvent happened)
    {
        ShowUILevel = happened.GameUILevel;
        ComboScore = happened.CurComboScore;
        ShowEffect();
    }
}

/// <summary>Sparks on the board in the colour of the level.</summary>
public sealed class ChessLineEffectShower : Color2NewComboEffectMono
{
    private static readonly SKColor[] LineColors = [new(0x5C00B0FF), new(0x5C00B0FF), new(0x7D8F5EFF), new(0x7A8503FF), new(0x85E64D66)];

    public required Particles Particle { get; set; }

    protected override void ShowCustomerEffect()
    {
        Particle.Tint = ArrayTools.GetValueSafe(LineColors, (int)ShowUILevel);
        Particle.Play();
    }
}

/// <summary>The points themselves, on their way into the score.</summary>
public sealed class TopComboNewComboEffectMono : Color2NewComboEffectMono
{
    private static readonly SKColor[] TextColor = [new(0xFF87F2FF), new(0xFF87F2FF), new(0xFFC4FFD4), new(0xFFDEFFC4), new(0xFFFFF2B3)];

    public required Label ComboText { get; set; }

    protected override void ShowCustomerEffect()
    {
        ComboText.Text = $"+{ComboScore}";
        ComboText.Tint = ArrayTools.GetValueSafe(TextColor, (int)ShowUILevel);
        Animator?.Play(AnimatorName);
    }
}
