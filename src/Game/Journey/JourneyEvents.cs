using System.Numerics;
using Lumaret.Core;

namespace Lumaret.Journey;

/// <summary>A line through a block has been cleared. One that two lines cross tells of each hit.</summary>
public sealed class JChessBlockDestroyEvent : GameEvent
{
    /// <summary>For <see cref="TargetBlockId"/>: the cell is empty now.</summary>
    public const int BlockDestroyId = -1;

    /// <summary>What lies on the cell now; the same as before for what never goes.</summary>
    public int TargetBlockId { get; private set; }

    public ChessPositionData PositionData { get; private set; }

    public static JChessBlockDestroyEvent Create(int targetBlockId, ChessPositionData cell)
    {
        var happened = Host.Current.Pool.Acquire<JChessBlockDestroyEvent>();
        (happened.TargetBlockId, happened.PositionData) = (targetBlockId, cell);
        return happened;
    }
}

/// <summary>A placement has ended, with or without lines. It comes after the hits on their blocks.</summary>
public sealed class ShowClearLinesEffectEvent : GameEvent
{
    public IReadOnlyList<int> ClearLines { get; private set; } = [];

    /// <summary>The colour of the placed group, from 0.</summary>
    public int ColorId { get; private set; }

    public int StreakNum { get; private set; }

    public static ShowClearLinesEffectEvent Create(IReadOnlyList<int> lines, int colorId, int streakNum)
    {
        var happened = Host.Current.Pool.Acquire<ShowClearLinesEffectEvent>();
        (happened.ClearLines, happened.ColorId, happened.StreakNum) = (lines, colorId, streakNum);
        return happened;
    }
}

/// <summary>Several lines went at once.</summary>
public sealed class JShowComboEffectEvent : GameEvent
{
    public int ClearLineCount { get; private set; }

    public int CurStreakNum { get; private set; }

    /// <summary>In cells from the middle of the board.</summary>
    public Vector2 ClearLineCenter { get; private set; }

    public int ClearColorId { get; private set; }

    public static JShowComboEffectEvent Create(int lineCount, int streakNum, Vector2 centre, int colorId)
    {
        var happened = Host.Current.Pool.Acquire<JShowComboEffectEvent>();
        (happened.ClearLineCount, happened.CurStreakNum) = (lineCount, streakNum);
        (happened.ClearLineCenter, happened.ClearColorId) = (centre, colorId);
        return happened;
    }
}

/// <summary>Lines have brought points on a level that asks for points.</summary>
public sealed class JShowScoreTipEvent : GameEvent
{
    /// <summary>In cells from the middle of the board.</summary>
    public Vector2 ClearLineCenter { get; private set; }

    /// <summary>Whether the praise for several lines stands there, too.</summary>
    public bool IsShowWithComboEff { get; private set; }

    public int ShowScore { get; private set; }

    public int CurStreakNum { get; private set; }

    public static JShowScoreTipEvent Create(Vector2 centre, bool isWithCombo, int score, int streakNum)
    {
        var happened = Host.Current.Pool.Acquire<JShowScoreTipEvent>();
        (happened.ClearLineCenter, happened.IsShowWithComboEff) = (centre, isWithCombo);
        (happened.ShowScore, happened.CurStreakNum) = (score, streakNum);
        return happened;
    }
}

/// <summary>An item has been collected and flies to its goal.</summary>
public sealed class JShowCollectItemFlay : GameEvent
{
    public int ItemId { get; private set; }

    public ChessPositionData Position { get; private set; }

    /// <summary>Seconds until it leaves.</summary>
    public float FlyDelayTime { get; private set; }

    public static JShowCollectItemFlay Create(int itemId, ChessPositionData cell, float delaySeconds)
    {
        var happened = Host.Current.Pool.Acquire<JShowCollectItemFlay>();
        (happened.ItemId, happened.Position, happened.FlyDelayTime) = (itemId, cell, delaySeconds);
        return happened;
    }
}

/// <summary>A level has ended.</summary>
public sealed class JGameOverEvent : GameEvent
{
    public bool IsWin { get; private set; }

    public static JGameOverEvent Create(bool isWin)
    {
        var happened = Host.Current.Pool.Acquire<JGameOverEvent>();
        happened.IsWin = isWin;
        return happened;
    }
}

/// <summary>A level is shown, with what it asks for.</summary>
public sealed class JTopInitEvent : GameEvent
{
    /// <summary>The level itself, not a copy.</summary>
    public JLevelData Level { get; private set; } = new();

    /// <summary>Whether the banner will bring the goals to their places. A level that goes on has them there.</summary>
    public bool IsNew { get; private set; }

    public static JTopInitEvent Create(JLevelData level, bool isNew)
    {
        var happened = Host.Current.Pool.Acquire<JTopInitEvent>();
        (happened.Level, happened.IsNew) = (level, isNew);
        return happened;
    }
}

/// <summary>There are levels to play: those of a series have been read.</summary>
public sealed class JourneyLevelInitEndEvent : SignalEvent<JourneyLevelInitEndEvent>;
