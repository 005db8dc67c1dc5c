using Lumaret.Engine.Scenes;
using Lumaret.Engine.Templates;

namespace Lumaret.Engine.Framework;

/// <summary>Forms that lie above each other; the last is on top.</summary>
internal sealed class FormGroup(SceneObject place, int depth)
{
    public SceneObject Place { get; } = place;

    public int Depth { get; } = depth;

    public List<Form> Open { get; } = [];
}

/// <summary>Opens forms by the key of their template.</summary>
public sealed class Forms(Host host)
{
    private readonly record struct Opening(int SerialId, string AssetName, FormGroup Group, bool PausesCovered, object? UserData);

    private readonly Dictionary<string, FormGroup> groups = [];
    private readonly List<Opening> loading = [];
    private readonly List<Form> open = [], closed = [], updating = [];
    private int lastSerialId;

    /// <summary>The forms of a group with a greater depth lie above.</summary>
    public void AddGroup(string name, int depth)
    {
        var place = host.Root.AddChild(name);
        place.Fill = Fill.Parent;
        groups.Add(name, new FormGroup(place, depth));
    }

    /// <summary>Opens a form, which counts as loading until the next frame.</summary>
    /// <param name="priority">Of those opened in one frame, the highest come first.</param>
    /// <returns>The number of this opening, or null when there is no such form or group.</returns>
    public int? Open(string assetName, string groupName, int priority = 0, bool pausesCovered = false, object? userData = null)
    {
        if (!host.Resources.Has(assetName) || !groups.TryGetValue(groupName, out var group))
        {
            host.Warn($"There is no form {assetName}, or no group \"{groupName}\" for it.");
            return null;
        }
        if (!host.Try(static c => c.Resources.Get<Template>(c.assetName), (host.Resources, assetName)))
            return null; // it counts as missing, or who opens it would wait for ever
        var opening = new Opening(++lastSerialId, assetName, group, pausesCovered, userData);
        loading.Add(opening);
        host.Answers.Add(() =>
        {
            if (loading.Remove(opening)) // else it was closed meanwhile
                Show(opening);
        }, priority);
        return opening.SerialId;
    }

    public bool IsLoading(string assetName) => loading.Exists(o => o.AssetName == assetName);

    /// <summary>The open form of that key, in any group when none is named.</summary>
    public Form? Get(string assetName, string? groupName = null) =>
        open.Find(f => f.AssetName == assetName && (string.IsNullOrEmpty(groupName) || f.Group == groups.GetValueOrDefault(groupName)));

    /// <summary>Brings an open form to the front of its group.</summary>
    public void Refocus(Form form, object? userData = null)
    {
        if (!open.Contains(form))
            return;
        form.Group.Open.Remove(form);
        form.Group.Open.Add(form);
        form.Object.BringToFront();
        Arrange(form.Group);
        host.Try(static c => c.form.OnRefocus(c.userData), (form, userData));
    }

    /// <summary>Closes a form at once. Does nothing when it is not open.</summary>
    public void Close(Form form) => Close(form, isShutdown: false);

    /// <summary>Closes all forms, also those that are still loading.</summary>
    public void CloseAll()
    {
        loading.Clear();
        while (open.Count > 0)
            Close(open[^1]);
    }

    internal void Update()
    {
        updating.AddRange(open); // they may open and close each other
        foreach (var form in updating)
            if (form is { SerialId: > 0, IsPaused: false })
                host.Try(static f => f.OnUpdate(f.Time.Delta, f.Time.RealDelta), form);
        updating.Clear();
    }

    internal void Shutdown()
    {
        loading.Clear();
        while (open.Count > 0)
            Close(open[^1], isShutdown: true);
    }

    private void Show(Opening opening)
    {
        var form = closed.Find(f => f.AssetName == opening.AssetName && f.Group == opening.Group && !f.IsDestroyed);
        bool isNew = form == null;
        form ??= host.Resources.Get<Template>(opening.AssetName).Place(opening.Group.Place).Get<Form>();
        closed.Remove(form);
        (form.AssetName, form.SerialId, form.Group, form.PausesCovered) = (opening.AssetName, opening.SerialId, opening.Group, opening.PausesCovered);
        (form.Place, form.IsPaused, form.IsCovered) = (0, false, false);
        open.Add(form);
        form.Group.Open.Add(form);
        form.Object.BringToFront();
        form.Object.Active = true;
        bool isSound = !isNew || host.Try(static c => c.form.OnInit(c.UserData), (form, opening.UserData));
        isSound &= host.Try(static c => c.form.OnOpen(c.UserData), (form, opening.UserData));
        Arrange(form.Group);
        if (!isSound)
            Close(form); // half of it would lie over the game, and whoever waits for its end would do so for ever
    }

    private void Close(Form form, bool isShutdown)
    {
        if (!open.Remove(form))
            return;
        form.Group.Open.Remove(form);
        form.SerialId = 0;
        host.Try(static c => c.form.OnClose(c.isShutdown), (form, isShutdown));
        form.Object.Active = false;
        if (!form.IsDestroyed)
            closed.Add(form);
        host.Try(static f => f.OnRecycle(), form);
        Arrange(form.Group);
    }

    /// <summary>Tells the forms of a group where they lie and what the ones above them do to them.</summary>
    private void Arrange(FormGroup group)
    {
        bool isPaused = false, isCovered = false;
        foreach (var (index, form) in group.Open.Index().Reverse().ToArray())
        {
            if (form.SerialId == 0)
                continue; // closed by a hook of one above it
            if (form.Place != index + 1)
            {
                form.Place = index + 1;
                host.Try(static f => f.OnDepthChanged(f.Group.Depth, f.Place), form);
            }
            if (form.IsCovered != isCovered)
            {
                form.IsCovered = isCovered;
                host.Try(static f => (f.IsCovered ? (Action)f.OnCover : f.OnReveal)(), form);
            }
            if (form.IsPaused != isPaused)
            {
                form.IsPaused = isPaused;
                host.Try(static f => (f.IsPaused ? (Action)f.OnPause : f.OnResume)(), form);
            }
            isCovered = true;
            isPaused |= form.PausesCovered;
        }
    }
}
