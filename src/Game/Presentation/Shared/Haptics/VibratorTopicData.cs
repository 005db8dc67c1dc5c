using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>All vibrations by key, and how the device makes them.</summary>
/// <param name="Mode">"haptics" uses the system's own feedback, anything else gives the device patterns.</param>
public sealed record VibratorTable(string Mode, IReadOnlyDictionary<string, VibratorData> Patterns)
{
    private const string ModeKey = "vibration_mode";

    public static VibratorTable Read(string text)
    {
        var table = JsonTree.Parse(text);
        var patterns = new Dictionary<string, VibratorData>();
        foreach (string key in table.Keys)
            if (LitJsonTool.GetJsonDataValue(table, key) is { } entry)
                patterns.Add(key, VibratorData.Read(entry));
        return new VibratorTable(LitJsonTool.GetStringValue(table, ModeKey, "haptics"), patterns);
    }
}

/// <summary>What is set from outside for vibrations.</summary>
public static class VibratorTopicData
{
    public static string DefaultShakeControl => ConfigTexts.Get("vibration_android");

    /// <summary>Whether new players begin with vibration on.</summary>
    public static bool GetVibratorSwitch() => PlatformBridge.GetBoolToTestNow(NavrelTopic.VIBRATION_CONTROL, "switch", false);

    public static string GetShakeControlData() => PlatformBridge.GetStringToTestNow(NavrelTopic.VIBRATION_CONTROL, "vibration_android", DefaultShakeControl);
}
