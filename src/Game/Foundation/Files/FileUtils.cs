using System.IO.Compression;

namespace Lumaret.Foundation;

/// <summary>Files of the player's, beside the saved values.</summary>
public static class FileUtils
{
    private static string Root => Host.Current.DataFolder;

    /// <summary>The full path of a file or folder among the player's.</summary>
    public static string GetAbsolutePath(string fileName) => Path.Combine(Root, fileName);

    /// <summary>Deletes a folder with all in it. Only one that lies within the player's folder is touched.</summary>
    public static void DeleteFile(string path)
    {
        string root = Path.TrimEndingDirectorySeparator(Path.GetFullPath(Root)) + Path.DirectorySeparatorChar;
        if (path == "" || !Path.GetFullPath(path).StartsWith(root, StringComparison.Ordinal) || Path.GetFullPath(path) == root)
            throw new ArgumentException($"\"{path}\" is no folder within the player's.");
        if (Directory.Exists(path))
            Directory.Delete(path, recursive: true);
    }

    /// <summary>Packs what is in a folder into a zip archive. An older archive stays until the new one is whole.</summary>
    public static void CompressFile(string srcPath, string destPath)
    {
        string beside = destPath + ".new";
        File.Delete(beside);
        ZipFile.CreateFromDirectory(srcPath, beside, CompressionLevel.Optimal, includeBaseDirectory: false);
        File.Move(beside, destPath, overwrite: true);
    }

    /// <summary>Writes a text and a line break into a file of a folder. An older file stays until the new one is whole.</summary>
    /// <param name="saveCallBack">Always called. A failure is only logged: look at the file before you go on with it.</param>
    public static void SaveSync2(string? data, string fileName, string path, Action? saveCallBack = null)
    {
        if (data == null)
            return;
        try
        {
            Directory.CreateDirectory(path);
            string file = Path.Combine(path, fileName), beside = file + ".new";
            File.WriteAllText(beside, data + "\n");
            File.Move(beside, file, overwrite: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Logging.LogError($"{fileName} cannot be saved: {e.Message}");
        }
        saveCallBack?.Invoke();
    }

    /// <summary>Reads a file. One that is missing or cannot be parsed gives null.</summary>
    /// <param name="parse">Makes the record of the text.</param>
    public static async Task<T?> LoadDataAsync<T>(string absolutePath, Func<string, T?> parse) where T : class
    {
        if (!File.Exists(absolutePath))
            return null;
        string text = await File.ReadAllTextAsync(absolutePath);
        return RemoteText.TryParse(Path.GetFileName(absolutePath), text, parse, out var data) ? data : null;
    }
}
