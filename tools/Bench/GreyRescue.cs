/*
 * Reads trays from a file line by line, prints the shapes of each that TrayAnalysis does not judge
 * hard, and ends with the number of those that it does.
 */
using Lumaret.Studio;

namespace Lumaret.Bench;

internal sealed class GreyRescue : IMeasurement
{
    public string Summary => "how many trays of a file free their grey group only by both others, and which do not: a line has three shapes and a board, such as 1,5,9,00000000000000FF";

    public void Run(string[] args)
    {
        int hard = 0;
        foreach (string line in File.ReadLines(args.ElementAtOrDefault(0) ?? throw new MistakeException("Name the file.")))
        {
            string[] parts = line.Split(',');
            // A line without exactly four parts is passed over and enters neither the list nor the
            // count.
            if (parts.Length != 4)
                continue;
            var (shapes, board) = TrayAnalysis.Read(parts);
            if (TrayAnalysis.IsGreyRescueHard(shapes, board))
                hard++;
            else
                Console.WriteLine(string.Join(',', shapes));
        }
        Console.WriteLine(hard);
    }
}
