using Lumaret.Platform;

namespace Lumaret.Startup;

/// <summary>
/// Puts the scene of one mode in the place of all others. Wishes that come meanwhile are remembered: the last one counts,
/// once the present change is done.
/// </summary>
public sealed class ProcedureChangeGameMode : Procedure
{
    private int unloading;
    private bool isLoaded;
    private GameMode wish;

    /// <summary>Begins the change, from whatever procedure runs. A mode without a scene changes nothing.</summary>
    public static void ChangeTo(GameMode mode)
    {
        var procedures = GameEntry.Procedure;
        if (GetSceneName(mode) == null)
        {
            Logging.LogWarning($"The mode {mode} has no scene.");
            return;
        }
        procedures.GetProcedure<ProcedureChangeGameMode>().wish = mode;
        if (procedures.Current is not ProcedureChangeGameMode)
            procedures.ChangeState<ProcedureChangeGameMode>();
    }

    /// <summary>Null for a mode that has none.</summary>
    public static string? GetSceneName(GameMode mode) => mode switch
    {
        GameMode.Common => StyleManager.Instance.ClassicLook.Scene.ToString(),
        GameMode.Journey => nameof(Scenes.JourneyTempScene),
        _ => null,
    };

    protected override void OnInit() => GameEntry.Event.Subscribe<StyleChangeEvent>(static (_, _) =>
    {
        if (GameEntry.GameMode == GameMode.Common)
            ChangeTo(GameMode.Common); // whose scene is another now
    });

    protected override void OnEnter()
    {
        unloading = 0;
        isLoaded = wish == GameEntry.GameMode && GameEntry.Scene.Loaded.Contains(GetSceneName(wish));
        GameEntry.GameMode = wish;
        if (!isLoaded && GetSceneName(wish) is { } scene)
            ChangeScene(scene);
    }

    protected override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        if (!isLoaded || unloading > 0)
            return;
        if (wish != GameEntry.GameMode)
            ChangeState<ProcedureChangeGameMode>();
        else if (wish == GameMode.Journey)
            ChangeState<ProcedureRazazorArov>();
        else
            ChangeState<ProcedureGameMain>();
    }

    private void ChangeScene(string sceneName)
    {
        if (GameEntry.Scene.Loaded.Contains(sceneName))
        {
            isLoaded = true; // left for the home page and still there
            return;
        }
        foreach (string other in GameEntry.Scene.Loaded.Where(static name => name != nameof(Scenes.LoadingScene)).ToArray())
        {
            unloading++;
            GameEntry.Scene.Unload(other, () => unloading--);
        }
        GameEntry.Entity.HideAll();
        GameEntry.UI.CloseAll();
        Host.Timers.CancelAll();
        StyleManager.Instance.Use(wish == GameMode.Common ? StyleManager.Instance.ClassicLook : Look.Live);
        GameEntry.Scene.Load(sceneName, () => isLoaded = true);
    }
}
