using System.Collections.Concurrent;
using System.Reflection;
using Tempolane.Engine;
using Tempolane.Tests;
using Xunit.v3;

[assembly: FailOnLoggedErrors]

namespace Tempolane.Tests;

/// <summary>Hooks and forgotten tasks only log their failures. This turns every error line that a test did not expect into its failure.</summary>
public static class LoggedErrors
{
    private static readonly ConcurrentQueue<(string? Test, string Text)> Logged = new();
    private static readonly List<string> Expected = [];

    private static string? CurrentTest => TestContext.Current.Test?.UniqueID;

    /// <summary>Declares that this test causes at least one error that contains the text.</summary>
    public static void ExpectError(string part) => Expected.Add(part);

    internal static void NoteLogLine(LogLevel level, string text)
    {
        if (level == LogLevel.Error)
        {
            Logged.Enqueue((CurrentTest, text));
        }
    }

    /// <summary>What is wrong with the errors of the current test so far; clears them and the expectations.</summary>
    internal static List<string> TakeProblems()
    {
        // Background work of earlier tests may still log: that does not count here.
        var errors = Logged.Where(error => error.Test == CurrentTest).Select(error => error.Text).Distinct().ToList();
        List<string> problems =
        [
            .. errors.Where(error => !Expected.Exists(error.Contains)).Select(error => $"Logged without ExpectError: {error}"),
            .. Expected.Where(part => !errors.Exists(error => error.Contains(part))).Select(part => $"Expected, but never logged: {part}"),
        ];
        Logged.Clear();
        Expected.Clear();
        return problems;
    }
}

/// <summary>Applies <see cref="LoggedErrors"/> to the tests of screens, UI, live and models, and to all that start the game.</summary>
[AttributeUsage(AttributeTargets.Assembly)]
public sealed class FailOnLoggedErrorsAttribute : BeforeAfterTestAttribute
{
    private static readonly string[] StrictAreas = ["Screens", "Ui", "Live", "Models"];

    public override void After(MethodInfo methodUnderTest, IXunitTest test)
    {
        var problems = LoggedErrors.TakeProblems();
        var type = methodUnderTest.ReflectedType!;
        var isStrict = type.IsAssignableTo(typeof(ScreenFixture)) || type.IsAssignableTo(typeof(RunningGame)) || StrictAreas.Contains(type.Namespace?.Split('.').ElementAtOrDefault(2));
        if (isStrict && problems.Count > 0)
        {
            Assert.Fail(string.Join('\n', problems));
        }
    }
}
