using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Tempolane.Engine;

/// <summary>Where there is no sound card, ALSA's library writes a dozen lines to the console each time that the game looks for one.</summary>
internal static unsafe partial class AlsaMessages
{
    public static void Silence()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad(Library, out _))
        {
            SetHandler(&Ignore);
        }
    }

    private const string Library = "libasound.so.2";

    [LibraryImport(Library, EntryPoint = "snd_lib_error_set_handler")]
    private static partial void SetHandler(delegate* unmanaged[Cdecl]<byte*, int, byte*, int, byte*, void> handler);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore(byte* file, int line, byte* function, int error, byte* format)
    {
    }
}
