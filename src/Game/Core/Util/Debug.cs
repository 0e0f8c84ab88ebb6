/*
 * Passes messages to the engine's log as information, warning or error, after About has joined
 * context and message into one text. The formatting methods build their text first and then call
 * Log. The Release methods call their plain namesakes and filter nothing, so a change to a plain
 * method reaches them too.
 */
using System.Globalization;
using Tempolane.Engine;

namespace Vay;

/// <summary>The game's way to the log. The context is the object that a line is about.</summary>
public static class Debug
{
    /// <summary>
    /// The engine's class needs its full name, because Log alone means this method here.
    /// </summary>
    public static void Log(object? message, object? context = null) => Tempolane.Engine.Log.Info(About(message, context));

    public static void LogWarning(object? message, object? context = null) => Tempolane.Engine.Log.Warning(About(message, context));

    public static void LogError(object? message, object? context = null) => Tempolane.Engine.Log.Error(About(message, context));

    public static void LogException(Exception exception, object? context = null) => Tempolane.Engine.Log.Error(About(exception.Message, context), exception);

    /// <summary>
    /// The invariant culture writes 1.5 with a point on any machine. A placeholder without an
    /// argument throws a FormatException.
    /// </summary>
    public static void LogFormat(string format, params object?[] args) => Log(string.Format(CultureInfo.InvariantCulture, format, args));

    public static void LogFormat(Component? context, string format, params object?[] args) => Log(string.Format(CultureInfo.InvariantCulture, format, args), context);

    public static void LogRelease(object? message, object? context = null) => Log(message, context);

    public static void LogReleaseWarning(object? message, object? context = null) => LogWarning(message, context);

    public static void LogReleaseError(object? message, object? context = null) => LogError(message, context);

    public static void LogReleaseException(Exception exception, object? context = null) => LogException(exception, context);

    /// <summary>Never stops the game.</summary>
    public static void Assert(bool condition, object? message = null, object? context = null) { }

    /// <summary>Never stops the game.</summary>
    public static void AssertRelease(bool condition, object? message = null, object? context = null) { }

    /// <summary>
    /// Context "Door" and message "stuck" give "Door: stuck". A null message becomes empty text.
    /// </summary>
    private static string About(object? message, object? context) => context == null ? $"{message}" : $"{context}: {message}";
}
