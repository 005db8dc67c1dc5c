using Lumaret.Network;
using Lumaret.Platform;

namespace Lumaret.Startup;

/// <summary>Waits for the asset bundles on the device. Newer ones may still be on their way when the game begins.</summary>
public sealed class ProcedureInitResources : Procedure
{
    protected override void OnEnter()
    {
        if (GameEntry.AssetBundle.IfLoadBundleComplete(ChangeState<ProcedureDataInit>))
            ChangeState<ProcedureDataInit>();
    }
}
