using Lumaret.Core;
using Lumaret.Studio;
using Lumaret.Tests.Generation.Weapons;

namespace Lumaret.Tests.Tools;

public class TrayAnalysisTests
{
    private const int Cell = 1, Square = 9;
    private const string Checks = "#.#.#.#./.#.#.#.#/#.#.#.#./.#.#.#.#/#.#.#.#./";

    /// <summary>A square needs both of the rows that a single cell can clear.</summary>
    private const string TwoRows = Checks + "#######./.#######/#.#.#.#.";

    [Theory]
    [InlineData(TwoRows, Cell, Square, Cell, true)]
    [InlineData(Checks + "#######./.#######/##..##.#", Cell, Square, Cell, false)] // the lower row is enough
    [InlineData(TwoRows, Square, Square, Cell, false)] // two fit nowhere
    [InlineData("", Cell, Square, Cell, false)]
    public void A_rescue_is_hard_when_it_takes_both_other_groups(string board, int a, int b, int c, bool isHard) =>
        Assert.Equal(isHard, TrayAnalysis.IsGreyRescueHard([a, b, c], BoardMask.Of(Boards.Draw(board))));

    [Theory]
    [InlineData(TwoRows, "0:0.1|2:0.2|1:7.2")]
    [InlineData(Checks + ".#.#.#.#/#.#.#.#./.#.#.#.#", "")]
    [InlineData(Boards.NearlyFull, "0:0.0|1:0.1|2:0.1")] // a row and a column clear together
    public void A_solution_names_turn_and_place_of_each_slot(string board, string expected) =>
        Assert.Equal(expected, TrayAnalysis.FindSolution([Cell, Square, Cell], BoardMask.Of(Boards.Draw(board))));

    [Theory]
    [InlineData("1 9")]
    [InlineData("1 x 9 FF")]
    [InlineData("1 43 9 FF")] // there is no such shape
    [InlineData("1 5 9 10000000000000000")] // more cells than a board has
    public void What_is_no_tray_on_a_board_is_told(string words) =>
        Assert.Contains(words, Assert.Throws<MistakeException>(() => TrayAnalysis.Read(words.Split(' '))).Message);
}
