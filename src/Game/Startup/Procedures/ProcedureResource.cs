using Lumaret.Journey.Presentation;

namespace Lumaret.Startup;

/// <summary>Prepares style, sound and islands, whose settings the tables and files have brought.</summary>
public sealed class ProcedureResource : Procedure
{
    protected override void OnEnter()
    {
        StyleManager.Instance.Init();
        PlatformBridge.isBGMMuted(!EventDataManger.Instance.getBgMusicState());
        ThemeIslandManager.Instance.OnResourceLoaded();
        ChangeState<ProcedureEnterGame>();
    }
}
