using Lumaret.Core;
using Lumaret.Features;
using Lumaret.Generation.Weapons;

namespace Lumaret.Tools;

/// <summary>The offers that a record tells of.</summary>
public enum OptRvType
{
    RotateRV = 0,
    CollectBox = 1,
    Revive = 2,
}

public enum OptRvAction
{
    ShowWindow = 0,
    NotWatchAndClose = 1,
    WatchAndClose = 2,
}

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

    /// <summary>What the player does with an offer that a video pays for.</summary>
    public void RecordRvAction(OptRvType type, OptRvAction action) { }

    public void RecordClickRotateBtn() { }

    /// <summary>The player turns a group of the tray.</summary>
    public void RecordClickRotateBlock(int blockIndex) { }

    public void RecordChangeBoosterCount(BoosterType type, int count) { }

    public void RecordBoosterCountOnStart(IEnumerable<BoosterDataBase> boosters) { }

    public void RecordCreateBlockGroup(WeaponResultData weaponResultData) { }

    public void RecordSaveData(string status, GameData dataGetter) { }
}
