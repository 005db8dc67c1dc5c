using System.Globalization;
using Lumaret.Journey;

namespace Lumaret.Studio;

/// <summary>The journey's levels as they are drawn, a text for each series, and what the game reads in their place.</summary>
public static class DrawnSeries
{
    private const string Folder = "Assets/levels";

    /// <summary>The names of the series, in the order in which the player comes to them.</summary>
    public static IReadOnlyList<string> Names { get; } =
        [.. Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, Folder), "*.txt").Select(static file => Path.GetFileNameWithoutExtension(file)).Order(StringComparer.Ordinal)];

    public static IReadOnlyList<DrawnLevel> Read(string name) => DrawnLevel.ReadFile(Path.Combine(AppContext.BaseDirectory, Folder, name + ".txt"));

    /// <summary>The files of the game, by the names that it asks for.</summary>
    public static IEnumerable<(string Asset, string Text)> ToAssets()
    {
        yield return Asset("LevelPara/JourneyPara", "Series", Names.Select(static (name, id) => new DRJourneyLevelPara(id, name)));
        foreach (string name in Names)
            yield return Asset($"Level/{name}", "Levels", Read(name).Select(static (drawn, id) => drawn.Level with { LevelId = id }));
    }

    private static (string, string) Asset<T>(string name, string member, IEnumerable<T> rows) =>
        (JourneyAssetUtility.GetRemoteConfigAsset($"JourneyLevelData/{name}"),
            string.Create(CultureInfo.InvariantCulture, $"{{\"{member}\": [\n{string.Join(",\n", rows.Select(RecordJson.Write))}\n]}}\n"));
}
