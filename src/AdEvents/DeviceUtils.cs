namespace Lumaret.AdEvents;

/// <summary>The game, the machine, and where the player came from. What nobody knows is empty.</summary>
public sealed record DeviceValues
{
    public string AppBundle { get; init; } = "";

    public string AppVersionName { get; init; } = "";

    public int AppVersionCode { get; init; }

    public string DeviceType { get; init; } = "";

    public string Language { get; init; } = "";

    public string OsVersion { get; init; } = "";

    public string Country { get; init; } = "";

    public string CountrySource { get; init; } = "";

    public string Platform { get; init; } = "";

    public string AppsflyerId { get; init; } = "";

    public string AppInstanceId { get; init; } = "";

    public string Channel { get; init; } = "";

    public string Media { get; init; } = "";

    public string Campaign { get; init; } = "";

    public string Adset { get; init; } = "";

    public string Creative { get; init; } = "";

    /// <summary>In ms since 1970.</summary>
    public long ActivatingTime { get; init; }

    public string Account { get; init; } = "";
}

/// <summary>Who plays and on what. The ids come when somebody has found them out, on any thread.</summary>
public sealed class DeviceUtils
{
    private readonly ThreadSwitcher worker;
    private readonly List<Action> waiting = [];
    private bool hasCuid, hasGaid;

    internal DeviceUtils(DeviceValues values, ThreadSwitcher worker) => (Values, this.worker) = (values, worker);

    /// <summary>Replaced when more is known.</summary>
    public DeviceValues Values { get; set; }

    internal string Cuid { get; private set; } = "";

    internal string CuidType { get; private set; } = "";

    internal string Gaid { get; private set; } = "";

    /// <summary>Whether both ids have been answered for, even if there are none.</summary>
    internal bool HasPreparedFields => hasCuid && hasGaid;

    /// <param name="type">What kind of id it is.</param>
    public void SetCuid(string id, string type) => worker.RunOnSerialThread(() =>
    {
        (Cuid, CuidType, hasCuid) = (id, type, true);
        FinishPreparedFields();
    });

    /// <summary>The id for ads. A player who wants none has one of zeros.</summary>
    public void SetGaid(string id) => worker.RunOnSerialThread(() =>
    {
        (Gaid, hasGaid) = (id.All(static c => c is '0' or '-') ? "" : id, true);
        FinishPreparedFields();
    });

    /// <summary>Acts once both ids have been answered for, in order. Called on the worker.</summary>
    internal void WhenPrepared(Action action)
    {
        waiting.Add(action);
        FinishPreparedFields();
    }

    private void FinishPreparedFields()
    {
        if (!HasPreparedFields)
            return;
        waiting.ForEach(static action => action());
        waiting.Clear();
    }
}
