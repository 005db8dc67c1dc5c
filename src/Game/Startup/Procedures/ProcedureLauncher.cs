using Lumaret.Platform;

namespace Lumaret.Startup;

/// <summary>The first procedure. It prepares what every later one uses.</summary>
public sealed class ProcedureLauncher : Procedure
{
    // The groups that forms open in, as their table names them, from below.
    private static readonly string[] FormGroups = ["Page", "Popup", "Tip"];

    protected override void OnInit()
    {
        foreach (var (depth, name) in FormGroups.Index())
            GameEntry.UI.AddGroup(name, depth + 1);
    }

    protected override void OnEnter() => ChangeState<ProcedureSDK>();
}
