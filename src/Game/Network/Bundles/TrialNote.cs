using System.Text.Json;

namespace Lumaret.Network;

/// <summary>
/// Remembers beside the bundles which of them are being tried out, so that none that the game cannot take is tried for ever.
/// </summary>
/// <param name="downloads">Where the bundles lie.</param>
public sealed class TrialNote(string downloads)
{
    public const string FileName = "TriedBundles.json";

    private readonly string file = Path.Combine(downloads, FileName);

    /// <summary>The bundles of the latest trial.</summary>
    /// <exception cref="InvalidDataException">There has been none.</exception>
    public ResourceToolsManifest Bundles => ResourceToolsManifest.Load(file) ?? throw new InvalidDataException("Nothing is to be tried out.");

    /// <summary>Whether they have been refused, have ended each trial, or were in force and have ended each start.</summary>
    public bool IsHopeless(ResourceToolsManifest bundles) =>
        Math.Max(TrialsOf(bundles, file), TrialsOf(bundles, Path.Combine(downloads, AssetFiles.InForceFile))) >= ResourceToolsManifest.MostTrials;

    /// <summary>Said before a trial begins.</summary>
    public void Begin(ResourceToolsManifest bundles) => (bundles with { Trials = TrialsOf(bundles, file) + 1 }).Save(file);

    /// <summary>The player has closed the game meanwhile, which is not the bundles' fault.</summary>
    public void TakeBack() => (Bundles with { Trials = Bundles.Trials - 1 }).Save(file);

    /// <summary>This version of the game cannot use them.</summary>
    public void Refuse() => (Bundles with { Trials = ResourceToolsManifest.MostTrials }).Save(file);

    /// <summary>It can use them.</summary>
    public void Forget() => File.Delete(file);

    private static int TrialsOf(ResourceToolsManifest bundles, string file)
    {
        try
        {
            return ResourceToolsManifest.Load(file) is { } tried && tried.HasSameBundles(bundles) ? tried.Trials : 0;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or JsonException)
        {
            Logging.LogWarning($"What has been tried out is not known any more: {e.Message}");
            return 0;
        }
    }
}
