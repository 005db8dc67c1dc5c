namespace Lumaret.Foundation;

/// <summary>The player's progress over the whole life of the installation, saved as one record.</summary>
public sealed class GlobalPlayerData : SingletonPrefsData<GlobalPlayerData>
{
    public const string SaveKey = "GlobalPlayerDataClass";

    /// <summary>Read and changed in place; <see cref="Save"/> stores it.</summary>
    public static GlobalPlayerDataClass LTData => Instance.Data;

    public GlobalPlayerDataClass Data { get; private set; } = new();

    public override string GetModuleKey() => "GlobalPlayerData";

    public void Save() => SaveData(SaveKey, Data);

    public void SetJourneyParaId(int id)
    {
        Data.CurJourneyLevelParaId = id;
        Save();
    }

    protected override void OnSingletonInit() => Data = GetData(SaveKey, Data);
}

/// <summary>Its members are saved in this order and under these names.</summary>
public sealed class GlobalPlayerDataClass
{
    public int LTMainRoundId { get; set; }

    public Dictionary<int, int> LTWeaponTotalCountDic { get; set; } = [];

    public Dictionary<int, int> LTWeaponSolvedCountDic { get; set; } = [];

    public int SecondChanceNotClickRvBtnTimes { get; set; }

    public int FreeBoosterNotClickRvBtnTimes { get; set; }

    public bool HomePageGuidanceShowed { get; set; }

    public bool IsJourneyOpen { get; set; }

    public bool IsJourneyFirstOpen { get; set; }

    public bool IsJourneyEventMode { get; set; }

    public bool IsJourneyLevelAllPassed { get; set; }

    public DateTime EventStartTime { get; set; }

    public int CurJourneyLevelParaId { get; set; }

    public int EventDurationDays { get; set => field = Math.Clamp(value, 1, 366); } = 7;
}
