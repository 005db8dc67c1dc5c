using Lumaret.Core;
using Lumaret.Generation;
using Lumaret.Platform;

namespace Lumaret.Studio;

/// <summary>
/// Lets the solver play classic rounds in which a weapon deals about every other tray, until it is known how the weapon does
/// on boards of each complexity. The same seed gives the same numbers on every machine.
/// </summary>
public sealed class WeaponTest(int weaponId) : IRoundCompanion
{
    private static readonly int[] Bounds = [-100, 50, 100, 150, 200, 250, 300, 350, 400, 9999];

    private GameData? game;
    private SingleWeaponTestData? last;

    public int WeaponId => weaponId;

    /// <summary>By which tables know the weapon; some have none.</summary>
    public string StrategyName { get; private set; } = "";

    public IReadOnlyList<SingleWeaponTestData> Ranges { get; } = [.. Bounds.Zip(Bounds.Skip(1), static (low, high) => new SingleWeaponTestData(low, high))];

    public bool IsRunning { get; private set; }

    public bool IsOver => !Ranges.Any(static range => range.IsNeedTest);

    /// <param name="needTryCount">How many trays the weapon has to deal in each range.</param>
    /// <param name="stop">Ends the test after the round under way.</param>
    public void Run(int needTryCount, int seed, CancellationToken stop)
    {
        IsRunning = true;
        // With this clock a search that takes too long does so on every machine.
        using var emulation = new EmulationGame(seed, OfferWeapon, clock: new ReadingClock());
        game = emulation.Data;
        emulation.Companions.Add(this);
        StrategyName = GameStrategyManager.Instance.GetWeaponStrategyName(weaponId);
        var planner = new SlotPlanner();
        while (!IsOver && !stop.IsCancellationRequested)
        {
            last = null;
            AutoPlay.PlayRound(emulation, planner);
            bool[] isEnough = [.. Ranges.Select(range => range.TryCount >= needTryCount)];
            for (int i = 0; i < isEnough.Length; i++)
                Ranges[i].OnGameOver(needTryCount, Ranges[i] == last, isEnough.Where((_, other) => other != i).All(static enough => enough));
        }
    }

    void IRoundCompanion.OnTrayDealt(IReadOnlyList<BlockGroupData> tray)
    {
        last = null;
        if (game!.DramaData.WeaponId != weaponId)
            return;
        foreach (var range in Ranges)
            if (range.Add(game.GetComplexity(), game.DramaData.WeaponSuccess, game.DramaData.WeaponTimeOut))
                last = range;
    }

    /// <summary>
    /// Every chapter offers the weapon and chance in equal parts: alone, some weapons would never let a board become as
    /// rough, or as tidy, as it has to be seen.
    /// </summary>
    private void OfferWeapon(Host host)
    {
        var chapters = JsonTree.Parse(ChapterManager.Source.Text)["difficulty_strategy"]!.Values.Select(static chapter =>
            $$$"""{"StrategyId": {{{chapter["StrategyId"]!.Text}}}, "WhenAction": [{"When": {}, "Action": {"Weapon": [-1, 0], "Probability": [1, 1], "Limitation": [-1, -1]}}]}""");
        host.Single<RemoteConfiguration>().Set(
            ChapterManager.Source.Topic, ChapterManager.Source.Variation,
            $$"""{"difficulty_strategy": [{{string.Join(',', chapters)}}]}""");
        ChapterManager.Instance.ReplaceTestWeaponWeapon(weaponId);
        Generation.Weapons.WeaponSetting.Instance.AllowtTimeout = false;
    }
}
