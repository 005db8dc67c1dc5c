/*
 * Builds a PlayedRound for each round from the calls that the game makes as it goes on. The fields
 * carry what one call learns to a later one: when dealing began, which shape was put and how many
 * lines it cleared. The order matters, because a round has to be begun and a tray dealt before
 * Tray can be read.
 */
using Lumaret.Core;
using Lumaret.Generation;

namespace Lumaret.Studio;

/// <summary>Goes along with classic rounds and notes for the reports what happens.</summary>
public sealed class AutoPlayRecord(GameData game) : IRoundCompanion
{
    private const int ManyLines = 3;

    private long dealStarted;
    private int shape, lines;

    public List<PlayedRound> Rounds { get; } = [];

    private WeaponUse Tray => Rounds[^1].Weapons[^1];

    void IRoundCompanion.OnNewRound() => Rounds.Add(new PlayedRound());

    void IRoundCompanion.BeforeTray() => dealStarted = Host.Current.Clock.GetTimestamp();

    void IRoundCompanion.OnTrayDealt(IReadOnlyList<BlockGroupData> tray) => Rounds[^1].Weapons.Add(new WeaponUse(
        GameStrategyManager.Instance.GetWeaponStrategyName(game.DramaData.WeaponId), game.DramaData.WeaponSuccess, game.GetComplexity(),
        Host.Current.Clock.GetElapsedTime(dealStarted).TotalMilliseconds, [.. tray.Select(static group => group.ShapeId)]));

    void IRoundCompanion.OnPut(BlockGroupPutEvent put) => shape = put.BlockGroupEntityData.GroupData.ShapeId;

    void IRoundCompanion.AfterClearLines(IReadOnlyList<int> cleared) => lines = cleared.Count;

    void IRoundCompanion.OnGroupRemoved()
    {
        // Overwritten after each group, so in the end it holds the complexity that the whole tray
        // led to. Three lines at once add one to Combo3Number, two add none.
        Tray.ComplexityAfter = game.GetComplexity();
        Tray.Combo3Number += lines >= ManyLines ? 1 : 0;
        Rounds[^1].Streaks = game.PlayerData.StreakTime;
        Rounds[^1].Steps.Add(new PlayedStep(Tray.Name, shape, game.BoardData.CurPutX, game.BoardData.CurPutY, lines, (int)Tray.ComplexityAfter));
    }

    void IRoundCompanion.OnRoundOver(bool isWon)
    {
        var round = Rounds[^1];
        (round.IsOver, round.DieComplexity) = (true, (int)game.GetComplexity());
        Tray.IsDeath = true;
    }
}
