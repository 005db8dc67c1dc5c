using Lumaret.Platform;

namespace Lumaret.Journey;

/// <summary>Finds the journey's content, which downloads may replace.</summary>
public static class JourneyAssetUtility
{
    public static string GetRemoteConfigAsset(string assetName) => $"Assets/RazazorArov/Remote/Config/{assetName}.json";

    public static bool Has(string assetName) => GameEntry.Resource.Has(GetRemoteConfigAsset(assetName));

    /// <summary>Reads a file of rows: the list that is the first value of its object.</summary>
    /// <returns>Null when there is no such file, or it cannot be read, which is logged.</returns>
    public static List<T>? ReadRows<T>(string assetName) where T : class =>
        Read(assetName, static list => RecordJson.ReadSome<List<T?>>(list.ToString()).OfType<T>().ToList());

    /// <summary>The same for rows that do without each other: one that cannot be read is logged, and null stands in its place.</summary>
    public static List<T?>? ReadEachRow<T>(string assetName) where T : class =>
        Read(assetName, list => list.Values.Select((row, place) => RemoteText.TryParse($"{assetName}, row {place}", row.ToJson(), RecordJson.ReadSome<T>, out var read) ? read : null).ToList());

    private static List<T>? Read<T>(string assetName, Func<JsonTree, List<T>> read)
    {
        if (!Has(assetName))
            return null;
        RemoteText.TryParse(assetName, GameEntry.Resource.Get<string>(GetRemoteConfigAsset(assetName)), text => read(JsonTree.Parse(text).Values.First()), out var rows);
        return rows;
    }
}
