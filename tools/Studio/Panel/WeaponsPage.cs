/*
 * Lets a developer choose weapons by id, run a WeaponTesting over them and follow it in the
 * panel's text. The weapon buttons change the set of chosen ids, which StartTest hands to a new
 * test. testing and File together hold the state that Info and StartTest read: no test, one that
 * runs, or one that has ended with a file. A run that fails goes back to the first state.
 */
using Lumaret.Platform;

namespace Lumaret.Studio;

/// <summary>Tests weapons while the game goes on.</summary>
public sealed class WeaponsPage : ToolPage
{
    private readonly PanelGame game;
    private readonly SortedSet<int> chosen = [];
    private readonly ToolNumber tries = new("Tries", 0, 1000, WeaponTesting.UsualTries), seed = new("Seed", 0, 999, WeaponTesting.UsualSeed);
    private WeaponTesting? testing;

    public WeaponsPage(PanelGame game)
    {
        this.game = game;
        Tools =
        [
            tries, seed, new ToolButton(ChooseAll),
            new ToolButton(StartTest), new ToolButton(StopTest), new ToolButton(OpenFolder),
            .. WeaponTesting.AllWeapons.Select(id => new ToolButton($"Weapon{id}", () => Choose(id), () => chosen.Contains(id))),
        ];
    }

    public override IReadOnlyList<Tool> Tools { get; }

    /// <summary>The result of the last test, or null while there is none.</summary>
    public string? File { get; private set; }

    public override string Info => testing == null ? "Choose weapons and start their test.\nIt plays rounds of its own."
        : File != null ? $"Tested {testing.Tests.Count} weapons:\n{Path.GetFileName(File)}"
        : $"{testing.Tests.Count(static test => test.IsOver)} of {testing.Tests.Count} weapons are done.\n"
            + string.Join('\n', testing.Tests.Where(static test => test is { IsOver: false, IsRunning: true }).Take(3).Select(static test => $"{test.WeaponId}: {string.Join(' ', test.Ranges.Select(static range => range.TryCount))}"));

    public void ChooseAll()
    {
        // The set takes ids from AllWeapons alone, so equal counts mean that all are chosen, and
        // the click clears them.
        if (chosen.Count == WeaponTesting.AllWeapons.Length)
            chosen.Clear();
        else
            chosen.UnionWith(WeaponTesting.AllWeapons);
    }

    public void StartTest()
    {
        // Does nothing while a test runs. Test clears File before it first awaits, so a second
        // click already finds the new state. The task is dropped, which is why Test has to catch
        // and report exceptions itself.
        if (testing == null || File != null)
            _ = Test(testing = new WeaponTesting(chosen));
    }

    /// <summary>The file is written all the same.</summary>
    public void StopTest() => testing?.Stop();

    public void OpenFolder() => game.Host.Single<Browser>().Show(new Uri(Directory.CreateDirectory(WeaponTesting.FolderIn(game.Host.DataFolder)).FullName));

    private async Task Test(WeaponTesting started)
    {
        File = null;
        try
        {
            File = await started.Run(tries.Value, seed.Value, WeaponTesting.FolderIn(game.Host.DataFolder), game.Host.Clock);
        }
        catch (Exception e)
        {
            // Without this, testing would be set and File null, which reads as a running test, and
            // StartTest would refuse from then on.
            testing = null;
            game.Host.Report(e);
        }
    }

    private void Choose(int id)
    {
        // Remove tells whether the id was there, so one click adds it and the next takes it out.
        if (!chosen.Remove(id))
            chosen.Add(id);
    }
}
