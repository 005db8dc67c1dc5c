/*
 * Starts loading every listed table on entry and holds the start-up here until each has either
 * loaded or failed. The set of asset names still waiting links the two event handlers to OnUpdate,
 * which moves on to ProcedureNavrel once it is empty.
 */
using Lumaret.Platform;

namespace Lumaret.Startup;

/// <summary>Reads the tables. One that cannot be read is told in the log, and the game goes on without its rows.</summary>
public sealed class ProcedureConfig : Procedure
{
    private static readonly string[] DataTableNames = ["UIForm", "BlockTypeSetting", "JourneyLevel", "Journey", "JourneyMapSouvenir"];

    private readonly HashSet<string> waiting = [];

    protected override void OnEnter()
    {
        GameEntry.Event.Subscribe<DataTableLoadedEvent>(OnLoaded);
        GameEntry.Event.Subscribe<DataTableFailedEvent>(OnFailed);
        foreach (string name in DataTableNames)
        {
            string assetName = AssetUtility.GetDataTableAsset(name);
            // Noted before the load is asked for, so that an answer arriving at once still finds
            // its name to remove.
            waiting.Add(assetName);
            GameEntry.DataTable.LoadDataTable(name, assetName, userData: this);
        }
    }

    protected override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        if (waiting.Count == 0)
            ChangeState<ProcedureNavrel>();
    }

    protected override void OnLeave(bool isShutdown)
    {
        GameEntry.Event.Unsubscribe<DataTableLoadedEvent>(OnLoaded);
        GameEntry.Event.Unsubscribe<DataTableFailedEvent>(OnFailed);
    }

    private void OnLoaded(object? sender, DataTableLoadedEvent e) => WaitNoMore(e.UserData, e.AssetName);

    private void OnFailed(object? sender, DataTableFailedEvent e) => WaitNoMore(e.UserData, e.AssetName);

    private void WaitNoMore(object? asker, string assetName)
    {
        // These events also reach this handler for tables that others load; the user data given
        // with the request tells ours apart.
        if (asker == this)
            waiting.Remove(assetName);
    }
}
