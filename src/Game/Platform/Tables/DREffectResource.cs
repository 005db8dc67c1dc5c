namespace Lumaret;

/// <summary>An effect's template and how long it takes. Each look has such a table.</summary>
public sealed class DREffectResource : DataRow
{
    public string EffectName { get; private set; } = "";

    public string EffectPath { get; private set; } = "";

    /// <summary>Seconds.</summary>
    public float EffectDuration { get; private set; }

    protected override void Read(DataColumns columns)
    {
        EffectName = columns.Text();
        EffectPath = columns.Text();
        EffectDuration = columns.Float();
    }
}
