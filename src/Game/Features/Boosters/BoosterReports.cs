using Lumaret.Analytics;
using Lumaret.Core;
using Lumaret.Generation.Weapons;
using Lumaret.Platform;

namespace Lumaret.Features;

/// <summary>The round under way, as reports about boosters and revives tell of it.</summary>
public sealed record BoosterRound
{
    public int RoundCount { get; init; }

    public int JourneyRoundCount { get; init; }

    public int PutBlockCount { get; init; }

    public int Score { get; init; }

    public int BestScore { get; init; }

    /// <summary>The streak's number in a classic round. Levels tell of none.</summary>
    public int Streak { get; init; }

    public int DramaId { get; init; } = -1;

    /// <summary>The script that deals in a journey.</summary>
    public string Script { get; init; } = "";

    public int[,] Board { get; init; } = new int[BoardMask.Size, BoardMask.Size];

    /// <summary>The shapes in the tray, 0 for an empty slot.</summary>
    public IReadOnlyList<int> Tray { get; init; } = [];

    /// <summary>The revives that this round was offered.</summary>
    public int RevivesOffered { get; init; }

    /// <summary>The streaks of a classic round.</summary>
    public int Streaks { get; init; }

    public int Level { get; init; }

    public string LevelParaName { get; init; } = "";

    public string LevelListName { get; init; } = "";
}

/// <summary>Reports what players win and use.</summary>
public sealed class BoosterReports : SingletonScript<BoosterReports>, IRoundCompanion
{
    // Rotate is told by itself: it was there before these three.
    private static readonly BoosterType[] Others = [BoosterType.Undo, BoosterType.Random, BoosterType.Magnet];

    private BoosterGroupData? inventory;
    private GameData? classic;
    private BoosterType lastUsed;
    private (int Count, string Board, string Tray) beforeUse = (0, "0", "0,0,0");

    /// <summary>Tells how the journey's level stands. Without it nothing is known of journeys.</summary>
    public Func<BoosterRound>? JourneyRound { get; set; }

    private static BoosterESData Counts => BoosterESData.Instance;

    public void Init(BoosterGroupData boosterGroupData, GameData gameData) => (inventory, classic) = (boosterGroupData, gameData);

    public void ResetData() => Counts.ResetData();

    /// <param name="before">What the player had.</param>
    public void GetBooster(BoosterDataBase booster, int before, int amount, BoosterGetFromType from)
    {
        Counts.GetBooster(booster.boosterType, amount);
        var round = RoundUnderWay();
        PlatformBridge.logESEvent("BoosterGet", round == null ? [] : new(RoundFields(round))
        {
            ["BoosterID"] = booster.boosterType.GetName(),
            ["LTBoosterGetCount"] = Counts.LTBoosterGetCount,
            ["GetNum"] = amount,
            ["HaveNum"] = before,
            ["GetWay"] = from switch
            {
                BoosterGetFromType.RewardVideo => "rv",
                BoosterGetFromType.CollectionSystem => "collectionSystem",
                _ => "",
            },
            ["LTRoundCount"] = round.RoundCount,
            ["LTJourneyRoundCount"] = round.JourneyRoundCount,
        });
    }

    /// <summary>Remembers what a use will have changed.</summary>
    public void NoteBeforeUse(int count, IBaseGameDataGetter game) =>
        beforeUse = (count, WeaponTools.GetCurBoard(game.GetChessBoard()), string.Join(',', game.GetBottomIds()));

    public void UseBooster(BoosterDataBase booster)
    {
        lastUsed = booster.boosterType;
        Counts.UseBooster(lastUsed);
        GameEntry.Event.FireNow(this, BoosterUseEvent.Create(lastUsed)); // the next offer can come within this step
    }

    /// <summary>Tells of the last use. Without a round nothing is known of it.</summary>
    public void ReportBoosterUseES() => PlatformBridge.logESEvent("BoosterUse", RoundUnderWay() is not { } round ? [] : new(RoundFields(round))
    {
        ["BoosterID"] = lastUsed.GetName(),
        ["LTBoosterUseCount"] = Counts.LTBoosterUseCount,
        ["HaveNum"] = beforeUse.Count,
        ["BeforeUseBoard"] = beforeUse.Board,
        ["AfterUseBoard"] = WeaponTools.GetCurBoard(round.Board),
        ["BeforeUseBlock"] = beforeUse.Tray,
        ["AfterUseBlock"] = round.Tray,
    });

