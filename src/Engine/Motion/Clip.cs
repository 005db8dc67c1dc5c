using System.Text.Json;

namespace Lumaret.Engine.Motion;

/// <summary>One animation.</summary>
public sealed class Clip
{
    private readonly record struct Track(int Part, PoseValues Value, Curve Curve);

    private readonly List<Track> tracks = [];

    internal Clip(JsonElement json, Clips clips)
    {
        Length = Math.Max(json.GetProperty("length").GetSingle(), 0.001f); // a loop without length would never end its rounds
        Loop = json.TryGetProperty("loop", out var loop) && loop.GetBoolean();
        var values = new List<ClipValue>();
        foreach (var track in json.GetProperty("tracks").EnumerateObject())
            switch (track.Name.Split('.'))
            {
                case [var part, var word]:
                    var value = Pose.ValueOf(word);
                    tracks.Add(new Track(clips.Note(part, value), value, new Curve(track.Value)));
                    break;
                case [var part, var component, var property]:
                    values.Add(new ClipValue(part, component, property, track.Value.Clone()));
                    break;
                default:
                    throw new InvalidDataException($"\"{track.Name}\" is no track; one is named like \"lid.rot\" or \"lid.Image.tint\"");
            }
        Values = values;
        Calls = json.TryGetProperty("calls", out var calls)
            ? [.. calls.EnumerateArray().Select(c => new ClipCall(c[0].GetSingle(), c[1].GetString()!, c[2].GetString()!, c.GetArrayLength() > 3 ? c[3].GetInt32() : 0))]
            : [];
    }

    public float Length { get; }

    public bool Loop { get; }

    /// <summary>What it changes beside the poses.</summary>
    internal IReadOnlyList<ClipValue> Values { get; }

    internal IReadOnlyList<ClipCall> Calls { get; }

    internal void Apply(float time, Span<Pose> poses)
    {
        foreach (var (part, value, curve) in tracks)
            poses[part].Set(value, curve.At(time));
    }
}

/// <summary>A public property of a component that a clip changes over time.</summary>
internal sealed record ClipValue(string Part, string Component, string Property, JsonElement Keys);

/// <summary>A method with a whole number that a clip calls at a time, on whatever component of the part has it.</summary>
internal sealed record ClipCall(float Time, string Part, string Method, int Argument);
