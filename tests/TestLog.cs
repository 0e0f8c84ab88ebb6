using System.Text;
using Xunit;

namespace Tempolane.Tests;

/// <summary>
/// Takes the place of the console's error output, where the game's log goes: every line belongs to the test that caused
/// it and is shown only when that test fails.
/// </summary>
internal sealed class TestLog : TextWriter
{
    public override Encoding Encoding => Encoding.UTF8;

    public override void WriteLine(string? line)
    {
        try
        {
            TestContext.Current.TestOutputHelper?.WriteLine(line ?? "");
        }
        catch (InvalidOperationException)
        {
            // Work in the background may outlive its test.
        }
    }
}
