using Lumaret.Journey;
using Lumaret.Presentation.Shared;

namespace Lumaret.Startup;

/// <summary>Prepares sound and islands, whose settings the tables and files have brought.</summary>
public sealed class ProcedureResource : Procedure
{
    protected override void OnEnter()
    {
        Host.Try(static () => AudioManager.Instance.Init(), static () => ThemeIslandManager.Instance.OnResourceLoaded());
        ChangeState<ProcedureEnterGame>();
    }
}
