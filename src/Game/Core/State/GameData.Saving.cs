/*
 * Reads the records at start and writes them back together, each under its property's name, so
 * renaming a property loses sight of what was saved before.
 */
namespace Lumaret.Core;

/// <summary>When each record is read and written. Nothing here writes the store to the disk.</summary>
public partial class GameData
{
    public override void Init()
    {
        base.Init();
        PlayerData = GetData(nameof(PlayerData), new PlayerData());
        ScoreData = GetData(nameof(ScoreData), new ScoreData());
        DramaData = GetData(nameof(DramaData), new DramaData());
        BoardData = GetData(nameof(BoardData), new BoardData());
        ScoreData.Init(TimeTools.Now.DayOfWeek);
        PlayerData.ActiveDay = (int)(TimeTools.GetCurrentMSTime() / TimeTools.OneDayMM - GlobalGameData.Instance.FirstOpenAppTimeTick / TimeTools.OneDayMM);
        // The streak is loaded by its own manager, which saves it at each step and reset, so
        // SaveData leaves it out.
        scoreManager.Init();
    }

    public override void SaveData()
    {
        base.SaveData();
        SaveData(nameof(PlayerData), PlayerData);
        SaveData(nameof(ScoreData), ScoreData);
        SaveData(nameof(BoardData), BoardData);
        SaveData(nameof(DramaData), DramaData);
    }
}
