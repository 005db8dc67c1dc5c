namespace Lumaret.Platform;

/// <summary>A dress of the classic game. Its scene names all that it is made of; here stands what code has to know.</summary>
/// <param name="Id">By which experiments choose it.</param>
/// <param name="Name">That of its table of effects and of the folder with its blocks.</param>
public sealed record Look(int Id, string Name, Scenes Scene)
{
    /// <summary>What players see, and the only one that levels of the journey have.</summary>
    public static readonly Look Live = new(1002, "Color2", Scenes.Color2Scene);

    public static readonly Look Flare = new(1003, "flare", Scenes.FlareScene)
    {
        BlockSize = 119,
        BlockColorCount = 7,
        BlockDrawing = "flare/block",
        LevelStreaks = [0],
        UseThousandSeparator = false,
        GuideSeconds = 3,
        GameOverForm = UIFormId.FlareGameOverForm,
    };

    public static readonly Look Color = new(1001, "color", Scenes.ColorScene)
    {
        BlockSize = 124,
        BlockColorCount = 7,
        BlockDrawing = "color/block",
        LevelStreaks = null,
        GameOverForm = UIFormId.ColorGameOverFrom,
    };

    public static readonly Look Old = new(1004, "old", Scenes.GameScene)
    {
        BlockSize = 115,
        BlockColorCount = 7,
        BlockDrawing = "old/block",
        LevelStreaks = [0],
        GameOverForm = UIFormId.GameOverForm,
    };

    public static readonly IReadOnlyList<Look> All = [Live, Color, Flare, Old];

    /// <summary>The look of all that appears now.</summary>
    public static Look Current => StyleManager.Instance.CurLook;

    /// <summary>The side of a cell.</summary>
    public int BlockSize { get; init; } = 122;

    /// <summary>The tray's width, which its groups share.</summary>
    public int TrayWidth { get; init; } = 960;

    /// <summary>The groups of the tray have the colours 0 to this, less one.</summary>
    public int BlockColorCount { get; init; } = 5;

    /// <summary>The drawing of a block, which has a set of tones for each colour.</summary>
    public string BlockDrawing { get; init; } = "blocks/block";

    /// <summary>The streaks at which the levels of the screen begin. Null: a setting tells them.</summary>
    public IReadOnlyList<int>? LevelStreaks { get; init; } = [0, 1];

    public bool UseThousandSeparator { get; init; } = true;

    /// <summary>How long the tutorial's hand takes from the tray to the board.</summary>
    public float GuideSeconds { get; init; } = 1.66f;

    /// <summary>The form that opens when the classic game is over.</summary>
    public UIFormId GameOverForm { get; init; } = UIFormId.Color2GameOverForm;

    // Asked for with each block that appears.
    public string BlockResource { get; } = $"{Name}/block";

    public string BlockGroupResource { get; } = $"{Name}/block_group";

    public string CollectBlockResource { get; } = $"{Name}/collectBlock";

    public string GhostResource { get; } = $"{Name}/block_ghost";

    /// <summary>The look that an experiment has chosen. What is none is the usual one.</summary>
    public static Look Of(int id) => All.FirstOrDefault(look => look.Id == id) ?? Live;
}
