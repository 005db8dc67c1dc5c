/*
 * Counts what happens in one journey attempt: blocks put, and rotate boosters held, gained and
 * used. A new round replaces the record, then puts and booster events add to it, and each handler
 * saves it at once. Booster events are heard from entering the game until leaving it.
 */
using Lumaret.Core;
using Lumaret.Features;
using Lumaret.Platform;

namespace Lumaret.Journey;

/// <summary>What an attempt counts, saved by the names of its members.</summary>
public sealed class JReportData
{
    public int JourneyPlaceCount { get; set; }

    /// <summary>The boosters that the player had when the attempt began.</summary>
    public int RoundRotateHaveNum { get; set; }

    public int RoundRotateUseNum { get; set; }

    public int RoundRotateGetNum { get; set; }
}

/// <summary>Counts what the journey reports.</summary>
public sealed class JourneyReportDataManager : SingletonPrefsData<JourneyReportDataManager>, IRoundCompanion
{
    public JReportData JReportData { get; private set; } = new();

    public override string GetModuleKey() => "RazazorArov.JourneyReportDataManager";

    public void SaveReportData() => SaveData(nameof(JReportData), JReportData);

    void IRoundCompanion.OnEnterGame()
    {
        // Leaving must unsubscribe these same two handlers, or the next entry would count each
        // event twice.
        GameEntry.Event.Subscribe<BoosterGetEvent>(OnGain);
        GameEntry.Event.Subscribe<BoosterUseEvent>(OnUse);
    }

    void IRoundCompanion.OnNewRound()
    {
        // The stock is read once, so starting with 2, gaining 3 and using 1 records 2, 3 and 1.
        JReportData = new JReportData { RoundRotateHaveNum = BoosterModuleManager.Instance.Rotate.count };
        SaveReportData();
    }

    void IRoundCompanion.OnPut(BlockGroupPutEvent put)
    {
        JReportData.JourneyPlaceCount++;
        SaveReportData();
    }

    void IRoundCompanion.OnLeaveGame()
    {
        GameEntry.Event.Unsubscribe<BoosterGetEvent>(OnGain);
        GameEntry.Event.Unsubscribe<BoosterUseEvent>(OnUse);
    }

    /// <summary>
    /// Reads under the name that SaveReportData writes, so renaming the property loses the saved
    /// counts.
    /// </summary>
    protected override void OnSingletonInit() => JReportData = GetData(nameof(JReportData), JReportData);

    private void OnGain(object? sender, BoosterGetEvent happened)
    {
        if (happened.BoosterType == BoosterType.Rotate)
            JReportData.RoundRotateGetNum += happened.GetCount;
        SaveReportData();
    }

    private void OnUse(object? sender, BoosterUseEvent happened)
    {
        // Each event is one use, whereas a gain adds its GetCount.
        if (happened.BoosterType == BoosterType.Rotate)
            JReportData.RoundRotateUseNum++;
        SaveReportData();
    }
}
