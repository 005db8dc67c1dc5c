using Lumaret.Core;
using Lumaret.Platform;
using Lumaret.Studio;

namespace Lumaret.Tests.Core;

/// <summary>A classic game without views. It notes every event in its order.</summary>
internal sealed class ClassicGame : IDisposable
{
    private readonly HeadlessHost host;
    private readonly HeadlessClassic classic;

    /// <param name="dataFolder">Where the game is saved, to have another one go on with it.</param>
    public ClassicGame(string? dataFolder = null, int seed = 7)
    {
        host = new HeadlessHost(new HostSetup { Components = [typeof(Program).Assembly], DataFolder = dataFolder, Seed = seed, Clock = Clock });
        classic = HeadlessClassic.StartOn(host);
        _ = new ViewResponder();
        Note<BlockGroupPutEndEvent>();
        Note<GameEffectShowEvent>();
        Note<BlockGroupRemoveEvent>();
        Note<BlockGroupReGeneratorEvent>();
        Note<GameWarningShowEvent>();
        Note<BlockGroupStateChangeEvent>();
        Note<GameOverTriggerEvent>();
        Note<GameOverEvent>();
        Note<GameStartEvent>();
        Run(0.5f);
    }

    public GameData Data => classic.Game.GameData;

    public ReadingClock Clock { get; } = new();

    public GameRound Round => classic.Game.Loop.Round;

    public List<string> Events { get; } = [];

    public void Run(float seconds) => host.Run(seconds);

    public void Fire(GameEvent happened)
    {
        host.MakeCurrent();
        GameEntry.Event.Fire(this, happened);
        host.Step();
        host.Step();
    }

    public void Step(int frames)
    {
        for (; frames > 0; frames--)
            host.Step();
    }

    /// <summary>Copies what would be found if the program ended now.</summary>
    public void SaveTo(string folder)
    {
        host.MakeCurrent();
        host.Store.Flush();
        Directory.CreateDirectory(folder);
        File.Copy(Path.Combine(host.DataFolder, Host.StoreFile), Path.Combine(folder, Host.StoreFile));
    }

    /// <summary>Drops the group of a slot with its origin on a cell, and lets the next tray come.</summary>
    public void Drop(int slot, int x, int y)
    {
        StartDrop(slot, x, y);
        Run(0.2f);
    }

    /// <summary>Drops the first group that fits somewhere to the first place it fits.</summary>
    /// <returns>False when none fits.</returns>
    public bool DropFirstFit()
    {
        bool hasDropped = StartFirstFit();
        Run(0.2f);
        return hasDropped;
    }

    /// <summary>As <see cref="DropFirstFit"/>, but the round has not heard of it yet.</summary>
    public bool StartFirstFit()
    {
        host.MakeCurrent();
        foreach (var group in Data.GetBottomBlocks().OfType<BlockGroupData>())
            foreach (var placement in Shapes.Get(group.ShapeId).Placements)
                if (Data.BasicData.Mask.Fits(placement.Cells))
                {
                    StartDrop(group.Index, placement.Origin.X, placement.Origin.Y);
                    return true;
                }
        return false;
    }

    public void Set(string board, params int[] tray) => Data.Set(board, tray);

    public void Dispose()
    {
        host.MakeCurrent();
        host.Dispose();
    }

    public void On<T>(Action<T> handler) where T : GameEvent => GameEntry.Event.Subscribe<T>((_, happened) => handler(happened));

    private void StartDrop(int slot, int x, int y)
    {
        host.MakeCurrent();
        var group = Data.GetBottomBlocks()[slot] ?? throw new InvalidOperationException($"Slot {slot} is empty.");
        GameEntry.Event.Fire(this, BlockGroupPutEvent.CreateEvent(BaseBlockGroupEntityData.Create(group, null, default), x, y, default));
    }

    private void Note<T>() where T : GameEvent => On<T>(_ => Events.Add(typeof(T).Name.Replace("Event", "")));
}
