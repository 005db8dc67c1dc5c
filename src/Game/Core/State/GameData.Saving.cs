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
        scoreManager.Init();
    }

    public override void SaveData()
    {
        base.SaveData();
        SavePlayerData();
        SaveScoreData();
        SaveBoardData();
        SaveDramaData();
    }

    public override void AfterPutBlock()
    {
        base.AfterPutBlock();
        PlayerData.RoundComplexityList.Add(GetComplexity());
        PlayerData.RoundScoreList.Add(GetRealTimeScore());
        SavePlayerData();
        SaveScoreData();
        SaveBoardData();
    }

    public override void AfterGenBlock()
    {
        base.AfterGenBlock();
        PlayerData.AfterGenBlock();
        SaveDramaData();
        SaveBoardData();
        SavePlayerData();
    }

    public override void ResetData()
    {
        BoardData.ResetData();
        DramaData.ResetData();
        PlayerData.ResetData();
        GlobalGameData.Instance.BlockBackBottomCount = 0;
        ScoreData.ResetData();
        base.ResetData();
    }

    private void SavePlayerData() => SaveData(nameof(PlayerData), PlayerData);

    private void SaveScoreData() => SaveData(nameof(ScoreData), ScoreData);

    private void SaveBoardData() => SaveData(nameof(BoardData), BoardData);

    private void SaveDramaData() => SaveData(nameof(DramaData), DramaData);
}
