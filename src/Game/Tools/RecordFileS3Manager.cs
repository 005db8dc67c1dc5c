namespace Lumaret.Tools;

/// <summary>Sends records of rounds to the makers. Recording is switched off.</summary>
public sealed class RecordFileS3Manager : SingletonScript<RecordFileS3Manager>
{
    public void InitRecordConfigData() { }
}
