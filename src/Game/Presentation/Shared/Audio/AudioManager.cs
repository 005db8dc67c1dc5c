using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>The game's sounds by what they are for. Music is the business of <see cref="PlatformBridge"/>.</summary>
public sealed class AudioManager : SingletonScript<AudioManager>
{
    private const string ScoreGrows = "flare_roundover_scoregrow.mp3";

    private bool soundState;
    private double lastNote = double.MinValue, lastHammer = double.MinValue;
    private int tuneStep;

    private static SoundConstant Names => SoundConstant.Instance;

    /// <summary>Reads what is switched off from outside. Nothing sounds before.</summary>
    public void Init()
    {
        soundState = PlatformBridge.getConfigBoolean("Application.Audio.AudioSoundSwitch", true);
        PlatformBridge.isBGMMuted(!PlatformBridge.getConfigBoolean("Application.Audio.AudioMusicSwitch", true));
    }

    // Every move
    public void PlayBlockUpAudio() => PlayShort(Names.BlockPickUpSound, 0.4f);
    public void PlayBlockPut() => PlayShort(Names.BlockPutSound, 0.4f);
    public void PlayButtonClickAudio() => PlayShort("audio_buttonClick.mp3");

    /// <summary>Nothing sounds without a streak.</summary>
    public void PlayDestroyAudio(int streak)
    {
        if (streak >= 0)
            PlayShort(Names.BlockClearSound(streak));
    }

    // Praise, one at a time. That for a new best score is heard to its end.
    public void PlayGoodAudio() => PlayPraise(Names.GoodSound);
    public void PlayGreatAudio() => PlayPraise(Names.GreatSound);
    public void PlayExcellentAudio() => PlayPraise(Names.ExcellentSound);
    public void PlayAmazingAudio() => PlayPraise(Names.AmazingSound);
    public void PlayGamingNewScoreAudio() => PlayPraise("newBest.mp3", priority: 1);
    public void PlayOldManLaugh() => PlayOneShot("laugh.mp3", 0.8f);

    // The round's start and end
    public void PlayDefaultStartAudio() => PlayOneShot("defStartAudio0.mp3");
    public void PlayGameOverAudio() => Play("gameOver.mp3", PlaySoundParams.Default);
    public void PlayJourneyLevelTipAudio() => PlayOneShot("Journey/simplicity_journeyLevelBannerShow.mp3");
    public void PlayJourneyLevelCompleteAudio() => PlayOneShot("Journey/simplicity_journeyLevelComplete.mp3");
    public void PlayJourneyLevelFailAudio() => PlayOneShot("Journey/simplicity_journeyLevelFail.mp3");
    public void PlayNewBestScoreAudio() => PlayOneShot("newRecord.mp3");
    public void PlayFlareScoreMusic() => Play(ScoreGrows, new PlaySoundParams(0.5f, Loop: true));
    public void StopFlareScoreMusic() => GameEntry.Sound.StopSound(ScoreGrows, SoundUtility.UISoundGroup);
    public void PlayButtonAppear() => PlayOneShot("flare_button_appear.mp3");
    public void PlayRewardPopupCountDown() => PlayOneShot("reward_popup_count_down.ogg");

    // Rewards and settings
    public void PlayGiftBoxOpen() => PlayOneShot("sound_story_end_gift_box_open.ogg");
    public void PlayBoosterGet() => PlayOneShot("booster_get.ogg", 0.9f);
    public void PlaySettingClickAudio() => PlayOneShot("flare_setting_click.mp3");
    public void PlayBuildingCoinFlyAudio() => PlayOneShot("building_coin_fly.ogg");
    public void PlayBuildingDoneAudio() => PlayOneShot("building_done.ogg");
    public void PlayJourneyCollectToTopAudio() => PlayOneShot("flare_blockToTop.mp3");

    /// <summary>A hammer hits a building: the note climbs as that grows. Those that come at once make one.</summary>
    /// <param name="progress">From 0 to 1.</param>
    public void PlayBuildingHammerAudio(float progress)
    {
        const double secondsBetween = 0.07;
        const int notes = 10;
        double now = Host.Current.Time.RealNow;
        if (now - lastHammer < secondsBetween)
            return;
        lastHammer = now;
        PlayOneShot($"building_hammer{Math.Min((int)(progress * notes) + 1, notes)}.ogg");
    }

    /// <summary>An item is counted for its goal. Several in a row make a tune.</summary>
    /// <param name="item">"tovrin", "apple" or "bird", which brings letters.</param>
    public void PlayJourneyGoalAdd(string item)
    {
        const double secondsOfPause = 0.6;
        const int steps = 6;
        double now = Host.Current.Time.RealNow;
        tuneStep = now - lastNote < secondsOfPause ? tuneStep % steps + 1 : 1;
        lastNote = now;
        PlayOneShot($"Journey/sound_journey_{item}_goal_add{(tuneStep > 1 ? tuneStep : "")}.ogg");
    }

    private bool IsAllowed(string name) => soundState && name != "" && !GameSetting.Instance.Mute;

    private void PlayShort(string name, float volume = 1)
    {
        if (IsAllowed(name))
            GameEntry.Sound.PlaySound(name, SoundUtility.AndroidSoundGroup, new PlaySoundParams(volume));
    }

    private void Play(string name, PlaySoundParams how, string group = SoundUtility.UISoundGroup)
    {
        if (IsAllowed(name))
            GameEntry.Sound.PlaySound(name, group, how);
    }

    private void PlayPraise(string name, int priority = 0) =>
        Play(name, new PlaySoundParams(Priority: priority), SoundUtility.PraiseSoundGroup);

    private void PlayOneShot(string name, float volume = 1)
    {
        if (IsAllowed(name))
            GameEntry.Sound.PlaySoundOneShot(name, SoundUtility.UISoundGroup, new PlaySoundParams(volume));
    }
}
