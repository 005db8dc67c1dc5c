using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>The files of the sounds that can be exchanged from outside. A sound without a name is silent.</summary>
public sealed class SoundConstant : SingletonScript<SoundConstant>
{
    private const int Streaks = 9;

    private static readonly Setting<JsonTree> Names = new(new(NavrelTopic.AUDIO_IN_GAME_TOPIC, "audio"), JsonTree.Parse);

    public string BlockPickUpSound => this["pick_block"];

    public string BlockPutSound => this["put_block"];

    public string GoodSound => this["combo_2"];

    public string GreatSound => this["combo_3"];

    public string ExcellentSound => this["combo_4"];

    public string AmazingSound => this["combo_5"];

    /// <summary>A text without the list silences all.</summary>
    private string this[string key] =>
        LitJsonTool.GetStringValue(LitJsonTool.GetJsonDataValue(Names.Value, "optimized_items_list"), key, "");

    /// <summary>The sound of cleared lines climbs with the streak, up to the ninth.</summary>
    public string BlockClearSound(int streak) => streak == 0 ? this["eliminate"] : this[$"streak_{Math.Min(streak, Streaks)}"];
}
