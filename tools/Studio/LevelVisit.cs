using Lumaret.Features;
using Lumaret.Journey;
using Lumaret.Platform;
using Lumaret.Startup;

namespace Lumaret.Studio;

/// <summary>Leads from wherever the game is into a level of the journey, and from a won one into the next.</summary>
public static class LevelVisit
{
    private static JLevelData Data => GameEntry.Procedure.GetProcedure<ProcedureRazazorArov>().GetGameData().JLevelData;

    /// <param name="number">As the player sees it, from 1.</param>
    public static void Begin(int number)
    {
        Choose(number);
        Return();
    }

    /// <summary>Goes on with the level that the player has left.</summary>
    public static void Return()
    {
        JLevelManager.Instance.SetCurJourneyLevel(Find(Data.CurLevel + 1));
        GameEntry.Event.Subscribe<JGameOverEvent>((_, _) =>
        {
            if (Data.CurLevelState == LevelState.LevelWin)
                Choose(Data.CurLevel + 2);
        });
        ProcedureChangeGameMode.ChangeTo(GameMode.Journey);
    }

    private static void Choose(int number)
    {
        var (data, level) = (Data, Find(number));
        (data.CurLevel, data.ConfigLevelId, data.CurLevelState, data.CurHardLevelType) = (number - 1, level.LevelId, LevelState.None, HardnessOf(number));
        JLevelManager.Instance.SetCurJourneyLevel(level);
    }

    /// <summary>The drawn level that comes next to a number from below, until each has its own.</summary>
    private static DRLevelData Find(int number) =>
        DrawnLevel.ReadAll(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "Assets/levels.txt"))).Last(drawn => drawn.Number <= number).Level with { LevelId = number - 1 };

    private static JourneyHardLevelType HardnessOf(int number) => (number < 45 ? 0 : number % 10) switch
    {
        5 => JourneyHardLevelType.Hard,
        9 => JourneyHardLevelType.Super,
        _ => JourneyHardLevelType.Normal,
    };
}
