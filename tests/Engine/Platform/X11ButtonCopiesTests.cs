using Tempolane.Engine;
using Xunit;

namespace Tempolane.Tests.Platform;

public class X11ButtonCopiesTests
{
    private const int Pointer = 2;
    private const int Mouse = 4;

    /// <summary>
    /// The pointer's reports come late when a window manager looks at a click first. SDL ignores a press that brings the window
    /// the focus ("mouse?").
    /// </summary>
    [Theory]
    [InlineData("mouse+1 pointer+1 mouse-1 pointer-1", "+1-1")]
    [InlineData("mouse+1 mouse-1 pointer+1 pointer-1", "+1-1")]
    [InlineData("mouse?1 pointer+1 mouse-1 pointer-1", "+1-1")]
    [InlineData("mouse?1 mouse-1 pointer+1 pointer-1", "+1-1")]
    [InlineData("pointer+1 pointer-1", "+1-1")]
    [InlineData("mouse+1 mouse+3 mouse-1 mouse-3 pointer+1 pointer+3 pointer-1 pointer-3", "+1+3-1-3")]
    [InlineData("mouse?1 mouse?3 mouse-1 mouse-3 pointer+1 pointer+3 pointer-1 pointer-3", "+1+3-1-3")]
    public void A_click_counts_once(string reports, string expected)
    {
        var copies = new X11ButtonCopies();
        var (held, told) = (0u, "");
        for (var click = 0; click < 40; click++)
        {
            foreach (var report in reports.Split(' '))
            {
                var (isDown, button) = (report[^2] != '-', report[^1] - '0');
                var isLate = copies.IsLateCopy(new(report[0] == 'm' ? Mouse : Pointer, Mouse, isDown, Milliseconds: 700 + click), held);

                // As SDL does: what changes nothing is no event.
                if (!isLate && report[^2] != '?' && isDown != ((held >> button & 1) != 0))
                {
                    held ^= 1u << button;
                    told += report[^2..];
                }
            }
        }

        Assert.Equal(string.Concat(Enumerable.Repeat(expected, 40)), told);
    }
}
