using System.Numerics;
using Lumaret.Engine.Templates;

namespace Lumaret.Journey.Presentation;

/// <summary>Goals side by side: in the top bar, in the banner, and when a level is lost.</summary>
public sealed class JGoalRow : Component
{
    private const int Few = 3;

    private readonly List<JCollectItemIndicator> goals = [];

    public required Template Goal { get; set; }

    /// <summary>From one to the next, for up to three.</summary>
    public float Distance { get; set; }

    /// <summary>The same for more.</summary>
    public float ShortDistance { get; set; }

    public IReadOnlyList<JCollectItemIndicator> Goals => goals;

    public void Show(IReadOnlyList<CollectItemInfo> wanted)
    {
        foreach (var goal in goals)
            goal.Object.Destroy();
        goals.Clear();
        float distance = wanted.Count > Few ? ShortDistance : Distance;
        foreach (var (i, goal) in wanted.Index())
        {
            var place = Goal.Place(Object);
            place.Position = new Vector2((i - (wanted.Count - 1) / 2f) * distance, 0);
            goals.Add(place.Get<JCollectItemIndicator>());
            goals[i].Init(goal);
        }
    }

    public JCollectItemIndicator? Find(int itemId) => goals.Find(goal => goal.ItemId == itemId);
}
