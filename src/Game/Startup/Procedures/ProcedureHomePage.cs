using Lumaret.Core;
using Lumaret.Engine.Templates;
using Lumaret.Features;
using Lumaret.Journey;
using Lumaret.Journey.Presentation;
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
        Host.Try(static () => HammerCoinManager.Instance.Init(), static () => ThemeIslandManager.Instance.Init());
        var home = Host.Root.AddChild("home_layer");
        home.Fill = Fill.Parent;
        home.Reorder(Host.Scenes.Loaded.Count()); // above the scenes, beneath all that hides a start
        home.Add<HomeLayer>();
    }

    protected override void OnEnter()
    {
        GameEntry.GameMode = GameMode.None;
        Host.Try(static () => JourneyManager.Instance.CheckChangeJourneyLevelConfig());
        GameEntry.Event.Fire(this, ShowHomePageEvent.Create());
        GameEntry.Event.Fire(this, ShowIslandEvent.Create());
        GameEntry.Event.Fire(this, HideLoadingUIEvent.Create(0.3f)); // it waits for the page's pictures
        CoroutineHelper.WaitUntil(() => Host.Atlas.Waiting == 0, DrawBoards);
    }

    /// <summary>While the player looks at the page, so that each click leads to a board at once.</summary>
    private void DrawBoards()
    {
        _ = Host.Assets.Get<Template>($"scenes/{StyleManager.Instance.ClassicLook.Scene}");
        if (GlobalPlayerData.LTData.IsJourneyOpen)
            _ = Host.Assets.Get<Template>($"scenes/{Scenes.JourneyTempScene}");
    }

    private void OnGameModeChange(object? sender, GameModeChangeEvent e) => ProcedureChangeGameMode.ChangeTo(e.GameMode);
}
