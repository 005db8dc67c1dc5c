/*
 * Runs the tutorial on the game data that ProcedureGameMain owns, so both work on the same state.
 * ProcedureGameMain sends the player here while its guidance is incomplete, and OnComplete leads
 * on to the home page if the journey is open, otherwise back to the classic game.
 */
using Lumaret.Analytics;
using Lumaret.Core;
using Lumaret.Features;
using Lumaret.Journey;
using Lumaret.Platform;

namespace Lumaret.Startup;

/// <summary>The tutorial of the classic game.</summary>
public sealed class ProcedureGuidanceGame : Procedure
{
    private MainGameGuidance? guidance;

    protected override void OnEnter()
    {
        guidance = new MainGameGuidance();
        guidance.GuidanceStart(GameEntry.Procedure.GetProcedure<ProcedureGameMain>().GetGameData(), companions: [ProgressReports.Instance], OnComplete);
        GameEntry.Procedure.GetProcedure<ProcedureNavrel>().OnGuidanceStart();
    }

    protected override void OnLeave(bool isShutdown)
    {
        // Released on every way out, finished or not; the next entry makes a new one.
        guidance?.Release();
        guidance = null;
    }

    private void OnComplete()
    {
        JourneyManager.Instance.GuidanceComplete();
        ThemeIslandManager.Instance.OnGuidanceComplete();
        if (GlobalPlayerData.LTData.IsJourneyOpen)
            ChangeState<ProcedureHomePage>();
        else
            ChangeState<ProcedureGameMain>();
        CollectionManager.Instance.OnNewRound(); // the tutorial's last board goes on as one
    }
}
