using System.Runtime.InteropServices;

namespace Lumaret.Engine.Desktop;

/// <summary>Linux's memory manager, which keeps for itself what pictures have taken for a moment: as much as the whole game needs.</summary>
internal static unsafe class LinuxMemory
{
    private const int LeastMapped = -3; // M_MMAP_THRESHOLD

    /// <summary>Lets large blocks go back to the system as soon as they are free. Holds for those taken from now on.</summary>
    public static void ReturnLargeBlocks()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out nint library) && NativeLibrary.TryGetExport(library, "mallopt", out nint set))
            _ = ((delegate* unmanaged[Cdecl]<int, int, int>)set)(LeastMapped, 256 * 1024);
    }
}
