using Lumaret.Core;
using Lumaret.Generation.Weapons;
using Lumaret.Journey;
using Lumaret.Platform;

namespace Lumaret.Studio;

/// <summary>
/// Plays levels without views, frames and waiting, by the journey's own turn, in a host of its own: nothing of it reaches a
/// player's journey. Use it on one thread.
/// </summary>
public sealed class TovrinEditorGame : IDisposable
{
    private readonly HeadlessHost host;
    private readonly GivenLevel played = new();
    private readonly JourneyLoop loop;
    private bool hasEntered;

    /// <param name="offset">How hard all levels are, in the place of what is set for each.</param>
    public TovrinEditorGame(int seed, float? offset = null)
    {
        host = new HeadlessHost(new HostSetup { Seed = seed });
        if (offset != null)
            host.Single<RemoteConfiguration>().Set(NavrelTopic.JOURNEY_INTER_LV_DIFFICULTY, "journey_inter_lv_macro_strategy", $$"""[{"fuuu_target": [{{offset}}]}]""");
        GameEntry.GameMode = GameMode.Editor;
        WeaponSetting.Instance.AllowtTimeout = true; // or a busy machine would play other levels
        Data = new JGameData(GameMode.Editor);
        loop = new JourneyLoop(Data, played, new JourneyTrays(Data, new JourneyOffers(nameof(GameMode.Editor))), [new SecondChance(Data)]);
    }

    public JGameData Data { get; }

    public bool IsOver => loop.Round.Stage != RoundStage.Playing;

    /// <summary>Whether the attempt is stuck where a player would be offered to go on.</summary>
    public bool CanRevive => loop.Round.Stage == RoundStage.AwaitingRevive;

    public bool IsWon => Data.JLevelData.CurLevelState == LevelState.LevelWin;

    /// <summary>Begins an attempt. Coming from another level it is the first.</summary>
    /// <param name="curLevel">How far in the journey the level stands, from 0: that settles how hard it is.</param>
    public void StartNewGame(DRLevelData level, int curLevel)
    {
        host.MakeCurrent();
        if (CanRevive)
            GameEntry.Event.FireNow(this, SecondChanceFailedEvent.Create());
        host.Step(); // lets go of what the last attempt has fired
        played.Level = level;
        Data.JLevelData.CurLevel = curLevel;
        if (hasEntered)
            loop.StartNewGame();
        else
            loop.Enter();
        hasEntered = true;
    }

    public void PutBlockOnChess(int slot, ChessPositionData origin)
    {
        var group = Data.GetBottomBlocks()[slot] ?? throw new ArgumentException($"Slot {slot} is empty.");
        GameEntry.Event.FireNow(this, BlockGroupPutEvent.CreateEvent(BaseBlockGroupEntityData.Create(group, null, default), origin.X, origin.Y, default));
    }

    public void Revive() => GameEntry.Event.FireNow(this, SecondChanceRewardedEvent.Create());

    public void Dispose()
    {
        host.MakeCurrent();
        host.Dispose();
    }

    /// <summary>Leaves the answer to the caller.</summary>
    private sealed class SecondChance(JGameData data) : IRoundCompanion
    {
        bool IRoundCompanion.KeepsAlive(GameRound round) => JourneyRevive.IsDue(data, data.JPlayerData.BlockPutCount);
    }
}