    void IRoundCompanion.OnReplay() => ClassicReportBoosterRoundOverESData();

    void IRoundCompanion.OnRoundOver(bool isWon) => ClassicReportBoosterRoundOverESData();

    /// <summary>Tells of a classic round that is over, as long as stars are dealt there: they bring the boosters.</summary>
    public void ClassicReportBoosterRoundOverESData()
    {
        if (CollectionManager.Instance.CollectionSwitch && classic?.GetCurPutCount() > 0)
            ReportRoundOver(ClassicRound(classic));
    }

    public void JourneyReportBoosterRoundOverEsData()
    {
        if (JourneyRound != null)
            ReportRoundOver(JourneyRound());
    }

    /// <summary>A player who has been shown the booster places a turned group.</summary>
    public void ReportTipsShowUsedBooster(BoosterType type)
    {
        var round = classic == null ? new BoosterRound() : ClassicRound(classic);
        var fields = new Dictionary<string, object>(CommonFields(round))
        {
            ["BoosterID"] = (int)type,
            ["LTRoundCount"] = round.RoundCount,
            ["WeightCaseID"] = ReportCases.Weight,
        };
        fields.Remove("Script");
        PlatformBridge.logESEvent("PromptTimingBooster", fields);
    }

    private static BoosterRound ClassicRound(GameData game) => new()
    {
        RoundCount = game.GetRoundCount(),
        PutBlockCount = game.GetCurPutCount(),
        Score = game.GetRealTimeScore(),
        BestScore = game.GetHisBestScore(),
        Streak = game.GetStreakNum(),
        DramaId = game.GetDramaId(),
        Board = game.GetChessBoard(),
        Tray = game.GetBottomIds(),
        RevivesOffered = game.PlayerData.CurRoundShowReviveCount,
        Streaks = game.PlayerData.StreakTime,
    };

    private static Dictionary<string, object> CommonFields(BoosterRound round) => new()
    {
        ["NvCaseID"] = ReportCases.Nv,
        ["ProtectionCaseId"] = ReportCases.Protection,
        ["DramaID"] = round.DramaId,
        ["Script"] = round.Script,
        ["BoosterCaseID"] = ReportCases.Booster,
    };

    private static Dictionary<string, object> RoundFields(BoosterRound round) => new(CommonFields(round))
    {
        ["LMRGameMode"] = GameDefault.GetGameModeName(GameEntry.GameMode),
        ["BoardPlaceBlockCount"] = round.PutBlockCount,
        ["BoardCurrentScore"] = round.Score,
        ["BoardHistoryBestScore"] = round.BestScore,
        ["StreakNum"] = round.Streak,
        ["BoardComplexity"] = WeaponHelper.GetWeightValue(round.Board),
        ["BoardBlockNum"] = BoardMask.Of(round.Board).Count,
    };

    /// <summary>Null where no round can be told of.</summary>
    internal BoosterRound? RoundUnderWay()
    {
        var round = GameEntry.GameMode switch
        {
            GameMode.Common when classic != null => ClassicRound(classic),
            GameMode.Journey => JourneyRound?.Invoke(),
            _ => null,
        };
        if (round == null)
            Logging.LogError($"Nothing is known of a round in the mode {GameEntry.GameMode}.");
        return round;
    }

    private void ReportRoundOver(BoosterRound round)
    {
        var fields = new Dictionary<string, object>(CommonFields(round))
        {
            ["LTRoundCount"] = round.RoundCount,
            ["RoundUseNum"] = Counts.RoundUseNum,
            ["RoundGetNum"] = Counts.RoundGetNum,
            ["RoundHaveNum"] = Others.Sum(Have),
        };
        foreach (var type in Others.Append(BoosterType.Rotate))
        {
            fields[$"Round{type}UseNum"] = Counts.UsedInRound(type);
            fields[$"Round{type}GetNum"] = Counts.GainedInRound(type);
            fields[$"Round{type}HaveNum"] = Have(type);
        }
        PlatformBridge.logESEvent("RoundOverBooster", fields);
    }

    private int Have(BoosterType type) => inventory?.GetBoosterData(type)?.count ?? 0;
}
