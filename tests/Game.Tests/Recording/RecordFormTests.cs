/*
 * Checks that a recorded round keeps its JSON form to the letter, that damaged records are
 * refused, and that a drop position leads back to its cell. Stored is the common sample: it is
 * read and written again in one test and damaged piece by piece in another.
 */
using Lumaret.Core;
using Lumaret.Features;
using Lumaret.Recording;

namespace Lumaret.Tests.Recording;

public class RecordFormTests
{
    /// <summary>
    /// Holds seven steps of different kinds. The order of the fields and forms such as 12.0 matter,
    /// because the written text is compared as a whole, and the damage rows below look for pieces
    /// of it.
    /// </summary>
    private const string Stored =
        """{"BoosterUnlockStatus":1,"LTRoundCount":12,"HistoryBestScoreBeforePlay":900,"HistoryBestScore":950,"CurrentScore":950,"DramaId":3,"ReviveCount":1,"TargetScore":2500,"BoosterOnGameStart":{"Rotate":2},"levelData":null,"Steps":["""
        + """{"$type":"PlayerOptRecord.PlayerOptCreateBlocksStep, Lumaret","WeaponID":405,"Success":true,"BottomBlock":"0&12&3&4,,2&7&1&1","SegmentID":8,"TimeTaken":1700000000001,"OptType":0},"""
        + """{"$type":"PlayerOptRecord.PlayerOptClickRotateBtn, Lumaret","TimeTaken":2,"OptType":5},"""
        + """{"$type":"PlayerOptRecord.PlayeroptRotateBlock, Lumaret","BlockIndex":2,"TimeTaken":3,"OptType":3},"""
        + """{"$type":"PlayerOptRecord.PlayerOptPutBlockStep, Lumaret","BlockIndex":2,"X":12.0,"Y":694.5,"TimeTaken":4,"OptType":1},"""
        + """{"$type":"PlayerOptRecord.PlayeroptRvAction, Lumaret","optRvType":2,"optRvAction":1,"TimeTaken":5,"OptType":9},"""
        + """{"$type":"PlayerOptRecord.PlayerOptRecordRelive, Lumaret","TimeTaken":6,"OptType":6},"""
        + """{"$type":"PlayerOptRecord.PlayerOptAddBoosterStep, Lumaret","boosterType":4,"addCount":3,"TimeTaken":7,"OptType":8}"""
        + """],"StartTime":1700000000000,"PlayMode":1}""";

    [Fact]
    public void A_record_is_written_as_it_was_read_whole_or_step_by_step()
    {
        var record = PlayerOptJson.Read(Stored);
        Assert.Equal((OptRvType.Revive, OptRvAction.NotWatchAndClose), record.Steps[4] is PlayeroptRvAction form ? (form.optRvType, form.optRvAction) : default);
        // Commas part the three places of the tray and the second number is the shape, so
        // "0&12&3&4,,2&7&1&1" gives 12, an empty place and 7.
        Assert.Equal([12, 0, 7], ((PlayerOptCreateBlocksStep)record.Steps[0]).ReadTray(static _ => 0).Select(static group => group?.ShapeId ?? 0));
        Assert.Equal(Stored, PlayerOptJson.Write(record));
        string[] steps = [.. record.Steps.Select(PlayerOptJson.Write)];
        record.Steps = [];
        // Steps written one at a time and joined to a record without steps must give the same text
        // as writing it whole.
        Assert.Equal(Stored, PlayerOptJson.Join(PlayerOptJson.Write(record), steps));
    }

    /// <summary>
    /// The rows cover foreign types, a fourth tray place, a missing place, a group with too few
    /// numbers, a shape past the last, a number too large for a float, missing steps and a step
    /// that is null.
    /// </summary>
    [Theory]
    [InlineData("PlayerOptRecord.PlayerOptRecordRelive, Lumaret", "System.IO.FileInfo, System.Private.CoreLib")]
    [InlineData("\"levelData\":null", "\"levelData\":{\"$type\":\"System.Object, System.Private.CoreLib\"}")]
    [InlineData("\"BlockIndex\":2", "\"BlockIndex\":3")]
    [InlineData("0&12&3&4,,", "0&12&3&4,")]
    [InlineData("0&12&3&4", "0&12")]
    [InlineData("0&12&3&4", "0&43&3&4")] // there are 42 shapes
    [InlineData("\"X\":12.0", "\"X\":1e39")]
    [InlineData("\"Steps\"", "\"Stops\"")]
    [InlineData("{\"$type\":\"PlayerOptRecord.PlayerOptClickRotateBtn, Lumaret\",\"TimeTaken\":2,\"OptType\":5}", "null")]
    public void What_is_no_record_is_refused(string sound, string damaged)
    {
        // Replace leaves the text as it was when it finds nothing, so this makes sure that the row
        // really damages the sample.
        Assert.Contains(sound, Stored);
        Assert.ThrowsAny<Exception>(() => PlayerOptJson.Read(Stored.Replace(sound, damaged)));
    }

    [Fact]
    public void A_dropped_group_lies_over_the_cell_that_its_place_tells()
    {
        using var host = TestHost.Create();
        // Goes there and back for each placement of each shape: Over turns a cell into a drop
        // position, and CellUnder must find the same cell again.
        foreach (int id in Enumerable.Range(1, Shapes.Count))
            foreach (var placement in Shapes.Get(id).Placements)
                Assert.Equal(placement.Origin, DropPlace.CellUnder(Shapes.Get(id), DropPlace.Over(Shapes.Get(id), placement.Origin)));
    }
}
