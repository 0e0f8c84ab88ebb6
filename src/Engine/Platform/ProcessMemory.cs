using System.Runtime.InteropServices;

namespace Tempolane.Engine;

/// <summary>Gives memory that loading has left behind back to the system.</summary>
public static class ProcessMemory
{
    private const int QuietFrames = 60;
    private static readonly bool HasGlibc = OperatingSystem.IsLinux() && NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "malloc_trim", out _);
    private static readonly TrimWork BackgroundTrim = new();
    private const int LargeBlock = 128 << 10;

    /// <summary>The blocks in question take 32 KB with their header.</summary>
    private const int ShaderBlock = 24 << 10;
    private static int _framesUntilTidy;
    private static bool _keepsShadersApart;

    /// <summary>M_TRIM_THRESHOLD, M_MMAP_THRESHOLD and M_ARENA_MAX.</summary>
    private enum MallocOption { SpareBytesKept = -1, OwnMappingFrom = -3, MostHeaps = -8 }

    /// <summary>Set by a game with a window of its own. Tests load hundreds of scenes, and would only be slowed down.</summary>
    internal static bool IsTrimmed { get; set; }

    /// <summary>Takes some tens of milliseconds: call it while the screen is covered.</summary>
    public static void Trim()
    {
        if (!IsTrimmed)
        {
            return;
        }

        AudioSystem.CloseIdleStreams();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        TrimNativeHeap();
    }

    /// <summary>An asset was loaded or released.</summary>
    internal static void NoteChange() => _framesUntilTidy = QuietFrames;

    /// <summary>Called once a frame. A second after the last asset came or went, it frees what can be freed without delaying a frame.</summary>
    internal static void TidyWhenQuiet()
    {
        if (_framesUntilTidy > 0 && --_framesUntilTidy == 0)
        {
            GraphicsDevice.Current?.DropSpareTextures();
            GraphicsDevice.Current?.RestShaderCompiler();
            AudioSystem.CloseIdleStreams();
            ThreadPool.UnsafeQueueUserWorkItem(BackgroundTrim, preferLocal: false);
        }
    }

    /// <summary>
    /// By default glibc gives each thread a heap of its own, and after the first large block was freed it takes pictures
    /// and sounds from these heaps too. They then stay as large as they were in the busiest moment of loading.
    /// Call it first of all: once there are more than eight heaps, their number can no longer be limited.
    /// </summary>
    public static void LimitNativeHeaps()
    {
        if (HasGlibc)
        {
            _ = SetMallocOption(MallocOption.MostHeaps, 2);
            _ = SetMallocOption(MallocOption.OwnMappingFrom, LargeBlock);

            // A software renderer allocates and frees over 8 MB in a busy frame; returning them each time costs a third of the frame rate.
            _ = SetMallocOption(MallocOption.SpareBytesKept, 32 << 20);
        }
    }

    /// <summary>
    /// Mesa keeps each shader program in some thirty blocks of 32 KB that are mostly empty. With a mapping of its own, a block
    /// takes no more than was written to it: 12 MB less in a 3D live. Not for whole frames, as their busy blocks are as large.
    /// </summary>
    internal static void KeepShadersApart(bool isMakingShader)
    {
        if (_keepsShadersApart != isMakingShader && HasGlibc && IsTrimmed)
        {
            _keepsShadersApart = isMakingShader;
            _ = SetMallocOption(MallocOption.OwnMappingFrom, isMakingShader ? ShaderBlock : LargeBlock);
        }
    }

    private static void TrimNativeHeap()
    {
        if (HasGlibc)
        {
            _ = MallocTrim(0);
        }
    }

    [DllImport("libc", EntryPoint = "mallopt")]
    private static extern int SetMallocOption(MallocOption option, int value);

    [DllImport("libc", EntryPoint = "malloc_trim")]
    private static extern int MallocTrim(nuint keep);

    /// <summary>In place of a task, because a song may have begun and must not allocate.</summary>
    private sealed class TrimWork : IThreadPoolWorkItem
    {
        public void Execute() => TrimNativeHeap();
    }
}
