/*
 * Plays the end of the journey on a headless host and tells the last level from the one before it
 * by what is shown. Win enters a level by number, meets its goals and lets the hand play; the test
 * then follows the crowned screen until go_on leads back to the islands.
 */
using Lumaret.Engine.Drawing;
using Lumaret.Startup;
using Lumaret.Studio;

namespace Lumaret.Tests.Journey;

public sealed class LastLevelTests
{
    /// <summary>
    /// Win takes numbers that run through all series, so this sum is also the number of the last
    /// level.
    /// </summary>
    private static readonly int Count = DrawnSeries.Names.Sum(static name => DrawnSeries.Read(name).Count);

    [Fact]
    public void Who_has_won_all_levels_is_crowned_until_he_goes_on()
    {
        using var host = new HeadlessHost(LumaretGame.Setup);
        var hand = ClassicHand.Start(host);

        Win(Count - 1);
        Assert.Null(host.Shown("crown"));
        Assert.NotNull(host.Shown("star2"));
        host.Run(2);
        Assert.Null(host.Shown("cheer"));

        Win(Count);
        Assert.Null(host.Shown("star2"));
        host.Run(20);
        Assert.Equal(("Journey Complete!", $"{Count}"), (host.Shown("cheer")?.Get<Label>().Text, host.Shown("count")?.Get<Label>().Text));
        host.ClickOn("go_on");
        host.Run(1);
        Assert.Null(host.Shown("cheer"));
        hand.PassIslands();
        Assert.NotNull(host.Shown("coming_soon"));

        void Win(int number)
        {
            hand.EnterLevel(number);
            var level = host.Procedures.GetProcedure<ProcedureRazazorArov>().GetGameData().JLevelData;
            // Goals are met in the data first, so that the play that follows ends the level.
            level.Score = level.CurNeedScore;
            level.CurCollectSetting.ForEach(static goal => goal.ItemCollectedCount = goal.ItemNeedCount);
            hand.Play();
            host.Run(2);
        }
    }
}
