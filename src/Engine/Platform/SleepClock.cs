using System.Runtime.InteropServices;

namespace Tempolane.Engine;

/// <summary>Tells for how long the machine has slept. <see cref="GameTime.RealNow"/> stands still meanwhile, except under Windows.</summary>
public static class SleepClock
{
    /// <summary>
    /// Seconds of sleep since the machine was started: the steady clock that counts sleep, less the one that doesn't, by their
    /// numbers in each system. Only differences mean something.
    /// </summary>
    public static Func<double> Seconds { get; internal set; } = OperatingSystem.IsLinux() ? static () => Read(7) - Read(1)
        : OperatingSystem.IsMacOS() ? static () => Read(6) - Read(8)
        : static () => 0;

    private static double Read(int clock) => ReadClock(clock, out var time) == 0 ? time.Seconds + time.Nanoseconds * 1e-9 : 0;

    [DllImport("libc", EntryPoint = "clock_gettime")]
    private static extern int ReadClock(int clock, out Moment time);

    private struct Moment
    {
        public nint Seconds;
        public nint Nanoseconds;
    }
}
