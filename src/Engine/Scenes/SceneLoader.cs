using Lumaret.Engine.Templates;

namespace Lumaret.Engine.Scenes;

/// <summary>
/// The scenes beside each other under the root, by name. A scene is a template in the folder "scenes". What hangs from
/// the root itself outlives them all.
/// </summary>
public sealed class SceneLoader(Host host)
{
    private readonly List<SceneObject> loaded = [];

    public IEnumerable<string> Loaded => loaded.Select(s => s.Name);

    /// <summary>The scene that was loaded last, of those that are there.</summary>
    public string? ActiveName => loaded.Count > 0 ? loaded[^1].Name : null;

    public SceneObject? Find(string name) => loaded.Find(s => s.Name == name);

    /// <summary>Makes the scene in the next frame.</summary>
    /// <param name="completed">Called when all of it has been created and enabled.</param>
    public void Load(string name, Action? completed = null)
    {
        var template = host.Assets.Get<Template>($"scenes/{name}");
        host.Answers.Add(() =>
        {
            if (Find(name) == null)
            {
                var scene = template.Place(host.Root);
                scene.Name = name;
                scene.Reorder(loaded.Count); // beneath what outlives the scenes
                loaded.Add(scene);
            }
            completed?.Invoke();
        });
    }

    /// <summary>Destroys the scene in the next frame, before any scene is made that is asked for later.</summary>
    public void Unload(string name, Action? completed = null) => host.Answers.Add(() =>
    {
        if (Find(name) is { } scene)
        {
            loaded.Remove(scene);
            scene.Destroy();
        }
        completed?.Invoke();
    });
}
