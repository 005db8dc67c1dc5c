/*
 * Plays sounds through AudioManager on a headless host and checks the names that the host lists,
 * so no test needs a loudspeaker. Most tests call Begin first, which starts the audio and then
 * empties that list, because starting may itself play music. Played is the host's own list and not
 * a copy, so clearing it affects later checks. The last test leaves AudioManager aside and fills a
 * GFSoundGroup by hand.
 */
using Lumaret.Engine.Sound;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Tests.Presentation.Shared;

public sealed class SoundTests : IDisposable
{
    private readonly HeadlessHost host = TestHost.Create();

    private List<string> Played => host.Sounds;

    public void Dispose() => host.Dispose();

    [Fact]
    public async Task Every_sound_that_the_game_asks_for_is_there_and_leaves_room_for_others()
    {
        Begin();
        var audio = AudioManager.Instance;
        // Reflection picks the public Play methods without parameters, so a new one is covered as
        // soon as it exists. PlayDestroyAudio needs a streak and is called in the loop below.
        foreach (var play in typeof(AudioManager).GetMethods().Where(m => m.Name.StartsWith("Play") && m.GetParameters().Length == 0))
            play.Invoke(audio, null);
        for (int streak = 0; streak < 12; streak++)
            audio.PlayDestroyAudio(streak);

        var bank = new SoundBank(host.Assets.Newest, Assert.Fail);
        Assert.Empty(Played.Except(bank.Names));
        const int most = 23200; // -3 dB
        // The peak must lie between 3000, which rules out near silence, and 23200, about 0.708 of
        // the 16-bit limit 32768. Widening to int first keeps Math.Abs from overflowing on the
        // lowest 16-bit value.
        await Assert.AllAsync(bank.Names, async name => Assert.InRange((await bank.Get(name))!.ToSamples().Max(s => Math.Abs((int)s)), 3000, most));
    }

    /// <summary>
    /// A negative streak is silent, 0 has the plain name, and from 9 on the name stays the same, so
    /// 12 gives streak9.
    /// </summary>
    [Theory]
    [InlineData(-1, null)]
    [InlineData(0, "flare_clearline")]
    [InlineData(3, "flare_clearline_streak3")]
    [InlineData(12, "flare_clearline_streak9")]
    public void Cleared_lines_climb_with_the_streak(int streak, string? expected)
    {
        Begin();
        AudioManager.Instance.PlayDestroyAudio(streak);
        Assert.Equal(expected == null ? [] : [expected], Played);
    }

    [Fact]
    public void Praise_is_silent_while_a_new_best_score_is_announced()
    {
        Begin();
        AudioManager.Instance.PlayGamingNewScoreAudio();
        AudioManager.Instance.PlayAmazingAudio();
        Assert.Equal(["newBest"], Played);
        host.Run(1);
        AudioManager.Instance.PlayAmazingAudio();
        Assert.Equal(["newBest", "amazing"], Played);
    }

    [Fact]
    public void Nothing_sounds_before_the_start_or_when_switched_off_by_anybody()
    {
        AudioManager.Instance.PlayButtonClickAudio();
        host.Single<RemoteConfiguration>().Set("Application.Audio.AudioSoundSwitch", "false");
        Begin();
        AudioManager.Instance.PlayButtonClickAudio();
        host.Single<RemoteConfiguration>().Set("Application.Audio.AudioSoundSwitch", "true");
        Begin();
        GameSetting.Instance.Mute = true;
        AudioManager.Instance.PlayButtonClickAudio();
        Assert.Empty(Played);
        GameSetting.Instance.Mute = false;
        AudioManager.Instance.PlayButtonClickAudio();
        Assert.Single(Played);
    }

    [Fact]
    public void Music_waits_for_a_player_who_wants_it()
    {
        GameSetting.Instance.BgMusic = false;
        AudioManager.Instance.Init();
        Assert.Empty(Played);
        GameSetting.Instance.BgMusic = true;
        host.Events.FireNow(this, OnBGMusicMuteStateChanged.Create());
        Assert.Equal(["meadow"], Played);
    }

    /// <summary>
    /// A readable list replaces all names at once: with only combo_2 given, one of the two calls
    /// plays hurrah and the other is silent. An empty object therefore silences both, while broken
    /// text keeps the built-in names.
    /// </summary>
    [Theory]
    [InlineData("""{"optimized_items_list": {"combo_2": "hurrah.ogg"}}""", "hurrah")] // and no other praise
    [InlineData("{ half a te", "good great")]
    [InlineData("{}", "")]
    public void Names_from_outside_replace_ours_unless_they_cannot_be_read(string setting, string expected)
    {
        Begin();
        Assert.NotEmpty(SoundConstant.Instance.GoodSound);
        host.Single<RemoteConfiguration>().Set(NavrelTopic.AUDIO_IN_GAME_TOPIC, "audio", setting);
        host.Single<SettingRefresh>().ReadForNextRound();
        AudioManager.Instance.PlayGoodAudio();
        AudioManager.Instance.PlayGreatAudio();
        Assert.Equal(expected, string.Join(' ', Played));
    }

    [Theory]
    [InlineData(false, 0, true)]
    [InlineData(true, 0, false)]
    [InlineData(true, 1, true)]
    public void A_busy_group_makes_room_for_what_counts_as_much_or_more(bool keepsItsPlace, int priority, bool isPlayed)
    {
        // Two agents are taken by a and b, so c needs one of their places. At equal priority it
        // replaces a, the older, unless the group protects its sounds; priority 1 wins even then.
        var group = new GFSoundGroup("few", agentCount: 2) { AvoidBeingReplacedBySamePriority = keepsItsPlace };
        group.PlaySound("a", PlaySoundParams.Default);
        group.PlaySound("b", PlaySoundParams.Default);
        group.PlaySound("c", new PlaySoundParams(Priority: priority));
        Assert.Equal(isPlayed, Played.Contains("c"));
        Assert.Equal(!isPlayed, group.StopSound("a")); // it has given way
        Assert.True(group.StopSound("b"));
        Assert.False(group.StopSound("b"));
    }

    private void Begin()
    {
        AudioManager.Instance.Init();
        Played.Clear(); // the music has begun
    }
}
