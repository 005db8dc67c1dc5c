/*
 * Opens the home page and sends the player from it into a game mode. Show places the buttons,
 * hides the banner and points at the journey if that hint is due. Both ways into a game meet in
 * Leave, which announces the mode, has the islands hidden and closes the page. isOpen falls as
 * soon as closing begins, so clicks during the closing animation have no effect.
 */
using Lumaret.Ads;
using Lumaret.Analytics;
using Lumaret.Core;
using Lumaret.Engine.Input;
using Lumaret.Engine.Motion;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Journey.Presentation;

/// <summary>From here the player goes into the classic game or, once it is open, on his journey.</summary>
public sealed class HomePageMono : Component
{
    private const float ButtonX = 252.5f;

    private static readonly Parameter Buttons = new(NavrelTopic.HOMEPAGE_EXPERIENCE, "homepage_button", """{"main_button": "classic"}""");

    private bool isOpen;

    public required Animator Animator { get; set; }

    public required Button ClassicBtn { get; set; }

    public required Button AdventureBtn { get; set; }

    /// <summary>Lies over all but the way into the journey while a hint points there. Tapped anywhere, it leads there, too.</summary>
    public required Button Dark { get; set; }

    /// <summary>Points at the way into the journey where that lies on the right.</summary>
    public required SceneObject Hint { get; set; }

    public required SceneObject HintWords { get; set; }

    private static GlobalPlayerDataClass Player => GlobalPlayerData.LTData;

    public void Show()
    {
        Object.Active = isOpen = true;
        PlaceButtons();
        Animator.Play("show");
        AppLovinMediationAdapter.Instance.HideBanner();
        bool isHintDue = Player.IsJourneyOpen && JourneyManager.Instance.IsShowHomePageGuidance();
        Dark.Object.Active = Hint.Active = isHintDue;
        if (!isHintDue)
            return;
        // Noted and saved when the hint is shown, not when it is followed.
        Player.HomePageGuidanceShowed = true;
        GlobalPlayerData.Instance.Save();
    }

    public void Hide()
    {
        if (!isOpen)
            return;
        isOpen = false;
        AppLovinMediationAdapter.Instance.ReShowBanner();
        // Reads isOpen only when the animation ends, so a page that was shown again meanwhile
        // stays.
        Animator.Play("hide", onComplete: () => Object.Active = isOpen);
    }

    protected override void OnCreate()
    {
        ClassicBtn.Clicked += OnClassicClick;
        AdventureBtn.Clicked += OnAdventureClick;
        Dark.Clicked += AdventureBtn.Click;
    }

    private void PlaceButtons()
    {
        AdventureBtn.Object.Active = Player.IsJourneyOpen;
        // With the journey closed the classic button stands alone at 0. With it open, "classic"
        // puts that button at -252.5 and the journey at 252.5; any other value swaps them.
        float side = !Player.IsJourneyOpen ? 0
            : Buttons.String("main_button", "classic").Contains("classic", StringComparison.OrdinalIgnoreCase) ? -ButtonX
            : ButtonX;
        ClassicBtn.Object.Position = ClassicBtn.Object.Position with { X = side };
        AdventureBtn.Object.Position = AdventureBtn.Object.Position with { X = -side };
        Hint.Scale = HintWords.Scale = new(side > 0 ? -1 : 1, 1); // mirrored, but for the words
    }

    private void OnClassicClick()
    {
        // Must come before Leave, which clears isOpen; a second click is thus not reported.
        if (isOpen)
            ProgressReports.Instance.ReportHomepagePlay();
        Leave(GameMode.Common);
    }

    private void OnAdventureClick()
    {
        // With no level left the page stays open.
        if (!Player.IsJourneyLevelAllPassed)
            Leave(GameMode.Journey);
    }

    private void Leave(GameMode mode)
    {
        if (!isOpen)
            return; // a second click
        AudioManager.Instance.PlayButtonClickAudio();
        GameEntry.Event.Fire(this, GameModeChangeEvent.Create(mode));
        // HomeLayer answers this with HomeStage.Leave, which keeps the picture until a board is
        // there or its waiting time is over.
        GameEntry.Event.Fire(this, HideIslandEvent.Create());
        Hide();
    }
}
