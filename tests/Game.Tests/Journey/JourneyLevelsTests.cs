/*
 * Checks the levels that come with the game in three steps: the packed assets equal the drawn
 * sources, each level's data is sound, and the whole way can be played from the first level to the
 * last. The last test closes and reopens the game on one folder, so the progress has to survive in
 * the saved data. It then adds a series to a copy of the game's texts and expects the player to go
 * on there.
 */
using Lumaret.Core;
using Lumaret.Journey;
using Lumaret.Network;
using Lumaret.Platform;
using Lumaret.Studio;

namespace Lumaret.Tests.Journey;

/// <summary>The levels that players meet.</summary>
public sealed class JourneyLevelsTests
{
    [Fact]
    public void The_game_has_the_levels_as_they_are_drawn()
    {
        // GameEntry works on the host that is current, so the host must exist before the first
        // resource is read.
        using var host = TestHost.Create();
        foreach (var (asset, text) in DrawnSeries.ToAssets())
            Assert.True(GameEntry.Resource.Has(asset) && GameEntry.Resource.Get<string>(asset) == text, $"\"pack levels\" changes {asset}.");
    }

    [Fact]
    public void Each_level_can_be_begun_and_won()
    {
        using var host = TestHost.Create();
        var levels = DrawnSeries.Names.SelectMany(DrawnSeries.Read).ToList();
        // Numbers run from 1 through all series without a gap, and a name may occur just once in
        // all of them.
        Assert.Equal(Enumerable.Range(1, levels.Count), levels.Select(static level => level.Number));
        Assert.Equal(levels.Count, levels.DistinctBy(static level => level.Name).Count());
        var known = JourneyAssetUtility.ReadRows<DRJourneyBlockResource>("Block/JourneyBlockResource")!.Select(static kind => kind.Id).Append(BlockIds.Empty).ToHashSet();
        var explained = new HashSet<string>();
        foreach (var (name, _, level) in levels)
        {
            int[,] board = level.GetLevelInitBoard(host.Random);
            var mask = BoardMask.Of(board);
            // A score level has no things to collect; its empty list lets it pass the checks on
            // goals below.
            var goals = level.GetLevelMode() == JLevelMode.Score ? [] : level.GetCollectTargetSetting();
            var blocks = board.Cast<int>().Where(static id => id != BlockIds.Empty).Select(JBlockHelper.Instance.GetBlockSettingData).ToList();
            Assert.True(mask.FullRows == 0 && mask.FullColumns == 0, $"{name} has a full line, which nobody can clear.");
            // Two entries for one cell would fill fewer cells than the level lists.
            Assert.Equal(level.LevelInit.Count, mask.Count);
            // Each id on the board must be known, the empty one included.
            Assert.ProperSuperset(board.Cast<int>().ToHashSet(), known);
            // A goal of two parts divided by ";" must give two targets; if both name the same
            // thing and become one, the counts differ.
            Assert.True(level.HasGoal && (goals.Count == 0 || goals.Count == level.LevelGoal.Split(';').Length), $"{name} has a goal twice, or none.");
            // Add is true only for the first level of a type, so that level alone must show a goal
            // block on its board.
            Assert.True(!explained.Add(level.LevelType) || goals.Count == 0 || blocks.Exists(static block => block.IsGoal), $"{name} explains what nobody sees.");
            Assert.Empty(JGameData.GetMissingItems(level));
        }
    }

    /// <summary>Whenever the game is closed.</summary>
    [Fact]
    public void The_way_leads_through_all_levels_to_the_end_and_on_when_there_are_more()
    {
        using var folder = new TemporaryFolder();
        int count = DrawnSeries.Names.Sum(static name => DrawnSeries.Read(name).Count), won = 0;
        while (won < count)
        {
            // Each game plays nine levels at most and is then disposed; with 20 levels there would
            // be three games, of 9, 9 and 2.
            using var game = new JourneyGame(level: null, folder.Path);
            for (int some = 0; some < 9 && won < count; some++, won++)
            {
                var level = game.Data.JLevelData;
                Assert.Equal((won, LevelState.Started), (level.CurLevel, level.CurLevelState));
                // The goals are met by hand, but the level is won only through the placement that
                // follows. The run after it leaves time for the next level to start, which the
                // next round of the loop asserts.
                level.Score = level.CurNeedScore;
                level.CurCollectSetting.ForEach(static goal => goal.ItemCollectedCount = goal.ItemNeedCount);
                Assert.True(game.DropFirstFit());
                game.Run(6);
            }
            Assert.Equal(won == count, GlobalPlayerData.LTData.IsJourneyLevelAllPassed);
        }

        using var later = new JourneyGame(level: null, folder.Path);
        Assert.Equal((RoundStage.Left, LevelState.Restart), (later.Round.Stage, later.Data.JLevelData.CurLevelState)); // back at the home page
        JLevelManager.Instance.Init();
        using var newer = new TemporaryFolder();
        // Must come before Newest is replaced, because the copy is made from the files that are
        // current until then.
        WriteWithAnotherSeries(newer);
        Host.Current.Assets.Newest = new AssetFiles(newer.Path);
        // The refresh takes up the longer list of series before the new game asks for a level.
        later.Fire(RefreshJourneyDataEvent.Create());
        later.Fire(StartNewGameEvent.Create());
        later.Run(0.1f);
        // The count of levels goes on where it stood, while the place within the new series begins
        // at 0.
        Assert.Equal((count, 0, "score", LevelState.Started),
            (later.Data.JLevelData.CurLevel, later.Data.JLevelData.ConfigLevelId, later.Data.JLevelData.CurLevelConfig?.LevelType, later.Data.JLevelData.CurLevelState));
    }

    /// <summary>The game's texts, with a series more.</summary>
    private static void WriteWithAnotherSeries(TemporaryFolder folder)
    {
        var files = Host.Current.Assets.Newest;
        // Everything is copied first, so that the writes below replace the list of series and add
        // one level file.
        foreach (string name in new[] { "RazazorArov", "config", "tables" }.SelectMany(below => files.Names(below, "").Select(file => $"{below}/{file}")))
            folder.Write(name, files.Text(name));
        string[] names = [.. DrawnSeries.Names, "another"];
        const string Levels = "RazazorArov/Remote/Config/JourneyLevelData/";
        // A series has its position as id, so the added one follows directly after the last that
        // the game has.
        folder.Write($"{Levels}LevelPara/JourneyPara.json", $$"""{"Series": {{RecordJson.Write(names.Select(static (name, id) => new DRJourneyLevelPara(id, name)).ToList())}}}""");
        folder.Write($"{Levels}Level/another.json", """{"Levels": [{"LevelType": "score", "LevelGoal": "0,100"}]}""");
    }
}
