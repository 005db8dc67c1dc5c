/*
 * Tells in which turn and at which origin three given groups fit on a board; TrayAnalysis reads
 * the words and searches, and this class only words the answer.
 */
using Lumaret.Studio;

namespace Lumaret.Bench;

internal sealed class Solution : IMeasurement
{
    public string Summary => "in which order and where three groups can be placed: three shapes and a board as in reports, such as 1 5 9 00000000000000FF";

    public void Run(string[] args)
    {
        var (shapes, board) = TrayAnalysis.Read(args);
        string solution = TrayAnalysis.FindSolution(shapes, board);
        Console.WriteLine(solution == "" ? "They cannot all be placed." : $"For each group its turn and its origin: {solution}");
    }
}
