using Lumaret.Presentation.Classic;

namespace Lumaret.Presentation.Shared;

/// <summary>The effects that every style has.</summary>
public sealed class EffectResourceManager : SingletonScript<EffectResourceManager>
{
    public EffectInfo TipScore { get; internal set; } = EffectInfo.None;

    public EffectInfo TipNewBest { get; internal set; } = EffectInfo.None;

    public EffectInfo TipCompliment { get; internal set; } = EffectInfo.None;

    public EffectInfo TipUnbelievable { get; internal set; } = EffectInfo.None;

    public EffectInfo TipNoPlaceLeft { get; internal set; } = EffectInfo.None;

    public Dictionary<GameUILevel, EffectInfo> ComboEffectInfos { get; } = [];

    /// <summary>Called at the start, once the tables have been read.</summary>
    public void Init() => Color2ResourceManager.Instance.Init();
}
