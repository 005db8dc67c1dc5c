using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Lumaret.Engine.Desktop;

/// <summary>Linux's sound library, which fills the terminal with complaints when there is no sound card.</summary>
internal static unsafe class Alsa
{
    public static void Silence()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libasound.so.2", out nint library)
            && NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out nint setHandler))
            _ = ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<nint, int, nint, int, nint, void>, int>)setHandler)(&Ignore);
    }

    // More arguments may follow, which nobody reads.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore(nint file, int line, nint function, int error, nint format) { }
}
