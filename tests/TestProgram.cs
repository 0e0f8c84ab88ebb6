using System.Globalization;
using Xunit.MicrosoftTestingPlatform;
using Xunit.Runner.InProc.SystemConsole;

namespace Tempolane.Tests;

/// <summary>The runner's entry point, with one more option in front: "--shard 2 4" runs the second quarter of the test classes.</summary>
internal static class TestProgram
{
    public static (int Number, int Count) Shard { get; private set; } = (1, 1);

    private static Task<int> Main(string[] args)
    {
        if (args is ["--shard", var number, var count, .. var rest])
        {
            Shard = (int.Parse(number, CultureInfo.InvariantCulture), int.Parse(count, CultureInfo.InvariantCulture));
            args = rest;
        }

        return args.Contains("--server")
            ? TestPlatformTestFramework.RunAsync(args, static (_, _) => { })
            : ConsoleRunner.Run(args);
    }
}
