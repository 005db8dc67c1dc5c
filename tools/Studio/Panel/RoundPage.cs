using Lumaret.Core;
using Lumaret.Features;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Studio;

/// <summary>Changes the round: its board, its tray, the weapons that deal, its end.</summary>
public sealed class RoundPage : ToolPage
{
    private const int WeaponsOfATier = 3;
    private const int Never = 99; // no streak is that long

    private readonly PanelGame game;
    private readonly AutoPutBlock bot, solver;
    private readonly ToolNumber[] shapes, weapons, weights, streaks;
    private readonly ToolNumber tier, complexity, stars, dragLag;

    public RoundPage(PanelGame game)
    {
        this.game = game;
        bot = new AutoPutBlock(game.Host, new GreedyPlanner(keepsToClears: false));
        solver = new AutoPutBlock(game.Host, new KeepingPlanner(new OrderPlanner()));
        shapes = [.. Enumerable.Range(1, GameConfig.DepthCount).Select(static slot => new ToolNumber($"Shape{slot}", 0, Shapes.Count, 0))];
        stars = new ToolNumber("Stars", 0, 99, 0);
        tier = new ToolNumber("Tier", 1, game.Wishes.Tiers.Count, 1, _ => ShowTier());
        complexity = new ToolNumber("Above", 0, 1000, 0, chosen => Tier.Complexity = chosen);
        weapons = [.. Enumerable.Range(0, WeaponsOfATier).Select(i => new ToolNumber($"Weapon{i + 1}", WeaponTesting.AllWeapons, 0, chosen => Tier.Weapons[i] = chosen))];
        weights = [.. Enumerable.Range(0, WeaponsOfATier).Select(i => new ToolNumber($"Weight{i + 1}", 0, 100, 0, chosen => Tier.Weights[i] = chosen))];
        var usual = Look.Of(NVDataManager.Instance.GetColorUIStyleId()).LevelStreaks ?? ColorEffectSetting.Instance.StreakCondition;
        streaks = [.. Enumerable.Range(0, (int)GameUILevel.EndSign)
            .Select(level => level < usual.Count ? usual[level] : Never)
            .Select((streak, level) => new ToolNumber($"Level{level + 1}", -1, Never, streak, _ => SetStreaks()))];
        dragLag = new ToolNumber("DragLag", 0, 9, 0, SetDragLag);
        Tools =
        [
            new ToolButton("EditBoard", EditBoard, () => IsEditing),
            new ToolButton("Bot", () => Play(bot, solver), () => bot.IsPlaying), new ToolButton("Solver", () => Play(solver, bot), () => solver.IsPlaying),
            .. shapes, new ToolButton(Deal), stars, new ToolButton(EndRound),
            tier, complexity, new ToolButton(ClearTier),
            .. weapons, .. weights, .. streaks, dragLag,
        ];
    }

    public override IReadOnlyList<Tool> Tools { get; }

    /// <summary>Whether a click on the board flips a cell.</summary>
    public bool IsEditing { get; private set; }

    public override string Info => game switch
    {
        { Classic: { } round } => $"""
            Complexity {round.GetComplexity():0}, score {round.ScoreData.CurScore} of {round.DramaData.DramaScore}
            Script {round.DramaData.DramaId}, chapter {round.DramaData.ChapterId}
            Weapon {round.DramaData.WeaponId}{(round.DramaData.WeaponSuccess ? "" : ", which found nothing")}
            """,
        { Data: { } level } => $"Complexity {Roughness.ComplexityOf(level.BasicData.Mask):0}",
        _ => "No round is being played.",
    };

    private GamingWeapon Tier => game.Wishes.Tiers[tier.Value - 1];

    public void EditBoard()
    {
        IsEditing = !IsEditing;
        if (!IsEditing)
            game.Judge();
    }

    /// <summary>Deals the chosen shapes, or what the game chooses when there are none.</summary>
    public void Deal()
    {
        game.Wishes.Shapes = shapes.Any(static shape => shape.Value > 0) ? [.. shapes.Select(static shape => shape.Value)] : [];
        game.Deal();
    }

    /// <summary>Ends it with so many more stars.</summary>
    public void EndRound()
    {
        if (game.Classic != null)
            HammerCoinManager.Instance.AddClassicCollectCount(stars.Value);
        game.End();
    }

    /// <summary>Leaves the boards of this tier to the others, or to the game.</summary>
    public void ClearTier()
    {
        Array.Clear(Tier.Weights);
        ShowTier();
    }

    /// <summary>Lets one play in the place of the other, or stops it.</summary>
    private static void Play(AutoPutBlock player, AutoPutBlock other)
    {
        other.AutoPlay(false);
        player.AutoPlay(!player.IsPlaying);
    }

    private void ShowTier()
    {
        complexity.Show(Tier.Complexity);
        for (int i = 0; i < WeaponsOfATier; i++)
        {
            weapons[i].Show(Tier.Weapons[i]);
            weights[i].Show(Tier.Weights[i]);
        }
    }

    /// <summary>At which streaks the screen heats up.</summary>
    private void SetStreaks()
    {
        GameUILevelManager.Instance.LevelStreaks = [.. streaks.Select(static streak => streak.Value)];
        if (game.Classic is { } round)
            GameUILevelManager.Instance.RefreshGameUILevel(round.GetStreakNum());
    }

    /// <summary>How late the held group follows the pointer, in tenths. It holds from the next round on.</summary>
    private void SetDragLag(int tenths) =>
        game.Host.Single<RemoteConfiguration>().Set(NavrelTopic.ColorUIStyle, "colorui_basic_handling",
            $$"""{"drag_lerp_factor": {{(tenths == 0 ? 0 : 1 - tenths / 10f)}}}""");
}
