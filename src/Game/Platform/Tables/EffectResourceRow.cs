/*
 * Reads the columns that the effect tables share; the empty subclasses give each table a row type
 * of its own to be looked up by.
 */
namespace Lumaret;

/// <summary>An effect's template and how long it takes. Each style has such a table.</summary>
public abstract class EffectResourceRow : DataRow
{
    public string EffectName { get; private set; } = "";

    public string EffectPath { get; private set; } = "";

    /// <summary>Seconds.</summary>
    public float EffectDuration { get; private set; }

    public int AssetPriority { get; private set; }

    protected override void Read(DataColumns columns)
    {
        EffectName = columns.Text();
        EffectPath = columns.Text();
        EffectDuration = columns.Float();
        AssetPriority = columns.Int();
    }
}

/// <summary>
/// RowClassOf finds such classes by name: "ColorEffectResource" gives
/// Lumaret.DRColorEffectResource, so a renamed class is no longer found.
/// </summary>
public sealed class DRColorEffectResource : EffectResourceRow;

public sealed class DRFlareResource : EffectResourceRow;

public sealed class DRColor2EffectResource : EffectResourceRow;
