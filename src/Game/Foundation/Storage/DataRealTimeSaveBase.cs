using System.Runtime.CompilerServices;

namespace Lumaret.Foundation;

/// <summary>Saved values whose properties keep nothing themselves: <c>get => GetProperty(false); set => SaveProperty(value);</c></summary>
public abstract class DataRealTimeSaveBase : DataPrefs
{
    protected T GetProperty<T>(T defaultValue, [CallerMemberName] string key = "") => GetData(key, defaultValue);

    protected void SaveProperty<T>(T value, [CallerMemberName] string key = "") => SaveData(key, value);
}
