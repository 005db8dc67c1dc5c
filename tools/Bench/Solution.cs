using System.Globalization;
using Lumaret.Generation.Weapons;
using Lumaret.Studio;

namespace Lumaret.Bench;

internal sealed class Solution : IMeasurement
{
    public string Summary => "in which order and where three groups can be placed: three shapes and a board as in reports, such as 1 5 9 00000000000000FF";

    public void Run(string[] args)
    {
        if (args.Length is not (3 or 4))
            throw new ArgumentException("Name three shapes and a board.");
        string solution = TrayAnalysis.FindSolution([.. args[..3].Select(static id => int.Parse(id, CultureInfo.InvariantCulture))], WeaponTools.ParseBoard(args.ElementAtOrDefault(3) ?? ""));
        Console.WriteLine(solution == "" ? "They cannot all be placed." : $"For each group its turn and its origin: {solution}");
    }
}
