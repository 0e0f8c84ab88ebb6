using Tempolane.Engine;
using Xunit;

namespace Tempolane.Tests.Platform;

public class X11ButtonCopiesTests
{
    private const int Pointer = 2;
    private const int Mouse = 4;

    /// <summary>The pointer's reports come late when a window manager looks at a click first. SDL ignores a press that brings the window the focus ("mouse?").</summary>
    [Theory]
    [InlineData("mouse+ pointer+ mouse- pointer-")]
    [InlineData("mouse+ mouse- pointer+ pointer-")]
    [InlineData("mouse? pointer+ mouse- pointer-")]
    [InlineData("mouse? mouse- pointer+ pointer-")]
    [InlineData("pointer+ pointer-")]
    public void A_click_counts_once(string reports)
    {
        var copies = new X11ButtonCopies();
        var (isHeld, told) = (false, "");
        for (var click = 0; click < 40; click++)
        {
            foreach (var report in reports.Split(' '))
            {
                var isDown = report[^1] != '-';
                var isLate = copies.IsLateCopy(report.StartsWith("mouse", StringComparison.Ordinal) ? Mouse : Pointer, new(Mouse, isDown, Button: 1, Milliseconds: 700 + click), isHeld ? 1u : 0);

                // As SDL does: what changes nothing is no event.
                if (!isLate && report[^1] != '?' && isDown != isHeld)
                {
                    isHeld = isDown;
                    told += report[^1];
                }
            }
        }

        Assert.Equal(string.Concat(Enumerable.Repeat("+-", 40)), told);
    }
}
