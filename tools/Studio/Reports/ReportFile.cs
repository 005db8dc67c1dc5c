namespace Lumaret.Studio;

/// <summary>Writes what developers read about rounds that were played for them.</summary>
public static class ReportFile
{
    /// <summary>Where the tools keep a game of their own, apart from the player's.</summary>
    public static string DataFolder => Environment.GetEnvironmentVariable("LUMARET_DATA")
        ?? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Lumaret.Studio");

    /// <summary>Replaces an older report of that name.</summary>
    /// <param name="blocks">They follow each other as they are. All are made before the file is touched.</param>
    /// <returns>The file.</returns>
    public static string Write(string folder, string name, IEnumerable<string> blocks)
    {
        string text = string.Concat(blocks);
        Directory.CreateDirectory(folder);
        string file = Path.Combine(folder, name);
        File.WriteAllText(file, text);
        return file;
    }
}
