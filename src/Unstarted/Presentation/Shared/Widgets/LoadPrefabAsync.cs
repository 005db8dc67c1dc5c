namespace Lumaret.Presentation.Shared;

/// <summary>Places a template that is too heavy to come with its own.</summary>
public sealed class LoadPrefabAsync : Component
{
    private Action<SceneObject>? onPrefabLoaded;

    public required string ResourcePath { get; set; }

    /// <summary>Of those asked for in one frame, the highest come first.</summary>
    public int AssetPriority { get; set; } = 50;

    public bool IsWaitForEndOfFrame { get; set; }

    /// <param name="callback">Gets the copy; the last one counts.</param>
    public void AddListener(Action<SceneObject> callback) => onPrefabLoaded = callback;

    protected override void OnStart()
    {
        if (IsWaitForEndOfFrame)
            CoroutineHelper.WaitForEndOfFrame(Load);
        else
            Load();
    }

    private void Load()
    {
        if (!IsDestroyed)
            ResourceTool.LoadPrefabByPath(ResourcePath, Object, OnLoaded, AssetPriority);
    }

    private void OnLoaded(SceneObject? copy)
    {
        if (copy != null)
        {
            (copy.Position, copy.Rotation, copy.Scale) = (default, 0, System.Numerics.Vector2.One);
            onPrefabLoaded?.Invoke(copy);
        }
        if (!IsDestroyed)
            Destroy();
    }
}
