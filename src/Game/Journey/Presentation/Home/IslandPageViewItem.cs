using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;
using Lumaret.Engine.Templates;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Journey.Presentation;

/// <summary>An island, or the clouds that hide those to come.</summary>
public sealed class IslandPageViewItem : MyPageViewItem
{
    private const string ComingSoon = "home/coming_soon";

    public int IslandId { get; set; }

    /// <summary>Null behind the last one, and until it is needed.</summary>
    public IslandMono? Island { get; private set; }

    /// <summary>The one that hammers go into; null where there is none.</summary>
    public BuildingMono? CurrentBuilding { get; private set; }

    /// <summary>Whether it has not been needed yet.</summary>
    private bool IsEmpty => Object.Children.Count == 0;

    /// <summary>Makes an island beside the one in sight. It appears when its pictures are there, so that no frame waits for them.</summary>
    public void Prepare()
    {
        if (!IsEmpty)
            return;
        Refresh();
        var group = Object.Children[0].Add<CanvasGroup>();
        group.Alpha = 0;
        Run(Appear(group));
    }

    /// <summary>Shows the island as it stands.</summary>
    public void Refresh()
    {
        var islands = ThemeIslandManager.Instance;
        var settings = islands.GetIslandSetting(IslandId);
        if (IsEmpty)
        {
            string asset = AssetUtility.GetPrefabAsset(settings?.IslandPrefabPath ?? ComingSoon);
            // Newer settings may know an island whose template comes with the next start.
            Island = GameEntry.Resource.Get<Template>(GameEntry.Resource.Has(asset) ? asset : AssetUtility.GetPrefabAsset(ComingSoon)).Place(Object).TryGet<IslandMono>();
        }
        if (settings == null || Island == null)
            return;
        bool isComplete = IslandId < islands.GetCompleteIslandId().Count;
        int current = isComplete ? settings.BuildingOrder.Count : islands.GetCurBuildingIndex();
        Island.Show(settings.BuildingOrder, current, islands.GetCurBuildingProcess());
        CurrentBuilding = isComplete ? null : Island.Building(settings.BuildingOrder[current]);
    }

    private IEnumerator<Wait> Appear(CanvasGroup group)
    {
        yield return Wait.Until(() => Host.Atlas.Waiting == 0);
        group.FadeTo(1, 0.4f);
    }
}
