using System.Runtime.InteropServices;

namespace Lumaret.Foundation;

/// <summary>The library by which .NET encrypts on Linux. Where it is missing, the first "https" ends the whole program.</summary>
public static class OpenSsl
{
    private static readonly Lazy<bool> Missing = new(static () => OperatingSystem.IsLinux() && IsAvailable() == 0);

    public static bool IsMissing => Missing.Value;

    // .NET asks itself so; it alone knows which versions will do.
    [DllImport("libSystem.Security.Cryptography.Native.OpenSsl", EntryPoint = "CryptoNative_OpenSslAvailable")]
    private static extern int IsAvailable();
}
