using Lumaret.Startup;

namespace Lumaret.Presentation.Shared;

/// <summary>The files of the sounds that can be exchanged from outside, by key such as "pick_block".</summary>
public sealed class SoundConstant : SingletonScript<SoundConstant>
{
    private JsonTree? names;

    /// <summary>Empty for an unknown key.</summary>
    public string this[string key] => LitJsonTool.GetStringValue(names, key, "");

    /// <summary>Reads the names anew; unreadable ones leave those before.</summary>
    public void RefreshNV() => names = LitJsonTool.GetJsonDataValue(NVDataManager.Instance.GetAudioSetting(), "optimized_items_list") ?? names;
}
