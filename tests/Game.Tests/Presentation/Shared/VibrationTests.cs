/*
 * Gives VibratorManager a table through the remote configuration and reads what was felt from the
 * haptics reports in the ReportLog. The table must be set before the manager is first touched, or
 * be followed by RefreshVibratorData. Felt takes the reports out of the log, so each call returns
 * only what came since the last.
 */
using Lumaret.Core;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Tests.Presentation.Shared;

public sealed class VibrationTests : IDisposable
{
    private const string Table = """
        {"vibration_mode": "device", "combo2": {"mode": [0, 20], "repeat": -1}, "strike5": {"mode": [0, 9, 5, 7]}, "round_over": {"mode": [1, 2], "repeat": 0},
         "odd": {"mode": [1, 2, 3]}, "journey_mail_collect": {"mode": [3, 3], "repeat": -1, "multiple_vibration_delay": [5, 30, 100, 10]}}
        """;

    private readonly HeadlessHost host = TestHost.Create();

    public void Dispose() => host.Dispose();

    /// <summary>
    /// ClearCount needs its exact row, so 6 finds none, while ContinuousClear 9 falls back to
    /// strike5. There [0, 9, 5, 7] is split in turn into times 0,5 and strengths 9,7. Collecting
    /// three gives the pattern three times.
    /// </summary>
    [Theory]
    [InlineData(VibrationTypeEnum.ClearCount, 2, "0,20")]
    [InlineData(VibrationTypeEnum.ClearCount, 6, "")]
    [InlineData(VibrationTypeEnum.ContinuousClear, 2, "")]
    [InlineData(VibrationTypeEnum.ContinuousClear, 9, "0,5/9,7")] // times and strengths
    [InlineData(VibrationTypeEnum.JourneyRoundOver, 0, "1,2")]
    [InlineData(VibrationTypeEnum.JourneyBirdCollect, 3, "3,3 3,3 3,3")]
    public void What_happens_is_felt(VibrationTypeEnum type, int count, string expected)
    {
        Set(Table);
        // Touching the instance creates the manager, which has to be there before the event is
        // fired.
        _ = VibratorManager.Instance;
        GameEntry.Event.Fire(this, VibrationEvent.Create(type).SetTriggerTimes(count));
        host.Run(0.2f);
        Assert.Equal(expected, string.Join(' ', Felt()));
    }

    [Fact]
    public void The_systems_own_feedback_comes_in_its_rhythm()
    {
        // The numbers are pairs of a kind and a wait in milliseconds: nothing for 500, then
        // VIRTUAL_KEY at 0.5 seconds and, 150 later, CONFIRM at 0.65. The looks at 0.4, 0.6 and
        // 0.8 seconds lie around these moments.
        Set("""{"vibration_mode": "haptics", "round_over": {"mode": [0, 500, 1, 150, 2, 150]}}""");
        Assert.True(VibratorManager.Instance.DoRibrator("round_over"));
        host.Run(0.4f);
        Assert.Empty(Felt());
        host.Run(0.2f);
        Assert.Equal(["VIRTUAL_KEY"], Felt());
        host.Run(0.2f);
        Assert.Equal(["CONFIRM"], Felt());
    }

    [Theory]
    [InlineData(true, true)]
    [InlineData(false, false)]
    public void A_new_player_begins_as_set_outside_and_decides_from_then_on(bool isOn, bool expected)
    {
        host.Single<RemoteConfiguration>().Set(NavrelTopic.VIBRATION_CONTROL, "switch", $"{isOn}");
        _ = VibratorManager.Instance;
        Assert.Equal(expected, GameSetting.Instance.VibratorSwitch);
        GameSetting.Instance.VibratorSwitch = !isOn;
        // Reading the settings again must not overwrite what the player has chosen.
        VibratorManager.Instance.RefreshVibratorData();
        Assert.Equal(!expected, GameSetting.Instance.VibratorSwitch);
    }

    [Fact]
    public void An_unreadable_table_leaves_the_last_in_force()
    {
        Set(Table);
        _ = VibratorManager.Instance;
        Set("{ half a ta");
        VibratorManager.Instance.RefreshVibratorData();
        Assert.True(VibratorManager.Instance.DoRibrator("combo2"));
        // This row has three numbers, which do not form pairs, so it is refused like a name that
        // is not in the table.
        Assert.False(VibratorManager.Instance.DoRibrator("odd"));
        Assert.False(VibratorManager.Instance.DoRibrator("unknown"));
    }

    private void Set(string table)
    {
        var settings = host.Single<RemoteConfiguration>();
        settings.Set("Application.Vibration.IsThere", "true");
        settings.Set(NavrelTopic.VIBRATION_CONTROL, "switch", "true");
        settings.Set(NavrelTopic.VIBRATION_CONTROL, "vibration_android", table);
        host.Single<ReportLog>().IsKept = true;
    }

    private IEnumerable<string> Felt() => host.Single<ReportLog>().Take().Where(r => r.Kind == ReportKind.Haptics).Select(r => r.Name);
}
