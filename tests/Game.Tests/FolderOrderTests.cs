namespace Lumaret.Tests;

/// <summary>
/// What lies below, and what on top: each folder of the game uses only itself and those before it. Whoever builds a new
/// mode or feature can so leave the rest alone, and the rest can be read without it.
/// </summary>
public sealed class FolderOrderTests
{
    private const string Game = "src/Game/";

    private static readonly string[] Order =
    [
        "Foundation",
        "Platform",
        "Core",
        "Generation",
        "Analytics",
        "Presentation/Shared",
        "Ads",
        "Network",
        "Features",
        "Recording",
        "Journey",
        "Presentation/Classic",
        "Presentation/Flare",
        "Presentation/Color",
        "Presentation/Old",
        "Startup",
        "", // LumaretGame and Program
    ];

    [Fact]
    public void Each_folder_refers_only_to_those_before_it()
    {
        string wrong = string.Join('\n', new TypeReferences(typeof(LumaretGame).Assembly).Found
            .Select(static use => (From: InGame(use.From), To: InGame(use.To)))
            .Where(static use => PlaceOf(use.From) < PlaceOf(use.To))
            .Select(static use => $"{use.From} uses {use.To}")
            .Order());
        Assert.True(wrong == "", wrong);
    }

    private static string InGame(string file) => file[(file.LastIndexOf(Game, StringComparison.Ordinal) + Game.Length)..];

    /// <summary>A new folder has to be given its place first.</summary>
    private static int PlaceOf(string file)
    {
        string folder = Path.GetDirectoryName(file)!.Replace('\\', '/');
        int place = Array.FindIndex(Order, known => folder == known || (known != "" && folder.StartsWith(known + '/', StringComparison.Ordinal)));
        return place >= 0 ? place : throw new InvalidOperationException($"{folder} has no place among the folders of the game.");
    }
}
