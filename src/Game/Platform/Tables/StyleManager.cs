namespace Lumaret.Platform;

/// <summary>The classic game wears another look. Its screen changes when no round can be disturbed.</summary>
public sealed class StyleChangeEvent : SignalEvent<StyleChangeEvent>;

/// <summary>Knows which look the classic game wears, and which one is on the screen.</summary>
public sealed class StyleManager : Singleton<StyleManager>
{
    /// <summary>The look of classic rounds. At the start a setting chooses it.</summary>
    public Look ClassicLook { get; private set; } = Look.Of(NVDataManager.Instance.GetColorUIStyleId());

    /// <summary>The look of all that appears now.</summary>
    public Look CurLook { get; private set; } = Look.Live;

    /// <summary>Changes the classic game's look between two rounds, its scene included.</summary>
    public void ChangeStyle(Look look)
    {
        if (look == ClassicLook)
            return;
        ClassicLook = look;
        GameEntry.Event.Fire(this, StyleChangeEvent.Create());
    }

    /// <summary>Prepares for the scene of a mode. Nothing may be shown meanwhile.</summary>
    public void Use(Look look)
    {
        if (look != CurLook)
        {
            GameEntry.Entity.DestroySpare();
            ObjectPool.ClearPoolObject();
        }
        CurLook = look;
    }
}
