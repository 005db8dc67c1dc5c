/*
 * Sorts the weapon offers of a round into bands of board complexity and counts tries, successes,
 * timeouts and deaths in each. OnWeaponResult is called for each offer, OnGameOver once at the
 * end, then Report and finally Clear. What an offer did to the board is known only at the next
 * offer or at the end, so the band of the last counted offer is remembered between the calls.
 */
using System.Globalization;
using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Analytics;

/// <summary>Counts for each weapon of a round how it does on smooth and on rough boards.</summary>
internal sealed class WeaponBandCounts
{
    // Lower and upper bounds of complexity; the upper one belongs to the next band.
    private static readonly (float Low, float High)[] Bands =
        [(-100, 100), (100, 200), (200, 300), (300, 400), (400, 500), (500, 600), (600, 700)];

    /// <summary>
    /// Each array runs parallel to Bands: the entry at index 1 belongs to complexities from 100 up
    /// to, but not including, 200.
    /// </summary>
    private readonly Dictionary<int, BandData[]> weapons = [];
    /// <summary>
    /// Null until an offer of the round has been counted; lastComplexity means something only when
    /// this is set.
    /// </summary>
    private BandData? last;
    private float lastComplexity;

    private sealed class BandData
    {
        public int TryCount { get; set; }

        public int EffectiveCount { get; set; }

        public int TimeOutCount { get; set; }

        public int DeadCount { get; set; }

        /// <summary>By how much the board has become rougher until the next offer.</summary>
        public List<float> ComplexityChangeList { get; } = [];
    }

    public void OnWeaponResult(int weaponId, bool isSuccess, bool isTimeOut, float complexity)
    {
        // Has to come before last is replaced, as the change belongs to the offer before. If that
        // one was made at 180 and the board now stands at 240, +60 goes to its band, whichever
        // weapon is offered now.
        last?.ComplexityChangeList.Add(complexity - lastComplexity);
        if (!weapons.TryGetValue(weaponId, out var bands))
            weapons[weaponId] = bands = [.. Bands.Select(_ => new BandData())];
        // A complexity of exactly 100 falls into the second band. At 700 and above, or below -100,
        // none is found and the index is -1.
        int band = Array.FindIndex(Bands, b => complexity >= b.Low && complexity < b.High);
        if (band < 0)
        {
            Logging.LogError($"An offer of weapon {weaponId} is not counted: no band holds the complexity {complexity}.");
            return;
        }
        last = bands[band];
        lastComplexity = complexity;
        last.TryCount++;
        last.EffectiveCount += isSuccess ? 1 : 0;
        last.TimeOutCount += isTimeOut ? 1 : 0;
    }

    /// <summary>The player has died of the last offer.</summary>
    public void OnGameOver(float complexity)
    {
        // Without a counted offer there is nothing to blame for the death.
        if (last == null)
            return;
        last.DeadCount++;
        last.ComplexityChangeList.Add(complexity - lastComplexity);
    }

    public void Report(GameData gameData)
    {
        // Sends one record for each weapon, with each list holding one value per band in the order
        // of Bands. The averages are written in the invariant culture, since a decimal comma would
        // look like the comma between two bands.
        foreach (var (weaponId, bands) in weapons)
        {
            PlatformBridge.logESEvent("RoundOverWeaponData", new()
            {
                ["WeaponID"] = weaponId,
                ["WeaponComplexityChange"] = Join(band => Average(band.ComplexityChangeList).ToString("F3", CultureInfo.InvariantCulture)),
                ["WeaponShouldShowNum"] = Join(band => band.TryCount),
                ["WeaponSuccessNum"] = Join(band => band.EffectiveCount),
                ["WeaponTimeoutNum"] = Join(band => band.TimeOutCount),
                ["WeaponDieNum"] = Join(band => band.DeadCount),
                ["IsReplayGame"] = gameData.PlayerData.RoundCount == gameData.PlayerData.ReplayRound ? 1 : 0,
                ["DramaID"] = gameData.GetDramaId(),
            });

            string Join<T>(Func<BandData, T> value) => string.Join(',', bands.Select(value));
        }
    }

    public void Clear()
    {
        weapons.Clear();
        (last, lastComplexity) = (null, 0);
    }

    /// <summary>
    /// Average throws on an empty list; the zero keeps an unused band in its place in the row.
    /// </summary>
    private static float Average(List<float> values) => values.Count == 0 ? 0 : values.Average();
}
