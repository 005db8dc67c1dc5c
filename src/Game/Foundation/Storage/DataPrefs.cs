using System.Runtime.CompilerServices;

namespace Lumaret.Foundation;

/// <summary>
/// A group of saved values. Each has an entry of its own in the store, named by the group's key and its own; the group's key
/// alone names the list of what has been saved. Nothing here writes the store to the disk.
/// </summary>
public abstract class DataPrefs
{
    private readonly KeyValueStore store = Host.Current.Store;
    private readonly Dictionary<string, object?> kept = [];
    private string listedFor = "";
    private List<string> keyList = [];

    /// <summary>Names the group. It is asked at each access, so that a group can turn to other entries.</summary>
    public abstract string GetModuleKey();

    private List<string> KeyList
    {
        get
        {
            string group = GetModuleKey();
            if (listedFor != group)
                (listedFor, keyList) = (group, StoredJson.Read<List<string>>(store, group, []));
            return keyList;
        }
    }

    /// <summary>Saves a value as it is when the frame ends.</summary>
    public void SaveData<T>(string key, T value)
    {
        if (!KeyList.Contains(key))
        {
            KeyList.Add(key);
            SaveKeyList();
        }
        store.Set(ConvertKey(key), () => RecordJson.Write(value));
        kept.Remove(key);
    }

    /// <summary>
    /// The saved value. One that is missing, empty, null or unreadable reads as the default, which is not written back. A
    /// record loses only those members that cannot be read.
    /// </summary>
    public T GetData<T>(string key, T defaultValue) => GetData(key, defaultValue, out _);

    /// <param name="isWhole">False when something of a saved value cannot be read.</param>
    public T GetData<T>(string key, T defaultValue, out bool isWhole) => StoredJson.Read(store, ConvertKey(key), defaultValue, out isWhole);

    public bool HasKey(string key) => store.Has(ConvertKey(key));

    /// <summary>Forgets one value that this group has saved.</summary>
    public void ClearData(string key)
    {
        if (KeyList.Contains(key))
            ClearData([key]);
    }

    /// <summary>Forgets the values of some keys; without any key, all that this group has saved.</summary>
    public void ClearData(IReadOnlyCollection<string> keys)
    {
        foreach (string key in keys.Count > 0 ? keys : [.. KeyList])
            if (KeyList.Remove(key))
            {
                store.Delete(ConvertKey(key));
                kept.Remove(key);
            }
        SaveKeyList();
    }

    /// <summary>The getter of a saved property, which reads the store once: <c>get => Kept(0); set => Keep(value);</c></summary>
    protected T Kept<T>(T defaultValue, [CallerMemberName] string key = "")
    {
        if (!kept.TryGetValue(key, out object? value))
            kept[key] = value = GetData(key, defaultValue);
        return (T)value!; // null only where the default may be null
    }

    protected void Keep<T>(T value, [CallerMemberName] string key = "")
    {
        SaveData(key, value);
        kept[key] = value;
    }

    private string ConvertKey(string key) => $"{GetModuleKey()}_{key}";

    private void SaveKeyList() => store.Set(GetModuleKey(), RecordJson.Write(KeyList));
}
