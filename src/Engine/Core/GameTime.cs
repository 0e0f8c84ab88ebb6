namespace Tempolane.Engine;

/// <summary>The clocks of the current frame. They stand still while a frame runs.</summary>
public static class GameTime
{
    /// <summary>No frame counts as longer than this in game time, so that a hitch does not make things jump.</summary>
    public const double LongestStep = 1.0 / 3;

    /// <summary>Seconds of game time since the last frame.</summary>
    public static float Delta { get; private set; }

    /// <summary>Seconds of game time since the start.</summary>
    public static double Now { get; private set; }

    /// <summary>Seconds of real time since the last frame, as they passed.</summary>
    public static float RealDelta { get; private set; }

    /// <summary>Seconds of real time since the start.</summary>
    public static double RealNow { get; private set; }

    /// <summary>Seconds for which the machine has slept. The clocks above stand still meanwhile, except under Windows. Only differences mean something.</summary>
    public static double Slept { get; private set; } = SleepClock.Seconds();

    /// <summary>The machine has slept since the last frame, or the program has stood still as if it had.</summary>
    public static bool HasJustWoken { get; private set; }

    /// <summary>Number of the current frame.</summary>
    public static int Frame { get; private set; }

    /// <summary>How many sixtieths of a second have begun: what counts frames counts these, whatever the display does.</summary>
    public static long Sixtieths { get; private set; }

    /// <summary>How fast game time runs against real time.</summary>
    public static float Scale { get; set; } = 1;

    /// <summary>Frames per second that the game aims at; never 0.</summary>
    public static int TargetFrameRate
    {
        get => _targetFrameRate;
        set => _targetFrameRate = Math.Clamp(value, 1, 1000);
    }

    /// <summary>Seconds. Less is a pause between the readings of two clocks.</summary>
    private const double ShortestSleep = 1;

    /// <summary>Seconds. Longer than any work takes: Windows counts sleep as time, and so does a program that was stopped.</summary>
    private const double LongestFrame = 5;

    private static int _targetFrameRate = 60;

    internal static void Advance(double gameSeconds, double realSeconds)
    {
        Delta = (float)gameSeconds;
        Now += gameSeconds;
        RealDelta = (float)realSeconds;
        RealNow += realSeconds;
        Frame++;
        Sixtieths = (long)Math.Floor(Now * 60 + 1e-6);
        var slept = SleepClock.Seconds();
        HasJustWoken = slept - Slept > ShortestSleep || realSeconds > LongestFrame;
        if (Math.Abs(slept - Slept) > ShortestSleep)
        {
            Slept = slept;
        }
    }

    internal static void Reset()
    {
        Delta = RealDelta = 0;
        Now = RealNow = 0;
        Slept = SleepClock.Seconds();
        HasJustWoken = false;
        Frame = 0;
        Sixtieths = 0;
        Scale = 1;
        TargetFrameRate = 60;
    }
}
