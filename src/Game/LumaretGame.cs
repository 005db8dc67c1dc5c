using Lumaret.Engine.Templates;
using Lumaret.Platform;
using Lumaret.Startup;

namespace Lumaret;

/// <summary>The game as every host starts it: a player's window, tests, and the tools that look at it and measure it.</summary>
public static class LumaretGame
{
    public static HostSetup Setup { get; } = new() { Components = [typeof(LumaretGame).Assembly], Icon = "icon" };

    /// <exception cref="FileNotFoundException">The installation lacks what no round can end without.</exception>
    public static void Start(Host host)
    {
        string forms = AssetUtility.GetDataTableAsset("UIForm");
        if (!host.Resources.Has(forms))
            throw new FileNotFoundException($"The game is not complete. Please install it again: {forms} is missing.");
        host.Single<RemoteConfiguration>().ReadFile(Path.Combine(host.DataFolder, "remote.json"));
        host.Scenes.Load(nameof(Scenes.LoadingScene));
        host.OnceSeen(() => Prepare(host));
    }

    private static void Prepare(Host host)
    {
        var life = host.Root.AddChild("life");
        life.Add<ExceptionMonitor>();
        life.Add<MonoLifeCycle>();
        _ = NativeCall.Instance;
        _ = host.Assets.Get<Template>($"scenes/{Scenes.Color2Scene}"); // its pictures are drawn meanwhile
        // Some of them make what later ones use, so their order counts.
        host.Procedures.Start<ProcedureLauncher>(
            new ProcedureLauncher(), new ProcedureSDK(), new ProcedureInitResources(), new ProcedureDataInit(), new ProcedureConfig(), new ProcedureNavrel(), new ProcedureResource(),
            new ProcedureEnterGame(), new ProcedureHomePage(), new ProcedureChangeGameMode(), new ProcedureGameMain(), new ProcedureGuidanceGame(), new ProcedureRazazorArov());
    }
}
