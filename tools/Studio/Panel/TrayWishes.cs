using Lumaret.Core;
using Lumaret.Generation;
using Lumaret.Generation.Weapons;
using Lumaret.Journey;
using Lumaret.Platform;
using Lumaret.Startup;

namespace Lumaret.Studio;

/// <summary>Weapons for boards above a complexity, drawn by weight.</summary>
public sealed class GamingWeapon
{
    public int Complexity { get; set; }

    public int[] Weapons { get; } = new int[3];

    public int[] Weights { get; } = new int[3];

    /// <summary>Whether it names any weapon. One that does not leaves the trays to others.</summary>
    public bool IsSet => Weights.Any(static weight => weight > 0);

    public int Draw() => ArrayTools.RandomChoice(Weapons, i => Weights[i]);
}

/// <summary>What the developer wants to be dealt, in either mode.</summary>
public sealed class TrayWishes
{
    /// <summary>The next tray, slot by slot; 0 leaves a slot empty. None: the game chooses.</summary>
    public IReadOnlyList<int> Shapes { get; set; } = [];

    /// <summary>Deals the next tray.</summary>
    public int? Weapon { get; set; }

    /// <summary>From the tidiest boards to the worst. The last that is set and fits deals.</summary>
    public IReadOnlyList<GamingWeapon> Tiers { get; } = [new(), new(), new()];

    /// <summary>How much harder than usual the level is, in tenths of its goal, whatever its plan says.</summary>
    public int? FuuuTarget { get; set; }

    public ITraySource Over(BaseGameData game, ITraySource own) => new Trays(this, game, own);

    /// <returns>Null when the game shall choose.</returns>
    public int? GetPlanId(float complexity) =>
        Tiers.LastOrDefault(tier => tier.IsSet && (tier == Tiers[0] || complexity > tier.Complexity))?.Draw();

    private sealed class Trays(TrayWishes wishes, BaseGameData game, ITraySource own) : ITraySource
    {
        private const int Colours = 5;

        public void RoundBegins() => own.RoundBegins();

        public IReadOnlyList<BlockGroupData> Deal()
        {
            var (shapes, weapon) = (wishes.Shapes, wishes.Weapon ?? wishes.GetPlanId(Roughness.ComplexityOf(game.BasicData.Mask)));
            (wishes.Shapes, wishes.Weapon) = ([], null);
            var tray = shapes.Count > 0 ? Make(shapes) : weapon is { } id ? Make(Use(id)) : own.Deal();
            if (game is JGameData level && wishes.FuuuTarget is { } target)
                level.JStrategyData.JourneyFuuuTarget = target; // the next tray goes by it
            return tray;
        }

        public void RoundOver() => own.RoundOver();

        private static List<BlockGroupData> Make(IReadOnlyList<int> shapes)
        {
            int colour = Host.Current.Random.Next(Colours);
            return [.. shapes.Index().Where(static slot => slot.Item > 0).Select(slot => BlockGroupData.Create(slot.Index, slot.Item, -1, -1, (colour + slot.Index) % Colours))];
        }

        private int[] Use(int weapon)
        {
            int[,] board = game.BasicData.GetHPBoardArr();
            float complexity = WeaponHelper.GetWeightValue(board);
            var strategies = GameStrategyManager.Instance;
            strategies.UpDataGeneratorData(GameEntry.Procedure.GetProcedure<ProcedureGameMain>().GetGameData());
            var result = strategies.WeaponManager.UseWeapon(weapon, new WeaponInputData
            {
                BoardArr = board,
                CurBoardOutEdge = WeaponHelper.GetOutEdgeNum(board),
                InEdgeNum = WeaponHelper.GetInEdgeNum(board),
                CurComplexity = complexity,
                CurGenComplexity = complexity,
            });
            if (game is GameData classic)
                (classic.DramaData.WeaponId, classic.DramaData.WeaponSuccess) = (weapon, result.IsSuccess);
            else if (game is JGameData level)
                (level.JStrategyData.CurWeaponId, level.JStrategyData.CurWeaponSuccess) = (weapon, result.IsSuccess);
            return result.GenBlockData.GetBlockIds();
        }
    }
}
