/*
 * Builds names from text alone, a fixed folder before the given name and mostly an ending after
 * it; no asset is looked up.
 */
namespace Lumaret.Foundation;

/// <summary>The full names of assets: the one place that knows how they are laid out.</summary>
public static class AssetUtility
{
    public static string GetConfigAsset(string assetName) => $"Assets/GameMain/Configs/{assetName}.json";

    public static string GetDataTableAsset(string assetName) => $"Assets/GameMain/DataTables/{assetName}.bytes";

    /// <param name="assetName">With its ending.</param>
    public static string GetAudioAsset(string assetName) => $"Assets/GameMain/Audio/{assetName}";

    public static string GetEntityAsset(string assetName) => $"Assets/GameBuild/Entities/{assetName}.prefab";

    public static string GetUIFormAsset(string assetName) => $"Assets/GameMain/UI/UIForms/{assetName}.prefab";

    public static string GetPrefabAsset(string assetName) => $"Assets/GameBuild/Prefab/{assetName}.prefab";

    /// <summary>
    /// Takes the path below Assets, without its ending: "A/B" gives "Assets/A/B.prefab".
    /// </summary>
    public static string GetAbsolutePathPrefabAsset(string assetName) => $"Assets/{assetName}.prefab";

    /// <summary>
    /// Adds no ending, so the caller gives it, and unlike the others does not start at Assets.
    /// </summary>
    public static string GetVideoAsset(string assetName) => $"Video/{assetName}";
}
