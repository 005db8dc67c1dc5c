/*
 * Sets the guide level to its maximum, enters the common mode and starts automatic play there.
 */
using Lumaret.Core;
using Lumaret.Platform;
using Lumaret.Startup;

namespace Lumaret.Studio;

/// <summary>Begins the game with a classic round that the solver plays.</summary>
public sealed class SolverProcedure : Procedure
{
    protected override void OnEnter()
    {
        GameEntry.Procedure.GetProcedure<ProcedureGameMain>().GetGameData().PlayerData.GuideLevel = PlayerData.MaxGuideLevel;
        ProcedureChangeGameMode.ChangeTo(GameMode.Common);
        // AutoPutBlock stops at the first move it cannot make, so it waits for a tray.
        CoroutineHelper.WaitUntil(
            static () => LumaretGame.HasTray, () => new AutoPutBlock(Host, new KeepingPlanner(new OrderPlanner())).AutoPlay(true));
    }
}
