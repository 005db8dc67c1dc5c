namespace Lumaret.Platform;

/// <summary>Sounds that are loaded by file name and played by number.</summary>
internal sealed class ShortSounds
{
    private readonly List<string> names = [];

    public int Load(string soundName)
    {
        string name = Path.ChangeExtension(soundName, null);
        int id = names.IndexOf(name);
        if (id >= 0)
            return id;
        names.Add(name);
        return names.Count - 1;
    }

    public void Play(int id, float volume)
    {
        if (id >= 0 && id < names.Count)
            Host.Current.Audio.Play(names[id], volume);
    }
}
