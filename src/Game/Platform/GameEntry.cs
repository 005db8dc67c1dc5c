namespace Lumaret.Platform;

public enum GameMode
{
    None = 0,

    /// <summary>The classic endless game.</summary>
    Common = 1,
    Journey = 2,

    /// <summary>A tool plays.</summary>
    Editor = 3,
}

/// <summary>The scenes by name.</summary>
public enum Scenes
{
    /// <summary>Holds what outlives all others and is never unloaded.</summary>
    LoadingScene = 0,
    GameScene = 1,
    ColorScene = 3,
    FlareScene = 4,
    Color2Scene = 5,
    JourneyTempScene = 7,
}

/// <summary>The door to the services of the running game. What lies above puts its own services there by an extension.</summary>
public static class GameEntry
{
    private sealed class State
    {
        public GameMode Mode { get; set; }
    }

    public static EventBus Event => Host.Current.Events;

    public static Procedures Procedure => Host.Current.Procedures;

    public static Resources Resource => Host.Current.Resources;

    public static SceneLoader Scene => Host.Current.Scenes;

    public static Forms UI => Host.Current.Forms;

    public static Entities Entity => Host.Current.Entities;

    public static DataTables DataTable => Host.Current.DataTables;

    /// <summary>The mode whose scene was prepared last; none until then and on the home page.</summary>
    public static GameMode GameMode
    {
        get => Host.Current.Single<State>().Mode;
        set => Host.Current.Single<State>().Mode = value;
    }
}
