namespace Lumaret.Presentation.Shared;

/// <summary>Shows an effect that each level of the screen has in a look of its own, such as the light on the board's edge.</summary>
public sealed class LevelEffectMono : Component
{
    private MultiLevelEffectPrefabLoader<EffectBase>? loader;

    /// <summary>That of the first level.</summary>
    public EffectRow Effect { get; set; }

    protected override void OnCreate() => Listen<GameUILevelChangeEvent>((_, now) => loader?.ChangeUILevel(now.Level));

    protected override void OnStart() => loader = new(Object, Effect);
}
