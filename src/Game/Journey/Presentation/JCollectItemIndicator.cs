using System.Globalization;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;

namespace Lumaret.Journey.Presentation;

/// <summary>One goal: its picture and how many are still missing, or a mark when it is reached.</summary>
public sealed class JCollectItemIndicator : Component
{
    private const string Counted = "top_collect_item", CountedBeyond = "top_collect_completed";

    private int missing;

    public required ClipPlayer Animator { get; set; }

    public required Image Picture { get; set; }

    public required Label Count { get; set; }

    /// <summary>Stands there instead of the number in the end.</summary>
    public required SceneObject Complete { get; set; }

    public int ItemId { get; private set; }

    public void Init(CollectItemInfo goal)
    {
        ItemId = goal.ItemId;
        Picture.Sprite = Host.Assets.Get<Sprite>(JBlockHelper.Instance.GetBlockSettingData(ItemId).TargetImageName);
        Picture.Object.Size = Picture.Sprite.Size;
        Show(goal.Missing);
    }

    /// <summary>Items have arrived. They go on coming when the goal is reached.</summary>
    public void CollectedItem(int count)
    {
        bool isBeyond = missing == 0;
        Show(Math.Max(missing - count, 0));
        if (!isBeyond)
            Animator.Play(Counted);
        else if (Animator.Playing != Counted || Animator.Progress >= 1)
            Animator.Play(CountedBeyond);
    }

    private void Show(int count)
    {
        missing = count;
        Count.Text = count.ToString(CultureInfo.InvariantCulture);
        Count.Object.Active = count > 0;
        Complete.Active = count == 0;
    }
}
