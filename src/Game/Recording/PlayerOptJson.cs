using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lumaret.Recording;

/// <summary>Writes records and reads them back. A text can name the seven kinds of steps and nothing else to be made.</summary>
public static class PlayerOptJson
{
    private const string NoSteps = $"\"{nameof(PlayerOptReplayData.Steps)}\":[";

    /// <summary>No group lies that far from the tray's middle, whatever the window.</summary>
    private const float Farthest = 10_000;

    private static readonly JsonSerializerSettings Form = new()
    {
        TypeNameHandling = TypeNameHandling.Auto,
        SerializationBinder = new StepNames(),
        Culture = CultureInfo.InvariantCulture,
        MaxDepth = 16,
    };

    public static string Write(PlayerOptReplayStepBase step) => JsonConvert.SerializeObject(step, typeof(PlayerOptReplayStepBase), Form);

    public static string Write(PlayerOptReplayData record) => JsonConvert.SerializeObject(record, Form);

    /// <summary>Puts steps that are texts already into a record that was written without any.</summary>
    public static string Join(string record, IEnumerable<string> steps)
    {
        int place = record.LastIndexOf(NoSteps, StringComparison.Ordinal) + NoSteps.Length;
        return $"{record[..place]}{string.Join(',', steps)}{record[place..]}";
    }

    /// <summary>Of the files of a round, the one with the highest number tells all of it.</summary>
    public static string? FindWhole(IEnumerable<string> names) =>
        names.Where(static name => name != "" && name.All(char.IsAsciiDigit)).MaxBy(static name => ParseTools.ParseInt(name, 0));

    /// <summary>Throws when this is no record, or one that no round can have left.</summary>
    public static PlayerOptReplayData Read(string text)
    {
        var record = JsonConvert.DeserializeObject<PlayerOptReplayData>(text, Form);
        if (record is not { Steps: { } steps })
            throw new JsonSerializationException("There is no record in it.");
        foreach (var step in steps)
            if (step is null or PlayerOptPutBlockStep { BlockIndex: < 0 or >= GameConfig.DepthCount } or PlayeroptRotateBlock { BlockIndex: < 0 or >= GameConfig.DepthCount })
                throw new JsonSerializationException("A step concerns no slot of the tray.");
            else if (step is PlayerOptPutBlockStep put && !(put.GetPlace().Length() < Farthest))
                throw new JsonSerializationException("A group was dropped nowhere.");
            else if (step is PlayerOptCreateBlocksStep offer)
                offer.ReadTray(static _ => 0);
        return record;
    }

    /// <summary>The names by which records know their steps. They stay, whatever the classes are called and wherever they lie.</summary>
    private sealed class StepNames : ISerializationBinder
    {
        private const string Module = "Lumaret";

        private static readonly Dictionary<string, Type> Steps = new()
        {
            ["PlayerOptRecord.PlayerOptCreateBlocksStep"] = typeof(PlayerOptCreateBlocksStep),
            ["PlayerOptRecord.PlayerOptPutBlockStep"] = typeof(PlayerOptPutBlockStep),
            ["PlayerOptRecord.PlayeroptRotateBlock"] = typeof(PlayeroptRotateBlock),
            ["PlayerOptRecord.PlayerOptClickRotateBtn"] = typeof(PlayerOptClickRotateBtn),
            ["PlayerOptRecord.PlayerOptRecordRelive"] = typeof(PlayerOptRecordRelive),
            ["PlayerOptRecord.PlayerOptAddBoosterStep"] = typeof(PlayerOptAddBoosterStep),
            ["PlayerOptRecord.PlayeroptRvAction"] = typeof(PlayeroptRvAction),
        };

        private static readonly Dictionary<Type, string> Names = Steps.ToDictionary(static step => step.Value, static step => step.Key);

        public void BindToName(Type serializedType, out string? assemblyName, out string? typeName) => (assemblyName, typeName) = (Module, Names[serializedType]);

        public Type BindToType(string? assemblyName, string typeName) =>
            Steps.GetValueOrDefault(typeName) ?? throw new JsonSerializationException($"\"{typeName}\" is no step of a record.");
    }
}
