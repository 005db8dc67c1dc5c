using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Tests.Core;

/// <summary>A game without views, of whatever kind. It notes events in their order.</summary>
internal abstract class HeadlessGame : IDisposable
{
    /// <param name="dataFolder">Where the game is saved, to have another one go on with it.</param>
    protected HeadlessGame(string? dataFolder, int seed) =>
        Host = new HeadlessHost(new HostSetup { Components = [typeof(Program).Assembly], DataFolder = dataFolder, Seed = seed, Clock = Clock });

    public ReadingClock Clock { get; } = new();

    public abstract GameRound Round { get; }

    public BoardMask Board => GameData.BasicData.Mask;

    public List<string> Events { get; } = [];

    protected HeadlessHost Host { get; }

    protected abstract BaseGameData GameData { get; }

    public void Run(float seconds) => Host.Run(seconds);

    public void Fire(GameEvent happened)
    {
        Host.MakeCurrent();
        GameEntry.Event.Fire(this, happened);
        Step(2);
    }

    public void Step(int frames)
    {
        for (; frames > 0; frames--)
            Host.Step();
    }

    /// <summary>Copies what would be found if the program ended now.</summary>
    public void SaveTo(string folder)
    {
        Host.MakeCurrent();
        Host.Store.Flush();
        Directory.CreateDirectory(folder);
        File.Copy(Path.Combine(Host.DataFolder, Engine.Host.StoreFile), Path.Combine(folder, Engine.Host.StoreFile));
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
        Host.MakeCurrent();
        foreach (var group in GameData.GetBottomBlocks().OfType<BlockGroupData>())
            foreach (var placement in Shapes.Get(group.ShapeId).Placements)
                if (GameData.BasicData.Mask.Fits(placement.Cells))
                {
                    StartDrop(group.Index, placement.Origin.X, placement.Origin.Y);
                    return true;
                }
        return false;
    }

    public void Set(string board, params int[] tray) => GameData.Set(board, tray);

    public void Dispose()
    {
        Host.MakeCurrent();
        Host.Dispose();
    }

    public void On<T>(Action<T> handler) where T : GameEvent => GameEntry.Event.Subscribe<T>((_, happened) => handler(happened));

    protected void Note<T>() where T : GameEvent => On<T>(_ => Events.Add(typeof(T).Name.Replace("Event", "")));

    private void StartDrop(int slot, int x, int y)
    {
        Host.MakeCurrent();
        var group = GameData.GetBottomBlocks()[slot] ?? throw new InvalidOperationException($"Slot {slot} is empty.");
        GameEntry.Event.Fire(this, BlockGroupPutEvent.CreateEvent(BaseBlockGroupEntityData.Create(group, null, default), x, y, default));
    }
}
