using Lumaret.Engine.Templates;

namespace Lumaret.Foundation;

/// <summary>Places copies of templates. Each call answers once on the main thread: a later frame has the copy, a failure comes at once.</summary>
public static class ResourceTool
{
    public static void LoadPrefab(string addr, SceneObject? parent, Action<SceneObject?>? insComplete = null, int priority = 0) =>
        LoadPrefabByPath(AssetUtility.GetPrefabAsset(addr), parent, insComplete, priority);

    public static void LoadPrefabByAssetPath(string addr, SceneObject? parent, Action<SceneObject?>? insComplete = null, int priority = 0) =>
        LoadPrefabByPath(AssetUtility.GetAbsolutePathPrefabAsset(addr), parent, insComplete, priority);

    /// <param name="parent">Where the copy goes with the place that its template gives it; without one, to the root.</param>
    /// <param name="insComplete">Gets the copy, or null when there is none.</param>
    public static void LoadPrefabByPath(string addr, SceneObject? parent, Action<SceneObject?>? insComplete = null, int priority = 0) =>
        LoadAsset<Template>(addr, template =>
        {
            var copy = parent is { IsDestroyed: true } ? null : template.Place(parent ?? Host.Current.Root);
            insComplete?.Invoke(copy);
        }, () => insComplete?.Invoke(null), priority);

    public static void LoadAsset<T>(string assetPath, Action<T> successCallback, Action? failCallback = null, int priority = 0) where T : class =>
        Host.Current.Resources.Load(assetPath, successCallback, message =>
        {
            Logging.LogError($"{assetPath} cannot be loaded: {message}");
            failCallback?.Invoke();
        }, priority);
}
