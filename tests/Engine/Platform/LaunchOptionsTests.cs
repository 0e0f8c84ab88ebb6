/*
 * Feeds whole command lines, split at spaces, to LaunchOptions.Parse and compares the outcome with
 * an expected set of options or with a FormatException.
 */
using Tempolane.Engine;
using Xunit;

namespace Tempolane.Tests.Platform;

public class LaunchOptionsTests
{
    /// <summary>
    /// HasSize is compared too, although no argument names it: --size sets it along with the two
    /// numbers.
    /// </summary>
    [Fact]
    public void Reads_what_the_read_me_promises() =>
        Assert.Equal(
            new LaunchOptions { Offscreen = true, Scene = "Gallery", Frames = 60, Capture = "out.png", Data = "d", Width = 1920, Height = 1080, HasSize = true },
            LaunchOptions.Parse("--offscreen --scene Gallery --frames 60 --capture out.png --data d --size 1920x1080".Split(' ')));

    /// <summary>A song ends by itself, a scene without a window does not.</summary>
    [Fact]
    public void Plays_a_song() =>
        Assert.Equal(
            new LaunchOptions { Offscreen = true, Play = "100100", Difficulty = "Hard", Inputs = "hands.txt", Grades = "out.txt" },
            LaunchOptions.Parse("--offscreen --play 100100 --difficulty Hard --inputs hands.txt --grades out.txt".Split(' ')));

    /// <summary>
    /// In turn: a missing value, a count of zero, a size without a height, a negative height, an
    /// unknown name, --auto without --play, and --auto together with --inputs.
    /// </summary>
    [Theory]
    [InlineData("--frames")]
    [InlineData("--frames 0")]
    [InlineData("--size 1280")]
    [InlineData("--size 1280x-3")]
    [InlineData("--scenes Home")]
    [InlineData("--auto")]
    [InlineData("--play 100100 --auto --inputs hands.txt")]
    public void Says_what_is_wrong(string arguments) => Assert.Throws<FormatException>(() => LaunchOptions.Parse(arguments.Split(' ')));
}
