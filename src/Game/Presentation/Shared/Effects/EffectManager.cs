using Lumaret.Engine.Templates;
using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>Places effects from their templates, shows and hides them.</summary>
public static class EffectManager
{
    /// <summary>Places an effect, hidden until it is shown.</summary>
    /// <returns>Null, with a line in the log, when there is no such effect.</returns>
    public static T? LoadEffect<T>(EffectInfo info, SceneObject parent) where T : EffectBase
    {
        string asset = AssetUtility.GetAbsolutePathPrefabAsset(info.AssetsPath);
        if (!GameEntry.Resource.Has(asset))
        {
            Logging.LogError($"There is no effect {info}");
            return null;
        }
        var item = GameEntry.Resource.Get<Template>(asset).Place(parent);
        item.Active = false;
        if (item.TryGet<T>() is { } effect)
        {
            effect.Init(info);
            return effect;
        }
        item.Destroy();
        Logging.LogError($"{info.AssetsPath} has no {typeof(T).Name}");
        return null;
    }

    public static void ShowEffect(EffectBase? effect, EffectDataBase? data = null)
    {
        if (effect == null)
            Logging.LogError("There is no effect to show.");
        else
            effect.ShowEffect(data);
    }

    public static void HideEffect(EffectBase? effect) => effect?.HideEffect();
}
