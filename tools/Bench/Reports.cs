/*
 * Has the solver play one game for each seed from 0 on and writes reports on the recorded rounds.
 * The games run in parallel, each with its own record, and AsOrdered returns the rounds by seed,
 * whichever game ends first.
 */
using Lumaret.Studio;

namespace Lumaret.Bench;

internal sealed class Reports : IMeasurement
{
    public string Summary => "writes reports on 20 rounds of the solver, or as many as you say: their steps, and how weapons and complexity go together. A folder may follow";

    public void Run(string[] args)
    {
        int count = args.Length > 0 ? Numbers.ReadCount(args[0]) : 20;
        string folder = args.Length > 1 ? args[1] : AutoPlayReports.Folder;
        var rounds = Enumerable.Range(0, count).AsParallel().AsOrdered().SelectMany(static seed =>
        {
            using var game = new EmulationGame(seed);
            var record = new AutoPlayRecord(game.Data);
            // Has to join before the round is played, since its rounds are read right afterwards.
            game.Companions.Add(record);
            AutoPlay.PlayRound(game, new OrderPlanner(), mostGroups: 1000); // some rounds are kind for good
            return record.Rounds;
        });
        AutoPlayReports.Write(folder, [.. rounds]);
        Console.WriteLine(folder);
    }
}
