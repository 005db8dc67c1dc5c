using Lumaret.Core;
using Lumaret.Journey;
using Lumaret.Platform;
using Lumaret.Startup;

namespace Lumaret.Studio;

/// <summary>Leads from wherever the game is into a level of the journey.</summary>
public static class LevelVisit
{
    /// <param name="number">As the player sees it, from 1.</param>
    public static void Begin(int number)
    {
        // Hard levels look the part, whether they do so to players yet or not.
        Host.Current.Single<RemoteConfiguration>().Set(NavrelTopic.HARD_LEVEL_SIGN_STRATEGY_TOPIC, "switch", "true");
        int left = number - 1, count = 0;
        for (int series = 0; left >= count; series++)
        {
            left -= count;
            GlobalPlayerData.Instance.SetJourneyParaId(series);
            JLevelManager.Instance.FirstLoadLevel();
            count = JLevelManager.Instance.GetJourneyLevelCount();
            if (count == 0)
                throw new ArgumentOutOfRangeException(nameof(number), number, "There is no such level.");
        }
        var data = GameEntry.Procedure.GetProcedure<ProcedureRazazorArov>().GetGameData().JLevelData;
        (data.CurLevel, data.ConfigLevelId, data.CurLevelState) = (number - 1, left, LevelState.None);
        Return();
    }

    /// <summary>Goes on with the level that the player has left.</summary>
    public static void Return()
    {
        // How else should he get there?
        GameEntry.Procedure.GetProcedure<ProcedureGameMain>().GetGameData().PlayerData.GuideLevel = PlayerData.MaxGuideLevel;
        GlobalPlayerData.LTData.IsJourneyOpen = GlobalPlayerData.LTData.HomePageGuidanceShowed = true;
        ProcedureChangeGameMode.ChangeTo(GameMode.Journey);
    }
}
