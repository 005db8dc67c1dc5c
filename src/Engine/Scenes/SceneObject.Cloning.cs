namespace Lumaret.Engine.Scenes;

public sealed partial class SceneObject
{
    /// <summary>
    /// A copy of the living object with all below it, beside the original. Its components have the public properties of
    /// theirs, and those that refer to parts of the original refer to the copy's own.
    /// </summary>
    /// <param name="keeps">Which components the copy has; all when it is left out.</param>
    public SceneObject Clone(Predicate<Component>? keeps = null)
    {
        var copies = new Dictionary<object, object>(ReferenceEqualityComparer.Instance);
        var clone = CopyTree(copies, keeps);
        foreach (var (original, copy) in copies)
            if (original is Component)
                CopyProperties(original, copy, copies);
        clone.Name = Name + "(Clone)";
        clone.AttachTo(Parent);
        return clone;
    }

    private SceneObject CopyTree(Dictionary<object, object> copies, Predicate<Component>? keeps)
    {
        var copy = new SceneObject(Host, Name)
        {
            active = active,
            ownSize = ownSize,
            Position = Position,
            Anchor = Anchor,
            Pivot = Pivot,
            Fill = Fill,
            Scale = Scale,
            Rotation = Rotation,
        };
        copies.Add(this, copy);
        foreach (var component in components)
        {
            if (keeps?.Invoke(component) == false)
                continue;
            var twin = (Component)Activator.CreateInstance(component.GetType())!;
            copy.Join(twin);
            copies.Add(component, twin);
        }
        foreach (var child in children)
            child.CopyTree(copies, keeps).AttachTo(copy);
        return copy;
    }

    private static void CopyProperties(object from, object to, Dictionary<object, object> copies)
    {
        foreach (var property in from.GetType().GetProperties())
        {
            if (property is not { GetMethod.IsPublic: true, SetMethod.IsPublic: true } || property.GetIndexParameters().Length > 0)
                continue;
            object? value = Own(property.GetValue(from), copies);
            if (!Equals(value, property.GetValue(to))) // or a label's number, which is 0 for words, would take the place of its text
                property.SetValue(to, value);
        }
    }

    private static object? Own(object? value, Dictionary<object, object> copies)
    {
        if (value is not Array array)
            return value != null && copies.TryGetValue(value, out object? own) ? own : value;
        var copy = (Array)array.Clone();
        if (copy.Rank == 1)
            for (int i = 0; i < copy.Length; i++)
                copy.SetValue(Own(copy.GetValue(i), copies), i);
        return copy;
    }
}
