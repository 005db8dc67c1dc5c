/*
 * Holds the row from which UIExtension takes a form's template, group and opening rules.
 */
namespace Lumaret;

/// <summary>Where a form's template is and how it opens.</summary>
public sealed class DRUIForm : DataRow
{
    public string AssetName { get; private set; } = "";

    public string UIGroupName { get; private set; } = "";

    public bool AllowMultiInstance { get; private set; }

    public bool PauseCoveredUIForm { get; private set; }

    protected override void Read(DataColumns columns)
    {
        // Steps over a column whose value is not kept; without it, AssetName would get that cell.
        columns.Comment();
        AssetName = columns.Text();
        UIGroupName = columns.Text();
        AllowMultiInstance = columns.Bool();
        PauseCoveredUIForm = columns.Bool();
    }
}
