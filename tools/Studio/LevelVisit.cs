using Lumaret.Core;
using Lumaret.Journey;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;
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
        int place = ChooseSeries(number);
        var data = GameEntry.Procedure.GetProcedure<ProcedureRazazorArov>().GetGameData().JLevelData;
        (data.CurLevel, data.ConfigLevelId, data.CurLevelState) = (number - 1, place, LevelState.None);
        Return();
        // The last level has been left by now: its forms set nothing off as they close, and what it has put off shall not come.
        GameEntry.UI.CloseAll();
        Host.Current.Timers.CancelAll();
    }

    /// <summary>Lets the journey go on in the series that has a level.</summary>
    /// <returns>The level's place in it, from 0.</returns>
    /// <exception cref="MistakeException">There is no such level.</exception>
    public static int ChooseSeries(int number)
    {
        if (number < 1)
            throw new MistakeException($"There is no level {number}.");
        int left = number - 1, count = 0;
        for (int series = 0; left >= count; series++)
        {
            left -= count;
            GlobalPlayerData.Instance.SetJourneyParaId(series);
            JLevelManager.Instance.FirstLoadLevel();
            count = JLevelManager.Instance.GetJourneyLevelCount();
            if (count == 0)
                throw new MistakeException($"There is no level {number}, only 1 to {number - 1 - left}.");
        }
        return left;
    }

    /// <summary>Goes on with the level that the player has left.</summary>
    public static void Return()
    {
        // How else should he get there?
        GameEntry.Procedure.GetProcedure<ProcedureGameMain>().GetGameData().PlayerData.GuideLevel = PlayerData.MaxGuideLevel;
        GlobalPlayerData.LTData.IsJourneyOpen = GlobalPlayerData.LTData.HomePageGuidanceShowed = true;
        ProcedureChangeGameMode.ChangeTo(GameMode.Journey);
        // Else it would begin behind the home page or the islands.
        GameEntry.Event.Fire(null, HideIslandBuilderEvent.Create());
        GameEntry.Event.Fire(null, HideIslandEvent.Create());
        GameEntry.Event.Fire(null, HideHomePageEvent.Create());
    }
}
