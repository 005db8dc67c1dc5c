using System.Runtime.InteropServices;

namespace Lumaret.Engine.Desktop;

/// <summary>Linux's memory manager, which keeps for itself what pictures have taken for a moment: as much as the whole game needs.</summary>
internal static unsafe class LinuxMemory
{
    private const int LeastMapped = -3; // M_MMAP_THRESHOLD

    /// <summary>Gives back what is free, and from now on large blocks as soon as they are.</summary>
    public static void ReturnLargeBlocks()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libc.so.6", out nint library))
            return;
        if (NativeLibrary.TryGetExport(library, "mallopt", out nint set))
            _ = ((delegate* unmanaged[Cdecl]<int, int, int>)set)(LeastMapped, 256 * 1024);
        if (NativeLibrary.TryGetExport(library, "malloc_trim", out nint trim))
            _ = ((delegate* unmanaged[Cdecl]<nuint, int>)trim)(0);
    }
}
