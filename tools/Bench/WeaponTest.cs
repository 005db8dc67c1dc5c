/*
 * Turns the words into settings for WeaponTesting, waits until it ends, and prints the report
 * followed by its path. Ids pass through Weapons.Read, which refuses unknown ones before the test
 * begins.
 */
using Lumaret.Studio;

namespace Lumaret.Bench;

/// <summary>The weapon test of the panel beside the game, without a window.</summary>
internal sealed class WeaponTest : IMeasurement
{
    public string Summary => "how weapons do on boards of each complexity, in a file: all, or those whose ids follow; \"tries=100\" and \"seed=7\" change how long and which rounds. Ctrl+C ends it early";

    public void Run(string[] args)
    {
        int tries = Find("tries=", WeaponTesting.UsualTries), seed = Find("seed=", WeaponTesting.UsualSeed);
        // The settings must be taken out first, because Weapons.Read takes each word for a number.
        int[] ids = Weapons.Read(args.Where(
            static word => !word.StartsWith("tries=", StringComparison.Ordinal) && !word.StartsWith("seed=", StringComparison.Ordinal)));
        var testing = new WeaponTesting(ids.Length > 0 ? ids : WeaponTesting.AllWeapons);
        Console.CancelKeyPress += (_, pressed) =>
        {
            // Otherwise the runtime would end the process at once, and the report below would not
            // be printed.
            pressed.Cancel = true;
            testing.Stop();
        };
        string file = testing.Run(tries, seed, WeaponTesting.FolderIn(ReportFile.DataFolder), TimeProvider.System).GetAwaiter().GetResult();
        Console.WriteLine(File.ReadAllText(file));
        Console.WriteLine(file);

        // The first word with the key counts, and later ones are passed over. "tries=100" loses
        // the six characters of its key and leaves "100".
        int Find(string key, int otherwise) =>
            args.FirstOrDefault(word => word.StartsWith(key, StringComparison.Ordinal)) is { } word
                ? Numbers.Read<int>(word[key.Length..])
                : otherwise;
    }
}
