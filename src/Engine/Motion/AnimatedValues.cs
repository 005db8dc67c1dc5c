/*
 * Binds one clip to the parts of one animator. The constructor looks up each part, component,
 * property and method by name and keeps delegates bound to the objects found, so a name that does
 * not fit throws there and not during play. Apply then runs the setters for a time, and AddCalls
 * only collects the clip's due calls and leaves running them to the caller. The bindings stay with
 * the components found at construction, whatever a part gains or loses later.
 */
using System.Reflection;
using System.Text.Json;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Scenes;
using SkiaSharp;

namespace Lumaret.Engine.Motion;

/// <summary>A component that wants to know when a clip has changed its properties.</summary>
public interface IAnimated
{
    void OnAnimated();
}

/// <summary>What one clip does to the components of an animator's parts, found once by name.</summary>
internal sealed class AnimatedValues
{
    private readonly List<Action<float>> setters = [];
    private readonly List<IAnimated> told = [];
    private readonly List<(float Time, Action Call)> calls = [];

    /// <param name="partOf">Finds a part by name, or throws.</param>
    public AnimatedValues(Clip clip, Func<string, SceneObject> partOf)
    {
        foreach (var value in clip.Values)
        {
            var part = partOf(value.Part);
            // "Object" means the part itself. Other names must equal the component's own class
            // name, since a base class or interface does not match, and the first such component
            // is taken.
            object target = value.Component == "Object" ? part : part.Components.FirstOrDefault(c => c.GetType().Name == value.Component)
                ?? throw new InvalidOperationException($"\"{value.Part}\" has no {value.Component} that its clips could change.");
            setters.Add(SetterOf(target, part.Host.Assets, value));
            // Several values may change one component, which is still told only once for each
            // Apply.
            if (target is IAnimated animated && !told.Contains(animated))
                told.Add(animated);
        }
        foreach (var call in clip.Calls)
            calls.Add((call.Time, CallOf(partOf(call.Part), call)));
    }

    /// <summary>Sets all as it is at a time.</summary>
    public void Apply(float time)
    {
        foreach (var set in setters)
            set(time);
        // Told only after all setters have run, so that a component sees its values of the same
        // moment together.
        foreach (var component in told)
            component.OnAnimated();
    }

    /// <summary>Gives the calls that are due after one time, up to another.</summary>
    public void AddCalls(float after, float until, List<Action> due)
    {
        // The start is excluded and the end included: with spans 0 to 0.5 and 0.5 to 1, a call at
        // 0.5 falls due once, in the first. A call at 0 needs a start below 0. They come in the
        // clip's order, not sorted by time.
        foreach (var (time, call) in calls)
            if (time > after && time <= until)
                due.Add(call);
    }

    private static Action<float> SetterOf(object target, Assets assets, ClipValue value)
    {
        // Clips write "tint" for Tint: only the first letter is raised.
        var property = target.GetType().GetProperty(char.ToUpperInvariant(value.Property[0]) + value.Property[1..]);
        if (property?.SetMethod is not { IsPublic: true } setter)
            throw new InvalidOperationException($"{value.Component} has no \"{value.Property}\" that a clip could change.");
        var type = property.PropertyType;
        if (type == typeof(SKColor))
        {
            var (colours, set) = (new ColourCurve(value.Keys), setter.CreateDelegate<Action<SKColor>>(target));
            return time => set(colours.At(time));
        }
        // Must come before the curve below, because these keys hold asset names.
        if (assets.HasKind(type))
            return Switch(target, assets, property, value.Keys);

        var curve = new Curve(value.Keys);
        if (type == typeof(float))
        {
            var set = setter.CreateDelegate<Action<float>>(target);
            return time => set(curve.At(time));
        }
        if (type == typeof(int))
        {
            var set = setter.CreateDelegate<Action<int>>(target);
            // The cast cuts towards zero, so 2.9 gives 2.
            return time => set((int)curve.At(time));
        }
        if (type == typeof(bool))
        {
            var set = setter.CreateDelegate<Action<bool>>(target);
            return time => set(curve.At(time) >= 0.5f);
        }
        throw new InvalidOperationException($"A clip cannot change {value.Component}.{value.Property}, which is a {type.Name}.");
    }

    /// <summary>Gives a property one asset after another.</summary>
    private static Action<float> Switch(object target, Assets assets, PropertyInfo property, JsonElement keys)
    {
        // Assets are fetched while binding, not when their time comes.
        var steps = keys.EnumerateArray().Select(k => (Time: k[0].GetSingle(), Asset: assets.Get(property.PropertyType, k[1].GetString()!))).ToArray();
        object? shown = null;
        return time =>
        {
            // The last key in the list that has begun wins, so keys must be in order of time.
            // Before the first key its asset already shows.
            object now = steps[0].Asset;
            foreach (var (begin, asset) in steps)
                if (begin <= time)
                    now = asset;
            // Sets only when the step changes, so what other code assigns in between stays until
            // then.
            if (now != shown)
                property.SetValue(target, shown = now);
        };
    }

    private static Action CallOf(SceneObject part, ClipCall call)
    {
        // The first component with a fitting public method wins. Within one component the form
        // with an int goes before the plain one, which drops the argument.
        foreach (var component in part.Components)
            if (component.GetType().GetMethod(call.Method, [typeof(int)]) is { } method)
            {
                var run = method.CreateDelegate<Action<int>>(component);
                return () => run(call.Argument);
            }
            else if (component.GetType().GetMethod(call.Method, []) is { } plain)
                return plain.CreateDelegate<Action>(component);
        throw new InvalidOperationException($"\"{part.Name}\" has no method {call.Method} that its clips could call.");
    }

    /// <summary>A colour over time, as a list of [time, "#RRGGBB"].</summary>
    private sealed class ColourCurve(JsonElement json)
    {
        private readonly (float Time, SKColor Colour)[] keys = [.. json.EnumerateArray().Select(k => (k[0].GetSingle(), SKColor.Parse(k[1].GetString()!)))];

        public SKColor At(float time)
        {
            int next = 0;
            // Stops at the first key later than the time, so the two keys mixed below never share
            // a time and the division is never by zero. With keys at 0 and 2, time 0.5 mixes at
            // 0.25.
            while (next < keys.Length && keys[next].Time <= time)
                next++;
            if (next == 0 || next == keys.Length)
                return keys[Math.Max(next - 1, 0)].Colour;
            var (from, to) = (keys[next - 1], keys[next]);
            return from.Colour.Mix(to.Colour, (time - from.Time) / (to.Time - from.Time));
        }
    }
}
