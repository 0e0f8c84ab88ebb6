/*
 * Parses gradient texts, evaluates them at one time and compares the hex: halfway from red to
 * blue, each mixed channel is 127.5, expected as 80.
 */
using Tempolane.Engine;
using Xunit;

namespace Tempolane.Tests.Engine;

public class GradientTests
{
    [Theory]
    [InlineData("#FF0000, #0000FF", 0.5f, "800080")]
    [InlineData("0.5 #FF0000, 1 #0000FF", 0.2f, "FF0000")]
    [InlineData("0.5 #FF0000, 0.8 #0000FF00", 1, "0000FF00")]
    [InlineData("0 #FF0000, 0.5 #FF0000, 0.5 #0000FF, 1 #0000FF", 0.5f, "0000FF")]
    public void Blends_between_its_colours(string text, float time, string color) => Assert.Equal(color, Gradient.Parse(text).Evaluate(time).ToHex());
}
