using Tempolane.Engine;
using Vay;
using Xunit;

namespace Tempolane.Tests;

public static class TabKey
{
    private const int MostPresses = 40;

    /// <summary>Presses Tab until the control of this name has the focus.</summary>
    public static void MoveTo(string name, Action pressTab)
    {
        for (var presses = 0; presses < MostPresses && (!KeyboardFocus.IsVisible || KeyboardFocus.Current?.Name != name); presses++)
        {
            pressTab();
        }

        Assert.Equal(name, KeyboardFocus.Current?.Name);
    }
}
