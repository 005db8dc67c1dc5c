using Lumaret.Core;
using Lumaret.Engine.Drawing;

namespace Lumaret.Journey.Presentation;

/// <summary>The top bar of a level: what is still missing of its goals, or how far the points have come.</summary>
public sealed class JTopController : SceneSingleton<JTopController>
{
    public required JHardLevelMono HardLevel { get; set; }

    public required Label Title { get; set; }

    public required JGoalRow Goals { get; set; }

    public required JTopScoreMono Score { get; set; }

    /// <summary>Where an item goes that counts for a goal, or null when the level does not ask for any.</summary>
    public SceneObject? GetCollectItemTransform(int itemId) => Goals.Find(itemId)?.Object;

    /// <summary>Items have arrived.</summary>
    public void CollectedItem(int itemId, int count) => Goals.Find(itemId)?.CollectedItem(count);

    protected override void Init()
    {
        Listen<JTopInitEvent>(OnLevel);
        Listen<TopScoreChangeEvent>((_, now) => Score.ChangeScore(now.CurScore));
    }

    private void OnLevel(object? sender, JTopInitEvent shown)
    {
        var level = shown.Level;
        bool isScore = level.CurMode == JLevelMode.Score;
        HardLevel.UpdateHardLevelInfo(level.CurHardLevelType);
        Title.Text = isScore ? "Score" : "Goal";
        Score.Object.Active = isScore;
        Score.InitData(level.Score, level.CurNeedScore);
        Score.Target.Active = !shown.IsNew;
        Goals.Show(isScore ? [] : level.CurCollectSetting);
        foreach (var goal in Goals.Goals)
            goal.Object.Active = !shown.IsNew;
    }
}
