using System.Globalization;
using System.Runtime.Versioning;
using static SDL.SDL3;

namespace Tempolane.Engine;

/// <summary>
/// The system prefers the thread on which SDL mixes. On their way to PulseAudio the blocks pass another one, and came late there
/// while drawing filled all cores.
/// </summary>
[SupportedOSPlatform("linux")]
internal static class PulseThread
{
    private const string Name = "PulseMainloop";

    /// <summary>The best that desktops allow to a program without rights of its own.</summary>
    private const int Priority = -15;

    public static void Prefer()
    {
        foreach (var thread in Directory.EnumerateDirectories("/proc/self/task"))
        {
            if (ReadName(thread) == Name)
            {
                SDL_SetLinuxThreadPriority(long.Parse(Path.GetFileName(thread), CultureInfo.InvariantCulture), Priority);
            }
        }
    }

    private static string? ReadName(string thread)
    {
        try
        {
            return File.ReadAllText(Path.Combine(thread, "comm")).TrimEnd();
        }
        catch (IOException)
        {
            // It has ended meanwhile.
            return null;
        }
    }
}
