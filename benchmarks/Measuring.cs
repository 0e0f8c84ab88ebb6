using System.Diagnostics;

namespace Tempolane.Benchmarks;

/// <summary>
/// How thoroughly to measure: usually often enough and at the pace of a real display. With "--once" every figure still goes its whole
/// way, but repeats little and waits for no clock. That shows whether it runs; its values say nothing.
/// </summary>
internal static class Measuring
{
    private const double Frame = 1 / 60.0;
    private const double LongFrame = 0.05;
    private const int Shortening = 20;

    public static bool IsOnce { get; set; }

    /// <summary>How often to do what takes so many times to measure.</summary>
    public static int Times(int times) => IsOnce ? Math.Max(1, times / Shortening) : times;

    /// <summary>What a frame that began then has taken, as the player's clock would say.</summary>
    public static double SecondsSince(long frameBegan) => IsOnce ? LongFrame : Stopwatch.GetElapsedTime(frameBegan).TotalSeconds;

    /// <summary>Waits until a display with 60 frames a second would show the next frame.</summary>
    public static void AwaitNextFrame(long frameBegan) => Thread.Sleep(TimeSpan.FromSeconds(Math.Max(0, Frame - SecondsSince(frameBegan))));
}
