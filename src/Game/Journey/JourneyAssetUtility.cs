using Lumaret.Platform;

namespace Lumaret.Journey;

/// <summary>Finds the journey's content, which downloads may replace.</summary>
public static class JourneyAssetUtility
{
    public static string GetRemoteConfigAsset(string assetName) => $"Assets/RazazorArov/Remote/Config/{assetName}.json";

    public static bool Has(string assetName) => GameEntry.Resource.Has(GetRemoteConfigAsset(assetName));

    /// <summary>Reads a file of rows: the list that is the first value of its object.</summary>
    /// <returns>Null when there is no such file, or it cannot be read, which is logged.</returns>
    public static List<T>? ReadRows<T>(string assetName) where T : class
    {
        if (!Has(assetName))
            return null;
        RemoteText.TryParse(assetName, GameEntry.Resource.Get<string>(GetRemoteConfigAsset(assetName)),
            static text => RecordJson.ReadSome<List<T?>>(JsonTree.Parse(text).Values.First().ToString()).OfType<T>().ToList(), out var rows);
        return rows;
    }
}
