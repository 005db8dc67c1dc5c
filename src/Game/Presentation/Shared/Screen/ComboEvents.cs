namespace Lumaret.Presentation.Shared;

/// <summary>A round begins or goes on with this streak; a number below 1 means none.</summary>
public sealed class Color2ComboEffectInitEvent : GameEvent
{
    public int ComboLeftStep { get; private set; }

    public int ComboNum { get; private set; }

    public static Color2ComboEffectInitEvent Create(int comboNum, int comboLeftStep)
    {
        var happened = Host.Current.Pool.Acquire<Color2ComboEffectInitEvent>();
        (happened.ComboNum, happened.ComboLeftStep) = (comboNum, comboLeftStep);
        return happened;
    }
}

/// <summary>A placement has cleared lines and brought the streak to this number.</summary>
public sealed class TopComboNumChangeEvent : GameEvent
{
    public int ComboNum { get; private set; }

    public static TopComboNumChangeEvent Create(int comboNum)
    {
        var happened = Host.Current.Pool.Acquire<TopComboNumChangeEvent>();
        happened.ComboNum = comboNum;
        return happened;
    }
}

/// <summary>How many placements the streak survives without a clear. Comes after every placement.</summary>
public sealed class Color2ComboEffectWarningEvent : GameEvent
{
    public int DataStreakLeftStep { get; private set; }

    public static Color2ComboEffectWarningEvent Create(int dataStreakLeftStep)
    {
        var happened = Host.Current.Pool.Acquire<Color2ComboEffectWarningEvent>();
        happened.DataStreakLeftStep = dataStreakLeftStep;
        return happened;
    }
}

/// <summary>The combo tip is being shown.</summary>
public sealed class Color2ComboEffectEvent : GameEvent
{
    public int ComboNum { get; private set; }

    public static Color2ComboEffectEvent Create(int comboNum)
    {
        var happened = Host.Current.Pool.Acquire<Color2ComboEffectEvent>();
        happened.ComboNum = comboNum;
        return happened;
    }
}

/// <summary>The points that a streak has collected are paid out.</summary>
public sealed class Color2ComboEffectBreakEvent : GameEvent
{
    public int CurComboScore { get; private set; }

    public int LastComboNum { get; private set; }

    public GameUILevel GameUILevel { get; private set; }

    public static Color2ComboEffectBreakEvent Create(int lastComboNum, GameUILevel gameUILevel, int comboScore)
    {
        var happened = Host.Current.Pool.Acquire<Color2ComboEffectBreakEvent>();
        (happened.LastComboNum, happened.GameUILevel, happened.CurComboScore) = (lastComboNum, gameUILevel, comboScore);
        return happened;
    }
}
