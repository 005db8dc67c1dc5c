using Lumaret.Core;
using Newtonsoft.Json;

namespace Lumaret.Features;

/// <summary>What the player has of one booster, saved by the names of its members.</summary>
public abstract class BoosterDataBase
{
    /// <summary>A use so long ago that no rule remembers it.</summary>
    public const int NeverUsed = -10;

    private Action save = static () => { };

    [JsonIgnore]
    public abstract BoosterType boosterType { get; }

    public int count { get; set; }

    /// <summary>Won, and still flying to its button. A game that ends meanwhile pays it at its next start.</summary>
    public int Owed { get; set; }

    /// <summary>What the player had at first.</summary>
    public int InitialCount { get; set; }

    /// <summary>How long it rests after a use.</summary>
    public int cd { get; set; }

    /// <summary>What a video brings.</summary>
    public int RvRewardCount { get; set; } = 1;

    /// <summary>The round's placements at the last use.</summary>
    public int LastUsedPutId { get; set; }

    /// <summary>Whether the player has been shown what it is for. Its button is hidden until then.</summary>
    public bool GuidanceComplete { get; set; } = true;

    public void SaveData() => save();

    /// <summary>Takes what has been won.</summary>
    public void Gain(int amount) => (count, Owed) = (count + amount, 0);

    /// <summary>How many deals the chapter of a use serves.</summary>
    public virtual int GetRefreshCount() => 0;

    /// <summary>The chapter for a deal, or -1.</summary>
    /// <param name="putBlockId">The round's placements up to now.</param>
    public virtual int GetChapterId(int putBlockId) => -1;

    /// <summary>The count is the player's own; all else follows the settings.</summary>
    internal void Register(BoosterNvBase settings, bool isNew, Action saveData)
    {
        save = saveData;
        if (isNew)
            InitBoosterData(settings);
        else if (Owed > 0)
            Gain(Owed);
        (cd, RvRewardCount) = (settings.UseInterval, settings.RvReward);
        UpdateBoosterNV(settings);
    }

    protected virtual void InitBoosterData(BoosterNvBase settings) => count = InitialCount = settings.InitialQuantity;

    protected virtual void UpdateBoosterNV(BoosterNvBase settings) { }
}
