/*
 * Keeps one style's dialog ids, effect kinds and separator switch, which Read fills and other
 * classes can only look up.
 */
namespace Lumaret;

/// <summary>How one style behaves.</summary>
public sealed class DRStyleSetting : DataRow
{
    public int GameOverDialogId { get; private set; }

    public int SettingDialogId { get; private set; }

    public int BlockGroupShowType { get; private set; }

    public int BlockDestroyType { get; private set; }

    public int ScreenTapType { get; private set; }

    public bool UseThousandSeparator { get; private set; }

    public int GameOverEffect { get; private set; }

    public int GameRestartEffect { get; private set; }

    /// <summary>
    /// The calls name no column, so their order must be that of the table; two Int lines swapped
    /// would still compile and fill the wrong properties.
    /// </summary>
    protected override void Read(DataColumns columns)
    {
        GameOverDialogId = columns.Int();
        SettingDialogId = columns.Int();
        BlockGroupShowType = columns.Int();
        BlockDestroyType = columns.Int();
        ScreenTapType = columns.Int();
        UseThousandSeparator = columns.Bool();
        GameOverEffect = columns.Int();
        GameRestartEffect = columns.Int();
    }
}
