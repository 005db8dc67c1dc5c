namespace Lumaret.Startup;

/// <summary>Starts the whole game in a host.</summary>
public static class GameStart
{
    public static void Start(Host host)
    {
        host.Root.AddChild("life").Add<MonoLifeCycle>();
        _ = NativeCall.Instance;
        host.Scenes.Load(nameof(Scenes.LoadingScene));
        // Some of them make what later ones use, so their order counts.
        host.Procedures.Start<ProcedureLauncher>(
            new ProcedureLauncher(), new ProcedureSDK(), new ProcedureInitResources(), new ProcedureDataInit(), new ProcedureConfig(), new ProcedureNavrel(), new ProcedureResource(),
            new ProcedureEnterGame(), new ProcedureHomePage(), new ProcedureChangeGameMode(), new ProcedureGameMain(), new ProcedureGuidanceGame(), new ProcedureRazazorArov());
    }
}
