using Tempolane.Engine;
using Xunit;

namespace Tempolane.Tests.Platform;

public class X11ButtonCopiesTests
{
    private const int Pointer = 2;
    private const int Mouse = 4;

    /// <summary>The pointer's reports come late when a window manager looks at a click first.</summary>
    [Theory]
    [InlineData("mouse+ pointer+ mouse- pointer-")]
    [InlineData("mouse+ mouse- pointer+ pointer-")]
    [InlineData("pointer+ pointer-")]
    public void A_short_click_counts_once(string reports)
    {
        var copies = new X11ButtonCopies();
        var counted = reports.Split(' ')
            .Where(report => !copies.IsCopy(report.StartsWith("mouse", StringComparison.Ordinal) ? Mouse : Pointer, new(Mouse, report.EndsWith('+'), Button: 1, Milliseconds: 700)))
            .Select(report => report[^1]);
        Assert.Equal("+-", string.Concat(counted));
    }

    [Fact]
    public void Every_click_of_a_mouse_counts()
    {
        var copies = new X11ButtonCopies();
        Assert.DoesNotContain(true, Enumerable.Range(0, 100).Select(click => copies.IsCopy(Mouse, new(Mouse, click % 2 == 0, Button: 1, Milliseconds: 700 + click / 4))));
    }
}
