using Lumaret.Network;
using Lumaret.Platform;

namespace Lumaret.Journey;

/// <summary>Knows the kinds of blocks in levels.</summary>
public sealed class JBlockHelper : SingletonScript<JBlockHelper>
{
    private readonly Dictionary<int, DRJourneyBlockResource> kinds = [];

    /// <summary>Whether there is a table. Without one it would seem as if no goal could be reached.</summary>
    public bool HasTable { get; private set; }

    /// <summary>The kind of a block. What the table lacks is a plain block, so that the level can be played.</summary>
    public DRJourneyBlockResource GetBlockSettingData(int id)
    {
        if (kinds.TryGetValue(id, out var kind))
            return kind;
        Logging.LogError($"The journey's table has no block {id}.");
        return kinds[id] = new DRJourneyBlockResource { Id = id, HP = 1 };
    }

    /// <summary>Whether any block counts for a goal.</summary>
    public bool HasTarget(int targetId) => kinds.Values.Any(kind => kind.TargetId == targetId);

    protected override void OnSingletonInit()
    {
        RefreshBlockSetting();
        GameEntry.Event.Subscribe<RefreshJourneyDataEvent>((_, _) => RefreshBlockSetting());
    }

    /// <summary>Takes over what the file says. Kinds that it no longer has may still lie on a saved board.</summary>
    private void RefreshBlockSetting()
    {
        foreach (var kind in (JourneyAssetUtility.ReadEachRow<DRJourneyBlockResource>("Block/JourneyBlockResource") ?? []).OfType<DRJourneyBlockResource>())
            (kinds[kind.Id], HasTable) = (kind, true);
    }
}
