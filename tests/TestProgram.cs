using System.Globalization;
using Xunit.MicrosoftTestingPlatform;
using Xunit.Runner.InProc.SystemConsole;

namespace Tempolane.Tests;

/// <summary>The runner's entry point, with one more option in front: "--shard 2 4" runs the second quarter of the test classes.</summary>
internal static class TestProgram
{
    private const int NoTestRan = 8;

    public static (int Number, int Count) Shard { get; private set; } = (1, 1);

    private static async Task<int> Main(string[] args)
    {
        if (args is ["--shard", var number, var count, .. var rest])
        {
            Shard = (int.Parse(number, CultureInfo.InvariantCulture), int.Parse(count, CultureInfo.InvariantCulture));
            args = rest;
        }

        // A filter may leave this shard without work, but one that finds nothing at all is mistyped.
        if (args.Contains("--server"))
        {
            var result = await TestPlatformTestFramework.RunAsync(args, static (_, _) => { });
            return result == NoTestRan && TestOrder.FoundClasses ? 0 : result;
        }

        var failed = await ConsoleRunner.Run(args);
        return failed == 0 && !TestOrder.FoundClasses && !args.Contains("-list") ? NoTestRan : failed;
    }
}
