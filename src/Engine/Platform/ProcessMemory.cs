using System.Runtime.InteropServices;

namespace Tempolane.Engine;

/// <summary>Gives memory that loading has left behind back to the system.</summary>
public static class ProcessMemory
{
    private static bool _canTrimHeap = OperatingSystem.IsLinux();

    /// <summary>Set by a game with a window of its own. Tests load hundreds of scenes, and would only be slowed down.</summary>
    internal static bool IsTrimmed { get; set; }

    /// <summary>Takes some tens of milliseconds: call it while the screen is covered.</summary>
    public static void Trim()
    {
        if (!IsTrimmed)
        {
            return;
        }

        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        try
        {
            if (_canTrimHeap)
            {
                _ = TrimHeap(0);
            }
        }
        catch (Exception failure) when (failure is EntryPointNotFoundException or DllNotFoundException)
        {
            // Only glibc has it.
            _canTrimHeap = false;
        }
    }

    [DllImport("libc", EntryPoint = "malloc_trim")]
    private static extern int TrimHeap(nuint keep);
}
