namespace Lumaret;

/// <summary>A stretch of the journey: its levels and what the player brings home.</summary>
public sealed class DRJourney : DataRow
{
    public int MaxLevelNumber { get; private set; }

    public int NextJourneyId { get; private set; }

    public int[] LevelList { get; private set; } = [];

    public int JourneyMapSouvenirId { get; private set; }

    protected override void Read(DataColumns columns)
    {
        columns.Comment();
        MaxLevelNumber = columns.Int();
        NextJourneyId = columns.Int();
        LevelList = columns.Ints();
        JourneyMapSouvenirId = columns.Int();
    }
}
