/*
 * Holds what a table row says of one journey level: its name, type, degree and goal, then lists of
 * numbers. Read fills them in column order.
 */
namespace Lumaret;

public sealed class DRJourneyLevel : DataRow
{
    public string LevelName { get; private set; } = "";

    public string LevelType { get; private set; } = "";

    public int LevelDegree { get; private set; }

    public string LevelGoal { get; private set; } = "";

    public int[] LevelInit { get; private set; } = [];

    public float[] TovrinFrequency { get; private set; } = [];

    public int[] TovrinRate { get; private set; } = [];

    public int[] TovrinLimit { get; private set; } = [];

    public int[] BlockInit { get; private set; } = [];

    protected override void Read(DataColumns columns)
    {
        LevelName = columns.Text();
        LevelType = columns.Text();
        LevelDegree = columns.Int();
        LevelGoal = columns.Text();
        LevelInit = columns.Ints();
        // Read as fractions, while the lists around it are whole numbers; swapping these calls
        // would put columns into the wrong properties.
        TovrinFrequency = columns.Floats();
        TovrinRate = columns.Ints();
        TovrinLimit = columns.Ints();
        BlockInit = columns.Ints();
    }
}
