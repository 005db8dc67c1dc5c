using Lumaret.Engine.Templates;

namespace Lumaret.Engine.Framework;

/// <summary>
/// Assets by the keys that the game's code and tables use, such as "Assets/GameBuild/Entities/block.prefab". A key is
/// compared letter by letter on every system.
/// </summary>
public sealed class Resources(Host host)
{
    // The first that fits counts.
    private static readonly (string Key, string File)[] Folders =
    [
        ("Assets/GameBuild/Entities/", "entities/"),
        ("Assets/GameMain/UI/UIForms/", "forms/"),
        ("Assets/GameBuild/Prefab/", ""),
        ("Assets/GameMain/DataTables/", "tables/"),
        ("Assets/GameMain/Configs/", "config/"),
        ("Assets/", ""),
    ];

    /// <summary>Whether there is a file for the key.</summary>
    public bool Has(string key) => host.Assets.HasFile(FileOf(key));

    /// <summary>Reads a <see cref="Template"/>, a text or bytes now.</summary>
    /// <exception cref="FileNotFoundException">There is no such asset.</exception>
    public T Get<T>(string key) where T : class
    {
        string file = FileOf(key);
        object asset = typeof(T) == typeof(Template) ? host.Assets.Get<Template>(TemplateNameOf(file))
            : typeof(T) == typeof(string) ? host.Assets.Newest.Text(file)
            : typeof(T) == typeof(byte[]) ? host.Assets.Newest.Bytes(file)
            : throw new NotSupportedException($"{key} is asked for as a {typeof(T).Name}.");
        return (T)asset;
    }

    /// <summary>Reads an asset and hands it over in a later frame.</summary>
    /// <param name="failed">Called with the reason, inside this call, when there is no such asset.</param>
    /// <param name="priority">Of those asked for in one frame, the highest are handed over first.</param>
    public void Load<T>(string key, Action<T> loaded, Action<string>? failed = null, int priority = 0) where T : class
    {
        if (Has(key))
            host.Answers.Add(() => loaded(Get<T>(key)), priority);
        else
            failed?.Invoke($"There is no asset {key}.");
    }

    /// <summary>The name of our file for a key, from the asset folder on.</summary>
    public string FileOf(string key)
    {
        var (folder, place) = Array.Find(Folders, f => key.StartsWith(f.Key, StringComparison.Ordinal));
        string file = folder == null ? key : place + key[folder.Length..];
        return Path.GetExtension(file) switch
        {
            ".prefab" => Path.ChangeExtension("templates/" + file, ".xml"),
            ".bytes" when !host.Assets.HasFile(file) => Path.ChangeExtension(file, ".txt"), // designers write text
            _ => file,
        };
    }

    private static string TemplateNameOf(string file) => file["templates/".Length..^".xml".Length];
}
