using System.ComponentModel;
using System.Diagnostics;

namespace Lumaret.Platform;

/// <summary>Shows pages outside the game.</summary>
public sealed class Browser
{
    /// <summary>Tests put their own in its place.</summary>
    public Action<Uri> Show { get; set; } = static page => Process.Start(new ProcessStartInfo(page.AbsoluteUri) { UseShellExecute = true })?.Dispose();

    /// <summary>Opens secure web pages only: given any other text, a desktop might start a program.</summary>
    public static void Open(string? address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var page) || page.Scheme != Uri.UriSchemeHttps)
        {
            Logging.LogWarning($"No page to open: \"{address}\"");
            return;
        }
        try
        {
            Host.Current.Single<Browser>().Show(page);
        }
        catch (Win32Exception e) // there is no browser
        {
            Logging.LogWarning($"{page} cannot be opened: {e.Message}");
        }
    }
}
