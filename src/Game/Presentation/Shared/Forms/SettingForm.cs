/*
 * Shows the settings popup, fitted to the page it was opened from. OnInit wires the buttons and
 * switches once, and OnOpen lays the form out anew and loads the switches from GameSetting. A
 * changed switch is written straight back to GameSetting and reported, so closing has nothing left
 * to save. Replay and home only fire events and close the form; the work is left to whoever
 * listens.
 */
using System.Numerics;
using Lumaret.Analytics;
using Lumaret.Core;
using Lumaret.Engine.Input;
using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>The page on which a settings button sits.</summary>
public enum OnSettingClickPage
{
    /// <summary>
    /// LayOut tests for this value alone; Classic and Journey get the same form.
    /// </summary>
    HomePage,
    Classic,
    Journey,
}

/// <summary>What the settings form is opened with.</summary>
public sealed record SettingFormData(OnSettingClickPage ClickPage);

/// <summary>The player's switches and, within a game, the ways out of it. What leads nowhere here is left out.</summary>
public sealed class SettingForm : UGuiForm
{
    private const float Width = 865, HomePageHeight = 840, GameHeight = 1033, GameHeightWithHome = 1260, GameOffset = -68;

    /// <summary>
    /// Read once in OnInit, before LayOut has moved a row. Read any later, they would be the places
    /// of an earlier layout.
    /// </summary>
    private Vector2[] rowPlaces = [];
    /// <summary>
    /// Set by a replay and cleared on opening, so that further clicks on Replay fire no second
    /// GameReplayEvent.
    /// </summary>
    private bool isClosed;

    public required SceneObject BgTransform { get; set; }

    /// <summary>From the top down. Those that are needed move up into the first places.</summary>
    public required SceneObject[] Rows { get; set; }

    public required SceneObject GameBtnPanel { get; set; }

    public required SceneObject VibrateRow { get; set; }

    public required SceneObject PrivacyRow { get; set; }

    public required Button CloseButton { get; set; }

    public required Button Replay { get; set; }

    public required Button HomeButton { get; set; }

    public required Button PrivacyBtn { get; set; }

    public required Toggle MusicSwitch { get; set; }

    public required Toggle SoundSwitch { get; set; }

    public required Toggle VibrateSwitch { get; set; }

    protected override void OnInit(object? userData)
    {
        base.OnInit(userData);
        rowPlaces = [.. Rows.Select(static row => row.Position)];
        CloseButton.Clicked += ClosePopup;
        Replay.Clicked += ReplayGame;
        HomeButton.Clicked += OnHomeButtonClick;
        PrivacyBtn.Clicked += PrivacyPage.Open;
        MusicSwitch.Changed += OnMusicChanged;
        SoundSwitch.Changed += OnSoundChanged;
        VibrateSwitch.Changed += OnVibrateChanged;
        Listen<PreventClickImageShowEvent>((_, _) => Close(ignoreFade: true)); // who went home now would meet the round's end there
    }

    protected override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        isClosed = false;
        // Without SettingFormData the form opens as on the home page, with no game buttons.
        LayOut((userData as SettingFormData)?.ClickPage ?? OnSettingClickPage.HomePage);
        MusicSwitch.Set(GameSetting.Instance.BgMusic);
        SoundSwitch.Set(!GameSetting.Instance.Mute);
        VibrateSwitch.Set(GameSetting.Instance.VibratorSwitch);
        Report("settingOpen");
    }

    private void LayOut(OnSettingClickPage page)
    {
        bool isInGame = page != OnSettingClickPage.HomePage, hasHome = NVDataManager.Instance.IsShowHomePage();
        GameBtnPanel.Active = isInGame;
        HomeButton.Object.Active = hasHome;
        VibrateRow.Active = PlatformBridge.GetSetVibratorBtnIsShow();
        PrivacyRow.Active = PrivacyPage.Exists;

        // The rows' Active flags must be set before this filter. With the second of four rows
        // hidden, the third takes place 1 and the fourth place 2; the order stays that of Rows.
        SceneObject[] needed = [.. Rows.Where(static row => row.Active)];
        foreach (var (i, row) in needed.Index())
            row.Position = rowPlaces[i];
        float height = !isInGame ? HomePageHeight : hasHome ? GameHeightWithHome : GameHeight;
        // Shrinks by one row's height for a hidden row, taking the first row's height for all. In
        // a game without a home page, one hidden row of height 100 gives 1033 - 100 = 933.
        BgTransform.Size = new Vector2(Width, height - (Rows.Length - needed.Length) * Rows[0].Size.Y);
        BgTransform.Position = new Vector2(0, isInGame ? GameOffset : 0);
    }

    // The reports of music and sound name the state before the click, that of the vibration the one after it: whoever
    // reads them counts on it.
    private void OnMusicChanged(bool isOn)
    {
        GameSetting.Instance.BgMusic = isOn;
        Report(isOn ? "musicOff" : "musicOn");
        GameEntry.Event.Fire(this, OnBGMusicMuteStateChanged.Create());
        AudioManager.Instance.PlayButtonClickAudio();
    }

    private void OnSoundChanged(bool isOn)
    {
        // The switch shows sound, the setting holds silence, hence the negation here and in
        // OnOpen.
        GameSetting.Instance.Mute = !isOn;
        Report(isOn ? "soundOff" : "soundOn");
        AudioManager.Instance.PlayButtonClickAudio();
    }

    private void OnVibrateChanged(bool isOn)
    {
        GameSetting.Instance.VibratorSwitch = isOn;
        // Marks that the player has used the switch, whichever way it was turned.
        GlobalGameData.Instance.IsClickVibratorSwitch = true;
        Report(isOn ? "VibrateOn" : "VibrateOff");
        AudioManager.Instance.PlayButtonClickAudio();
    }

    private void ReplayGame()
    {
        if (isClosed)
            return;
        isClosed = true;
        Report("replay");
        MomentReports.Instance.setting_replay_click();
        GameEntry.Event.Fire(this, GameReplayEvent.Create());
        // Adds the settingClose report and the click sound, so a replay is reported as "replay"
        // and then "settingClose".
        ClosePopup();
    }

    private void ClosePopup()
    {
        Report("settingClose");
        AudioManager.Instance.PlayButtonClickAudio();
        Close(ignoreFade: true);
    }

    private void OnHomeButtonClick()
    {
        AudioManager.Instance.PlayButtonClickAudio();
        GameEntry.Event.Fire(this, ShowHomePageEvent.Create());
        GameEntry.Event.Fire(this, ShowIslandEvent.Create());
        // Closes directly and not through ClosePopup, so this way out sends no settingClose
        // report.
        Close(ignoreFade: true);
    }

    /// <summary>
    /// The clicks share one event name and differ only in ClickType.
    /// </summary>
    private static void Report(string click) => PlatformBridge.logESEvent("SettingClick", new() { ["ClickType"] = click });
}
