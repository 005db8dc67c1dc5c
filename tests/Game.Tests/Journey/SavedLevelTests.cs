/*
 * Checks that a saved journey level is resumed only when its records make sense, and otherwise
 * begins again at the same level. The first test works on JGameData alone: it saves a level,
 * damages one record in the host's store and loads it into a second JGameData. The second plays
 * through two headless hosts that share a data folder, changing the store between them, and
 * compares the goals on the screen.
 */
using Lumaret.Core;
using Lumaret.Journey;
using Lumaret.Journey.Presentation;
using Lumaret.Startup;
using Lumaret.Studio;

namespace Lumaret.Tests.Journey;

public sealed class SavedLevelTests
{
    /// <summary>Else it would go on without what the player had, or be won or lost at once.</summary>
    [Theory]
    [InlineData("GameJBasicData", "", "", true)]
    [InlineData("GameJBasicData", "[[110,", "[[-110,")]
    [InlineData("GameJBasicData", "[[110,", "[[110,110,")]
    [InlineData("GameJBasicData", "\"ShapeId\":4", "\"ShapeId\":99")]
    [InlineData("JLevelData", "\"ItemNeedCount\":4", "\"ItemNeedCount\":\"many\"")]
    [InlineData("JLevelData", "\"CurCollectSetting\":[", "\"CurCollectSetting\":[],\"Nothing\":[")]
    public void A_level_that_is_damaged_begins_afresh(string record, string sound, string damaged, bool goesOn = false)
    {
        // The first case changes nothing and shows that the saved level does go on; without it the
        // others could pass because nothing is ever resumed. The level number 7 has to survive in
        // every case, even when JLevelData itself is damaged.
        using var host = TestHost.Create();
        var data = new JGameData();
        data.GetChessBoard()[0, 0] = 110;
        data.TakeTray([BlockGroupData.Create(0, 4, -1, -1, 0)]);
        (data.JLevelData.CurLevel, data.JLevelData.CurMode, data.JLevelData.CurLevelState) = (7, JLevelMode.Collection, LevelState.Started);
        data.JLevelData.CurCollectSetting = [new CollectItemInfo { ItemId = 110, ItemNeedCount = 4 }];
        data.SaveData();

        string key = $"JGameDataJourney_{record}", text = host.Store.Get(key, "");
        // Replace changes nothing when it finds nothing, so a changed save format is reported here
        // and not as a puzzling failure below.
        Assert.Contains(sound, text);
        // Replace throws on an empty search text, hence the separate way for the undamaged case.
        host.Store.Set(key, sound == "" ? text : text.Replace(sound, damaged));
        var next = new JGameData();
        next.Init();
        Assert.Equal((goesOn, 7), (next.HasStartedLevel, next.JLevelData.CurLevel));
    }

    /// <summary>Values that are sound as such, and that no game saves.</summary>
    [Theory]
    [InlineData("JLevelData", "\"ConfigLevelId\":0", "\"ConfigLevelId\":-1")]
    [InlineData("JLevelData", "\"CurCollectSetting\":[", "\"CurCollectSetting\":[null,")]
    [InlineData("JLevelData", "\"CurHardLevelType\":0", "\"CurHardLevelType\":7")]
    [InlineData("JLevelData", "\"ItemId\":", "\"ItemId\":9")]
    [InlineData("JPlayerData", "\"GenBlockCount\":", "\"GenBlockCount\":-")]
    public void Who_comes_back_to_an_impossible_level_begins_it_anew(string record, string sound, string impossible)
    {
        using var folder = new TemporaryFolder();
        var setup = LumaretGame.Setup with { DataFolder = folder.Path };
        string goals;
        using (var host = new HeadlessHost(setup))
        {
            ClassicHand.Start(host).EnterLevel(1);
            goals = Goals(host);
            // Progress is added after the goals were noted, so that a level that went on could be
            // told from one begun anew.
            Level(host).JLevelData.CurCollectSetting[0].ItemCollectedCount = 1;
        }
        // The first host is disposed of by now, and this store is closed again before the next
        // host opens the same folder. Assert.Fail is its callback, so a complaint ends the test.
        using (var store = new KeyValueStore(Path.Combine(folder.Path, Host.StoreFile), Assert.Fail))
        {
            string key = $"JGameDataJourney_{record}", text = store.Get(key, "");
            Assert.Contains(sound, text);
            // Two of the cases put a character before the saved number: an ItemId of 110 would
            // become 9110, and a GenBlockCount of 5 would become -5.
            store.Set(key, text.Replace(sound, impossible));
        }

        using var next = new HeadlessHost(setup);
        var hand = ClassicHand.Start(next);
        hand.ReturnToLevel();
        Assert.Equal(goals, Goals(next));
        Assert.True(hand.Play());
        Assert.True(Level(next).JPlayerData.GenBlockCount > 0); // else no stars would come

        static JGameData Level(HeadlessHost host) => host.Procedures.GetProcedure<ProcedureRazazorArov>().GetGameData();

        // Reads the goals from the one JTopController on the screen, so the comparison covers what
        // the player sees and not just the data.
        static string Goals(HeadlessHost host) => string.Join(' ', host.Root.AllBelow<JTopController>().Single().Goals.Goals.Select(static goal => $"{goal.ItemId}: {goal.Count.Text}"));
    }
}
