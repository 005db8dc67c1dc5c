using Lumaret.Core;
using Lumaret.Generation;
using Lumaret.Generation.Weapons;
using Lumaret.Platform;

namespace Lumaret.Studio;

/// <summary>
/// Plays classic rounds without views, frames and waiting, by the game's own turn, in a host of its own: any number run side
/// by side. Use each on one thread.
/// </summary>
public sealed class EmulationGame : IDisposable
{
    private readonly HeadlessHost host;
    private readonly MainGameLoop loop;
    private bool hasEntered;

    /// <param name="prepare">Done before the game is set up, for other settings than those of players.</param>
    /// <param name="deal">Gives the trays and, when it goes along with the rounds, hears of them. The game's own script deals without it.</param>
    /// <param name="clock">Limits the searches of weapons only when <paramref name="prepare"/> says so.</param>
    public EmulationGame(int seed, Action<Host>? prepare = null, Func<GameData, ITraySource>? deal = null, TimeProvider? clock = null)
    {
        host = new HeadlessHost(new HostSetup { Seed = seed, Clock = clock ?? TimeProvider.System });
        GameEntry.GameMode = GameMode.Editor; // nobody is told of these rounds
        WeaponSetting.Instance.AllowtTimeout = true; // or a busy machine would play other rounds
        prepare?.Invoke(host);
        Data = new GameData();
        Data.Init();
        Data.PlayerData.GuideLevel = PlayerData.MaxGuideLevel;
        DramaScoreManager.Instance.Init(DramaScoreData.Create(Data));
        var trays = deal?.Invoke(Data) ?? new ClassicTrays(Data);
        if (trays is IRoundCompanion companion)
            Companions.Add(companion);
        loop = new MainGameLoop(Data, trays, Companions);
    }

    /// <summary>Who goes along with the rounds.</summary>
    public List<IRoundCompanion> Companions { get; } = [];

    public GameData Data { get; }

    public bool IsOver => !loop.Round.IsGaming;

    public void StartNewGame()
    {
        host.MakeCurrent();
        if (hasEntered)
        {
            Fire(GameReplayEvent.Create());
        }
        else
        {
            loop.OnEnterClassic();
            loop.FirstStartGame();
        }
        hasEntered = true;
        Fire(GameStartAnimatorEndEvent.Create());
        Show();
    }

    public void PutBlock(int slot, ChessPositionData cell) =>
        PutBlock(Data.GetBottomBlocks()[slot] ?? throw new ArgumentException($"Slot {slot} is empty."), cell);

    /// <param name="group">As it is in the player's hand: he may have turned it.</param>
    public void PutBlock(BlockGroupData group, ChessPositionData cell)
    {
        Fire(BlockGroupPutEvent.CreateEvent(BaseBlockGroupEntityData.Create(group, null, default), cell.X, cell.Y, default));
        Show();
    }

    /// <summary>Saves a stuck round.</summary>
    public void Revive()
    {
        Fire(SecondChanceRewardedEvent.Create());
        Show();
    }

    /// <summary>Lets a stuck round end that somebody has kept alive.</summary>
    public void GiveUp() => Fire(SecondChanceFailedEvent.Create());

    public void Dispose()
    {
        host.MakeCurrent();
        host.Dispose();
    }

    /// <summary>Answers for the tray's view, which a new tray waits for.</summary>
    private void Show()
    {
        if (loop.Round.Stage != RoundStage.AwaitingTray)
            return;
        Fire(BlockGroupGeneratorEndEvent.Create());
        host.Step(); // lets go of what the turns have told everybody: some rounds are long
    }

    private void Fire(GameEvent happened) => GameEntry.Event.FireNow(this, happened);
}
