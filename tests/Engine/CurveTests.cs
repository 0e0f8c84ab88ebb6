/*
 * Checks the easing functions and the curves that are parsed from text, at their ends, between
 * keys and after a round trip through ToString.
 */
using Tempolane.Engine;
using Xunit;

namespace Tempolane.Tests.Engine;

public class CurveTests
{
    [Fact]
    public void Every_easing_leads_from_0_to_1_without_a_jump()
    {
        // Step is left out because it jumps by its nature.
        foreach (var ease in Enum.GetValues<Ease>().Where(ease => ease != Ease.Step))
        {
            Assert.Equal(0, ease.Apply(-1));
            Assert.Equal(1, ease.Apply(2));
            for (var i = 0; i < 1000; i++)
            {
                var step = ease.Apply((i + 1) / 1000f) - ease.Apply(i / 1000f);
                Assert.True(MathF.Abs(step) < 0.05f, $"{ease} jumps at {i / 1000f}");
            }
        }

        // OutBack overshoots its goal on the way, and OutQuart at 0.2 gives 1 - 0.8^4, about 0.59.
        Assert.InRange(Ease.OutBack.Apply(0.6f), 1.05f, 1.2f);
        Assert.InRange(Ease.OutQuart.Apply(0.2f), 0.5f, 0.7f);
    }

    /// <summary>
    /// An easing belongs to the stretch that ends at its key: with 1:5:Step the value stays 1 until
    /// time 1. Of two keys at the same time the later one counts from there on.
    /// </summary>
    [Theory]
    [InlineData("0:2 1:4 3:0", -1, 2)]
    [InlineData("0:2 1:4 3:0", 0.5, 3)]
    [InlineData("0:2 1:4 3:0", 2, 2)]
    [InlineData("0:2 1:4 3:0", 3, 0)]
    [InlineData("0:2 1:4 3:0", 9, 0)]
    [InlineData("0:1 1:5:Step 2:9", 0.99, 1)]
    [InlineData("0:1 1:5:Step 2:9", 1, 5)]
    [InlineData("0:0 1:1 1:7 2:7", 1, 7)]
    [InlineData("0.5:3", 0, 3)]
    [InlineData("InQuad", 0.5, 0.25)]
    public void A_curve_is_read_at_any_time_and_in_any_order(string text, float time, float expected)
    {
        var curve = Curve.Parse(text);
        // Reading a late time first shows that the result does not depend on times that only grow.
        curve.Evaluate(2.5f);
        Assert.Equal(expected, curve.Evaluate(time), 4);
        Assert.Equal(expected, Curve.Parse(curve.ToString()).Evaluate(time), 4);
    }

    [Theory]
    [InlineData("1:0 0:1")]
    [InlineData("0:0 1")]
    [InlineData("0:0 1:1:Fast")]
    public void A_wrong_curve_is_refused(string text) => Assert.ThrowsAny<Exception>(() => Curve.Parse(text));
}
