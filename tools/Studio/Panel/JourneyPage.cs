/*
 * Offers the tools for a round of the journey and describes its state as text. The buttons act
 * through the shared PanelGame: they change its wishes or the level's data first, and then have it
 * deal or judge, so that the game itself draws the consequences. Only GoToLevel goes another way,
 * through LevelVisit, and works when no level is being played.
 */
using Lumaret.Journey;

namespace Lumaret.Studio;

/// <summary>Changes the level that is being played, and leads to others.</summary>
public sealed class JourneyPage : ToolPage
{
    private readonly PanelGame game;
    private readonly ToolNumber level = new("Level", 1, 120, 1), weapon = new("Weapon", WeaponTesting.AllWeapons, 0);

    public JourneyPage(PanelGame game)
    {
        this.game = game;
        // The panel lays these out in rows of three in this order, so each row here is one there.
        Tools =
        [
            level, new ToolButton(GoToLevel), new ToolButton(Win),
            weapon, new ToolButton(DealByWeapon), new ToolButton(Lose),
            new ToolNumber("Target", -99, 9, 0, chosen => game.Wishes.FuuuTarget = chosen), new ToolButton(ForgetTarget),
        ];
    }

    public override IReadOnlyList<Tool> Tools { get; }

    public override string Info
    {
        get
        {
            if (game.Journey is not { JLevelData: var current, JStrategyData: var strategy } level)
                return "No level is being played.";
            var config = current.CurLevelConfig;
            // Filled from the running level only to let it work out CurRange, the percentage shown
            // below.
            var seen = new JourneyConditionData
            {
                Board = level.BasicData.GetHPBoardArr(),
                Progress = current.GetCurLevelProcessCount(),
                Goal = current.GetTargetLevelProcessCount(),
                LevelId = current.CurLevel,
                History = strategy,
            };
            // CurLevel counts from 0 and players count from 1, hence the 1 that is added.
            return $"""
                Level {current.CurLevel + 1}: {config?.LevelType} {config?.LevelGoal}
                Reached {seen.Progress} of {seen.Goal}; {seen.CurRange} % for the offers
                Gems: frequency {string.Join(',', config?.TovrinFrequency ?? [])}, rate {string.Join(',', config?.TovrinRate ?? [])}, limit {string.Join(',', config?.TovrinLimit ?? [])}
                Trays {strategy.JourneyCreateBlockGroupStep}, weapon {strategy.CurWeaponId}
                Target {strategy.JourneyFuuuTarget}, at first {strategy.JourneyOriginalFuuuTarget}
                Plan {strategy.CurrScriptName}
                Module {game.LevelTrays?.LastOffer?.Module}
                """;
        }
    }

    public void GoToLevel() => LevelVisit.Begin(level.Value);

    public void Win()
    {
        if (game.Journey is not { JLevelData: var current })
            return;
        // Both the score and all the collected items are set to what is needed, so the level
        // counts as reached whichever of them it asks for.
        current.Score = current.CurNeedScore;
        foreach (var goal in current.CurCollectSetting)
            goal.ItemCollectedCount = goal.ItemNeedCount;
        game.Judge();
    }

    public void Lose()
    {
        // End acts on the round of any mode. Without this check the button would end a classic
        // round too.
        if (game.Journey != null)
            game.End();
    }

    public void DealByWeapon()
    {
        // The wish must be set before the deal, which asks the trays that heed it. It is stored
        // even when there is no round to deal to.
        game.Wishes.Weapon = weapon.Value;
        game.Deal();
    }

    /// <summary>Lets the level's plan settle it again.</summary>
    public void ForgetTarget() => game.Wishes.FuuuTarget = null;
}
