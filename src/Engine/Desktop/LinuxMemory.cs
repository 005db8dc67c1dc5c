using System.Globalization;
using System.Runtime.InteropServices;

namespace Lumaret.Engine.Desktop;

/// <summary>Linux's memory manager, which keeps for itself what pictures have taken for a moment: as much as the whole game needs.</summary>
internal static unsafe class LinuxMemory
{
    private const string OwnMemory = "/proc/self/smaps"; // some sandboxes hide it
    private const int LeastMapped = -3; // M_MMAP_THRESHOLD
    private const int NotNeeded = 4; // MADV_DONTNEED

    /// <summary>Gives back what is free and code that has done its work, and from now on large blocks as soon as they are free.</summary>
    public static void ReturnUnused()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libc.so.6", out nint library))
            return;
        if (NativeLibrary.TryGetExport(library, "mallopt", out nint set))
            _ = ((delegate* unmanaged[Cdecl]<int, int, int>)set)(LeastMapped, 256 * 1024);
        if (NativeLibrary.TryGetExport(library, "malloc_trim", out nint trim))
            _ = ((delegate* unmanaged[Cdecl]<nuint, int>)trim)(0);
        if (File.Exists(OwnMemory) && NativeLibrary.TryGetExport(library, "madvise", out nint advise))
            ReturnCode((delegate* unmanaged[Cdecl]<nint, nint, int, int>)advise);
    }

    /// <summary>
    /// Much code only runs while the game starts, above all the compiler for shaders where there is no graphics card. What is
    /// needed again comes back from the files, which the system keeps at hand.
    /// </summary>
    private static void ReturnCode(delegate* unmanaged[Cdecl]<nint, nint, int, int> advise)
    {
        (nint Start, nint End) code = default;
        foreach (string line in File.ReadLines(OwnMemory))
            if (line.Split(' ', StringSplitOptions.RemoveEmptyEntries) is [var range, "r-xp", _, _, _, ['/', ..], ..] && range.Split('-') is [var start, var end])
                code = (nint.Parse(start, NumberStyles.HexNumber), nint.Parse(end, NumberStyles.HexNumber));
            else if (line.StartsWith("Anonymous:", StringComparison.Ordinal))
            {
                if (line.EndsWith(" 0 kB", StringComparison.Ordinal) && code.End != 0) // else it is no longer as in its file
                    _ = advise(code.Start, code.End - code.Start, NotNeeded);
                code = default;
            }
    }
}
