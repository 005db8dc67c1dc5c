using Lumaret.Platform;
using Newtonsoft.Json;

namespace Lumaret.Generation;

/// <summary>
/// Chapters, each a list of rules for which weapon makes the next offer. The first rule that matches the round decides.
/// </summary>
public sealed class ChapterManager : SingletonScript<ChapterManager>
{
    private const int UnknownChapterWeapon = 400, TestWeapon = -1, MaxWeight = 1_000_000;

    /// <summary>Where the chapters come from.</summary>
    public static readonly Parameter Source = new(NavrelTopic.DIFFICULTY_DRAMA_TOPIC_ID, "difficulty_drama_segment");

    private static readonly Setting<Dictionary<int, List<WhenAction>>> Chapters = new(Source, Parse) { StaysWithVariations = true };

    private int testWeaponId = TestWeapon;

    public int GetUseWeapon(int chapterId, BlockGeneratorData data)
    {
        if (!Chapters.Value.TryGetValue(chapterId, out var actions))
        {
            Logging.LogWarning($"There is no chapter {chapterId}.");
            return UnknownChapterWeapon;
        }
        if (actions.Find(a => a.When.IsMatch(data)) is { } action && action.Draw(chapterId, data) is { } weaponId)
            return weaponId == TestWeapon ? testWeaponId : weaponId;
        Logging.LogWarning($"Chapter {chapterId} has no weapon for this offer.");
        return 0;
    }

    /// <summary>Puts a weapon where the chapters name -1, to try it out.</summary>
    public void ReplaceTestWeaponWeapon(int weaponId) => testWeaponId = weaponId;

    private static Dictionary<int, List<WhenAction>> Parse(string text)
    {
        var read = new Dictionary<int, List<WhenAction>>();
        foreach (var chapter in TableText.ReadRows<Chapter>(text, "difficulty_strategy"))
        {
            read[chapter.StrategyId] = [];
            foreach (var (when, (weapons, weights, limits)) in chapter.WhenAction)
            {
                if (weapons.Count == weights.Count && weapons.Count == limits.Count && weights.TrueForAll(w => w is >= 0 and <= MaxWeight))
                    read[chapter.StrategyId].Add(new(DramaComparatorFactory.CreateMultiComparator(chapter.StrategyId, when), [.. weapons.Zip(weights, limits)]));
                else
                    Logging.LogError($"Chapter {chapter.StrategyId} has lists of different length or impossible weights; this rule is left out.");
            }
        }
        return read;
    }

    private sealed record WhenAction(MultiComparator When, (int Id, int Weight, int Limit)[] Weapons)
    {
        /// <returns>Null when all weapons of this rule are used up.</returns>
        public int? Draw(int chapterId, BlockGeneratorData data)
        {
            // A limit of n lets a weapon serve n + 1 times.
            var usable = Array.FindAll(Weapons, w => w.Limit == -1 || data.GetWeaponCount(chapterId, w.Id) <= w.Limit);
            int left = Host.Current.Random.Next(usable.Sum(w => w.Weight));
            for (int i = usable.Length - 1; i >= 0; i--)
            {
                left -= usable[i].Weight;
                if (left < 0)
                    return usable[i].Id;
            }
            return null;
        }
    }

    [JsonObject(ItemRequired = Required.Always)]
    private sealed record Chapter(int StrategyId, List<ChapterRule> WhenAction);

    [JsonObject(ItemRequired = Required.Always)]
    private sealed record ChapterRule(Dictionary<string, List<float>> When, ChapterAction Action);

    /// <summary>Three lists of the same length. -1 is no limit.</summary>
    [JsonObject(ItemRequired = Required.Always)]
    private sealed record ChapterAction(List<int> Weapon, List<int> Probability, List<int> Limitation);
}
