namespace Lumaret.Platform;

/// <summary>
/// A setting from outside, declared once, where it is used. It is read when first asked for, and again after each round.
/// <code>private static readonly Setting&lt;Feel&gt; DragFeel = new(new(NavrelTopic.ColorUIStyle, "colorui_basic_handling", "{}"), RecordJson.ReadSome&lt;Feel&gt;);</code>
/// </summary>
/// <param name="source">Its name, and the text that holds where nothing is set.</param>
/// <param name="parse">Makes the value from a text. It throws where the text is not sound: then the last value stays, at first that of the built-in text.</param>
public sealed class Setting<T>(Parameter source, Func<string, T> parse) where T : class
{
    /// <summary>
    /// For what must not change from round to round: read again only when the player has come into other variations of the experiments.
    /// </summary>
    public bool StaysWithVariations { get; init; }

    public T Value => Host.Current.Single<Known>().Get(this);

    /// <summary>What a running game has read.</summary>
    private sealed class Known
    {
        private readonly Dictionary<Setting<T>, RemoteSettings<T>> values = [];

        public T Get(Setting<T> setting) => (values.TryGetValue(setting, out var known) ? known : values[setting] = setting.ReadFirst()).Value;
    }

    private RemoteSettings<T> ReadFirst()
    {
        var settings = new RemoteSettings<T>(source.Variation, parse, source.Default);
        Read();
        var refresh = Host.Current.Single<SettingRefresh>();
        if (StaysWithVariations)
            refresh.WithVariations(Read);
        else
            refresh.AfterEachRound(Read);
        return settings;

        void Read() => settings.Refresh(source.Text);
    }
}
