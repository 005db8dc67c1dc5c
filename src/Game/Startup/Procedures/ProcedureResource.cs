using Lumaret.Journey;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Startup;

/// <summary>Prepares style, sound and islands, whose settings the tables and files have brought.</summary>
public sealed class ProcedureResource : Procedure
{
    protected override void OnEnter()
    {
        StyleManager.Instance.Init();
        AudioManager.Instance.Init();
        ThemeIslandManager.Instance.OnResourceLoaded();
        ChangeState<ProcedureEnterGame>();
    }
}
