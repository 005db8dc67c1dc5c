namespace Lumaret.Presentation.Shared;

/// <summary>The effects that every style has, as the one in use draws them.</summary>
public sealed class EffectResourceManager : SingletonScript<EffectResourceManager>
{
    public EffectInfo TipScore { get; internal set; } = EffectInfo.None;

    public EffectInfo TipNewBest { get; internal set; } = EffectInfo.None;

    public EffectInfo TipCompliment { get; internal set; } = EffectInfo.None;

    public EffectInfo TipUnbelievable { get; internal set; } = EffectInfo.None;

    public EffectInfo TipNoPlaceLeft { get; internal set; } = EffectInfo.None;

    public Dictionary<GameUILevel, EffectInfo> ComboEffectInfos { get; } = [];
}
