using Lumaret.Core;
using Lumaret.Journey;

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
        using var host = TestHost.Create();
        var data = new JGameData();
        data.GetChessBoard()[0, 0] = 110;
        data.TakeTray([BlockGroupData.Create(0, 4, -1, -1, 0)]);
        (data.JLevelData.CurLevel, data.JLevelData.CurMode, data.JLevelData.CurLevelState) = (7, JLevelMode.Collection, LevelState.Started);
        data.JLevelData.CurCollectSetting = [new CollectItemInfo { ItemId = 110, ItemNeedCount = 4 }];
        data.SaveData();

        string key = $"JGameDataJourney_{record}", text = host.Store.Get(key, "");
        Assert.Contains(sound, text);
        host.Store.Set(key, sound == "" ? text : text.Replace(sound, damaged));
        var next = new JGameData();
        next.Init();
        Assert.Equal((goesOn, 7), (next.HasStartedLevel, next.JLevelData.CurLevel));
    }
}
