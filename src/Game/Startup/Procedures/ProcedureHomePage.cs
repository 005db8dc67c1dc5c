using Lumaret.Core;
using Lumaret.Features;
using Lumaret.Journey;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Startup;

/// <summary>The page between the game modes.</summary>
public sealed class ProcedureHomePage : Procedure
{
    protected override void OnInit()
    {
        // Never taken back: the wish for another mode counts wherever the player is.
        GameEntry.Event.Subscribe<GameModeChangeEvent>(OnGameModeChange);
        HammerCoinManager.Instance.Init();
        ThemeIslandManager.Instance.Init();
    }

    protected override void OnEnter()
    {
        GameEntry.GameMode = GameMode.None;
        JourneyManager.Instance.CheckChangeJourneyLevelConfig();
        GameEntry.Event.Fire(this, ShowHomePageEvent.Create());
        GameEntry.Event.Fire(this, ShowIslandEvent.Create());
    }

    private void OnGameModeChange(object? sender, GameModeChangeEvent e) => ProcedureChangeGameMode.ChangeTo(e.GameMode);
}
