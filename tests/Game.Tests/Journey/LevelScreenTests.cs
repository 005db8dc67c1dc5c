/*
 * Checks on a headless host what the player sees of a level: collected gems that fly to their
 * counter, and the offer to save a stuck level. The constructor enters level 2 before each test,
 * and the tests then change its game data directly. They tell the views of this by events or by a
 * return to the level.
 */
using Lumaret.Core;
using Lumaret.Journey;
using Lumaret.Journey.Presentation;
using Lumaret.Platform;
using Lumaret.Startup;
using Lumaret.Studio;
using Lumaret.Tests.Core;
using Lumaret.Tests.Generation.Weapons;

namespace Lumaret.Tests.Journey;

public sealed class LevelScreenTests : IDisposable
{
    private const int RedGem = 114;

    private readonly HeadlessHost host = new(LumaretGame.Setup);
    private readonly ClassicHand hand;

    public LevelScreenTests()
    {
        hand = ClassicHand.Start(host);
        hand.EnterLevel(2); // asks for eight red gems
    }

    /// <summary>
    /// Gems still to be collected, as shown; Single fails unless there is exactly one indicator, so
    /// this suits a level with one goal.
    /// </summary>
    private string Missing => host.Root.AllBelow<JCollectItemIndicator>().Single().Count.Text;

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData(false, "1")]
    [InlineData(true, "8")]
    public void Items_in_the_air_count_for_the_attempt_that_has_sent_them(bool beginsAnew, string missing)
    {
        var level = host.Procedures.GetProcedure<ProcedureRazazorArov>().GetGameData();
        // Seven gems and a gap: one block in the last cell completes the row and sends seven gems
        // off. The counter moves from 8 to 1 when they land, or stays at 8 if a replay has begun
        // meanwhile.
        for (int x = 0; x < BoardMask.Size - 1; x++)
            level.GetChessBoard()[x, 0] = RedGem;
        level.GetChessBoard()[BoardMask.Size - 1, 0] = BlockIds.Empty;
        level.GetBottomBlocks()[0] = BlockGroupData.Create(0, 1, -1, -1, 0);
        host.Events.Fire(null, ChessBlockInitEvent.Create(level.BasicData));
        host.Events.Fire(null, BlockGroupReGeneratorEvent.Create(level.GetBottomBlocks()));
        host.Run(0.5f);
        hand.Drop(0, new ChessPositionData(BoardMask.Size - 1, 0));
        host.Run(0.6f);
        Assert.Equal((7, "8"), (host.Root.AllBelow<JCollectFlyItem>().Count(), Missing));
        if (beginsAnew)
            host.Events.Fire(null, GameReplayEvent.Create());
        host.Run(5);
        Assert.Equal((0, missing), (host.Root.AllBelow<JCollectFlyItem>().Count(), Missing));
    }

    [Fact]
    public void Who_comes_back_to_a_stuck_level_is_offered_to_save_it_before_he_can_leave()
    {
        var level = host.Procedures.GetProcedure<ProcedureRazazorArov>().GetGameData();
        level.Set(Boards.NearlyFull, 13, 13, 13);
        // Seven of eight gems and three placements are enough for the offer.
        level.JLevelData.CurCollectSetting[0].ItemCollectedCount = 7;
        JourneyReportDataManager.Instance.JReportData.Attempt.Placements = [.. Enumerable.Repeat(new JPlacement(1, 0, 0, 0, false), 3)];
        LevelVisit.Return();
        host.Run(0.2f);
        // This click comes before the offer is shown and must not open the settings.
        host.ClickOn("settings");
        host.Run(0.1f);
        Assert.False(GameEntry.UI.HasUIForm(UIFormId.ColorSettingForm));
        host.Run(0.5f);
        Assert.True(GameEntry.UI.HasUIForm(UIFormId.SecondChance));
    }
}
