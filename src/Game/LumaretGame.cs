using Lumaret.Core;
using Lumaret.Engine.Templates;
using Lumaret.Journey.Presentation;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;
using Lumaret.Startup;

namespace Lumaret;

/// <summary>The game as every host starts it: a player's window, tests, and the tools that look at it and measure it.</summary>
public static class LumaretGame
{
    public static HostSetup Setup { get; } = new() { Components = [typeof(LumaretGame).Assembly], Icon = "icon" };

    /// <summary>Whether the player has groups to choose from.</summary>
    public static bool HasTray => Host.Current.Root.AllBelow<BottomUIController>().Any(static tray => tray.GetBlockGroups().Any(static group => group != null));

    /// <param name="visit">For tools: where to go in place of the player's game.</param>
    /// <param name="trays">For tools: who deals in place of the game.</param>
    /// <exception cref="FileNotFoundException">The installation lacks what no round can end without.</exception>
    public static void Start(Host host, Procedure? visit = null, TrayChoice? trays = null)
    {
        string forms = AssetUtility.GetDataTableAsset("UIForm");
        if (!host.Resources.Has(forms))
            throw new FileNotFoundException($"The game is not complete. Please install it again: {forms} is missing.");
        host.Single<RemoteConfiguration>().ReadFile(Path.Combine(host.DataFolder, "remote.json"));
        host.Scenes.Load(nameof(Scenes.LoadingScene));
        host.OnceSeen(() => Prepare(host, visit, trays));
    }

    private static void Prepare(Host host, Procedure? visit, TrayChoice? trays)
    {
        var life = host.Root.AddChild("life");
        life.Add<ExceptionMonitor>();
        life.Add<MonoLifeCycle>();
        _ = NativeCall.Instance;
        // They prepare themselves in the order in which a start leads through them. Each makes what it needs and nobody has made yet,
        // so only one thing depends on it: ProcedureSDK or ProcedureDataInit reads what is kept of this installation before
        // ProcedureGameMain needs it. Should that fail there, no classic round could begin.
        Procedure[] own =
        [
            new ProcedureLauncher(), new ProcedureSDK(), new ProcedureInitResources(), new ProcedureDataInit(),
            new ProcedureConfig(), new ProcedureNavrel(), new ProcedureResource(), new ProcedureEnterGame(visit),
            new ProcedureHomePage(), new ProcedureChangeGameMode(),
            new ProcedureGameMain(trays), new ProcedureGuidanceGame(), new ProcedureRazazorArov(trays),
        ];
        host.Procedures.Start<ProcedureLauncher>(visit == null ? own : [.. own, visit]);
        _ = host.Assets.Get<Template>(ProcedureEnterGame.GoesHome ? HomeLayer.Page : $"scenes/{StyleManager.Instance.ClassicLook.Scene}"); // its pictures are drawn meanwhile
    }
}
