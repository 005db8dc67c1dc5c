using System.Globalization;

namespace Lumaret.Studio;

/// <summary>Tests weapons side by side, each on a core of its own, and writes one file about all of them.</summary>
/// <param name="weaponIds">In the order of the file.</param>
public sealed class WeaponTesting(IEnumerable<int> weaponIds)
{
    public const int UsualTries = 20, UsualSeed = 1;

    /// <summary>The weapons that are worth a test. Others are parts or variants of them.</summary>
    public static readonly int[] AllWeapons =
        [0, 1, 3, 93, 94, 97, 99, 102, 301, 302, 400, 931, 932, 933, 971, 990, 991, 992, 993, 994, 995, 1001, 1200, 1205, 1210];

    private readonly CancellationTokenSource stop = new();

    /// <summary>Where the results lie beside the data of a game.</summary>
    public static string FolderIn(string dataFolder) => Path.Combine(dataFolder, "WeaponTestingResult");

    public IReadOnlyList<WeaponTest> Tests { get; } = [.. weaponIds.Select(static id => new WeaponTest(id))];

    /// <summary>Runs all tests. The caller's thread is free meanwhile.</summary>
    /// <param name="seed">Each weapon plays the same one, whichever others are tested.</param>
    /// <param name="folder">Where the result goes.</param>
    /// <param name="clock">Dates it.</param>
    /// <returns>The file with the result, which is written also when the tests were stopped.</returns>
    public async Task<string> Run(int needTryCount, int seed, string folder, TimeProvider clock)
    {
        await Task.Run(() => Parallel.ForEach(Tests, test => test.Run(needTryCount, seed, stop.Token))).ConfigureAwait(false);
        string name = string.Create(CultureInfo.InvariantCulture, $"WeaponTestingResult_{clock.GetLocalNow():yyyy-MM-dd_HH-mm-ss}.txt");
        return ReportFile.Write(folder, name, Report());
    }

    /// <summary>Lets each test finish its round and begins no other.</summary>
    public void Stop() => stop.Cancel();

    private IEnumerable<string> Report()
    {
        yield return "武器名称\t数据纬度\t-100-50\t50-100\t100-150\t150-200\t200-250\t250-300\t300-350\t350-400\t400+\n";
        foreach (var test in Tests)
        {
            string name = test.StrategyName == "" ? test.WeaponId.ToString(CultureInfo.InvariantCulture) : test.StrategyName;
            yield return Row(name, "尝试次数", static range => range.TryCount);
            yield return Row(test.StrategyName, "生效次数", static range => range.EffectiveCount);
            yield return Row(test.StrategyName, "超时次数", static range => range.TimeOutCount);
            yield return Row(test.StrategyName, "致死数量", static range => range.DeadCount);

            string Row(string label, string title, Func<SingleWeaponTestData, int> count) => $"{label}\t{title}\t{string.Concat(test.Ranges.Select(range => $"{count(range)}\t"))}\n";
        }
    }
}
