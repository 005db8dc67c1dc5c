namespace Lumaret.Generation;

/// <summary>
/// The road for a journey that deals like the classic game: boosters first, and no script or chapter of its own. The journey
/// deals by its strategies instead, so nothing asks here at present.
/// </summary>
public sealed class JourneyBlockGeneratorManager : BlockGeneratorManager
{
    private const int Script = 1, Chapter = 1, ChapterWeapon = 400;

    public override BlockGeneratorResultData OfferNewBlockGroups(BlockGeneratorData data)
    {
        ResultData.SetDefault(data);
        if (data.BoosterChapterId != -1)
            return UseChapter(data.BoosterChapterId, data);
        if (data.EndlessScore != -1 && data.CurScore >= data.EndlessScore)
            return UseChapter(data.EndlessChapterId, data);
        TakeScript(data);
        return UseChapter(Chapter, data);
    }

    protected override int ChooseScript(BlockGeneratorData data) => Script;

    protected override int ChooseWeapon(int chapterId, BlockGeneratorData data) => ChapterWeapon;
}

/// <summary>The journey's part in the experiment with scripts, for reports.</summary>
public sealed class JourneyNVOfferNewBlockHelper11101 : SingletonScript<JourneyNVOfferNewBlockHelper11101>
{
    public int NavrelId => 0;
}
