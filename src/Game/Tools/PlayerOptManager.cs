using Lumaret.Core;
using Lumaret.Generation.Weapons;

namespace Lumaret.Tools;

/// <summary>Records a round so that it can be watched again. Recording is switched off.</summary>
public sealed class PlayerOptManager : SingletonScript<PlayerOptManager>
{
    public GameData? gameData { get; set; }

    /// <summary>Whether a record of the present round is there to go on with.</summary>
    public bool HaveRecordOptData { get; set; }

    public void SetStartNewRoundDate() { }

    public void SetStartTotalTimes() { }

    public void StartNewRoundClassic() { }

    /// <param name="recordGame">Called when the latest record has been looked for, found or not.</param>
    public void LoadLatestRecord(Action recordGame) => recordGame();

    public void RecordPutBlockGroup(int blockID, float x, float y, int blockIndex, int weaponId) { }

    public void RecordRelive() { }

    public void RecordCreateBlockGroup(WeaponResultData weaponResultData) { }

    public void RecordSaveData(string status, GameData dataGetter) { }
}
