/*
 * Checks the small helpers for colours, wrapping numbers, float comparison, addresses, names,
 * number labels and the search for children. Most cases sit at the edge of a range or format,
 * where a simpler calculation would overflow, round differently or accept too much. Only the label
 * and child tests need scene objects, so these two reset the loop first.
 */
using Tempolane.Engine;
using Vay;
using Xunit;

namespace Tempolane.Tests.Core;

public class ValueTests
{
    [Fact]
    public void Colours_are_read_and_written_as_digits()
    {
        Assert.Equal(new Color(1, 0, 0, 128 / 255f), "#FF000080".ToColor());
        // Channels are clamped to 0 to 1 before they are written: 0.5 gives 80, 2 gives FF and -1
        // gives 00.
        Assert.Equal("80FF00", new Color(0.5f, 2, -1).ToRGB());
        Assert.Equal("000000FF", Color.Black.ToRGBA());
        // The leading # and a full set of digits are required, otherwise an ArgumentException
        // follows; a character that is no hex digit gives a FormatException.
        Assert.Throws<ArgumentException>(() => "FF0000".ToColor());
        Assert.Throws<ArgumentException>(() => "#FFF".ToColor());
        Assert.Throws<FormatException>(() => "#GG0000".ToColor());
    }

    /// <summary>
    /// The range has max - min + 1 values, so -20 in 0 to 9 is two full turns and gives 0, and 2 in
    /// 3 to 5 gives 5. In the last case the size is 2147483648, which no longer fits an int.
    /// </summary>
    [Theory]
    [InlineData(-1, 0, 9, 9)]
    [InlineData(10, 0, 9, 0)]
    [InlineData(-20, 0, 9, 0)]
    [InlineData(5, 0, 0, 0)]
    [InlineData(0, 3, 5, 3)]
    [InlineData(6, 3, 5, 3)]
    [InlineData(2, 3, 5, 5)]
    [InlineData(int.MinValue, 0, int.MaxValue, 0)]
    public void Numbers_wrap_with_their_last_value_included(int value, int min, int max, int expected)
    {
        Assert.Equal(expected, value.Repeat(min, max));
        if (min == 0)
        {
            Assert.Equal(expected, value.Repeat(max));
        }
    }

    /// <summary>
    /// The result runs from -180, included, to 180, excluded, and is a whole number: -730 plus two
    /// turns is -10.
    /// </summary>
    [Theory]
    [InlineData(190, -170)]
    [InlineData(180, -180)]
    [InlineData(-180, -180)]
    [InlineData(10.4f, 10)]
    [InlineData(-730, -10)]
    public void Angles_wrap(float angle, float expected) => Assert.Equal(expected, angle.WrapAngle(180));

    [Fact]
    public void Comparing_forgives_rounding_and_no_more()
    {
        Assert.True(MathfUtils.Equal(1, 1.0000005f));
        Assert.True(MathfUtils.LessEqual(2, 2) && MathfUtils.GreaterEqual(2, 2) && !MathfUtils.Less(2, 2));
        // The tolerance grows with the values: 0.0000005 is forgiven next to 1, but 0.000001 is
        // not next to 0.
        Assert.False(MathfUtils.Equal(0, 0.000001f));
        Assert.True(MathfUtils.Greater(0.1f, 0.0999f));
        // The float version turns by exactly 4, giving 2.5; counting the last value in, as the
        // integer version does, would give 3.5.
        Assert.Equal(2.5f, (-1.5f).Repeat(4));
    }

    /// <summary>
    /// Reserved characters and an existing %20 pass unchanged, so an encoded address is not encoded
    /// twice. Others become their UTF-8 bytes, two for é and four for the emoji.
    /// </summary>
    [Theory]
    [InlineData("https://a.b/c?d=e&f=%20#g", "https://a.b/c?d=e&f=%20#g")]
    [InlineData("a b\"<é😀", "a%20b%22%3C%C3%A9%F0%9F%98%80")]
    public void Addresses_keep_their_structure(string address, string expected) => Assert.Equal(expected, address.EncodeURLWithoutRFC3986());

    /// <summary>
    /// A run of capitals stays together except for its last one, which begins the next word: UIRoot
    /// becomes UI Root.
    /// </summary>
    [Theory]
    [InlineData("camelCaseName", "Camel Case Name")]
    [InlineData("UIRootPanel", "UI Root Panel")]
    [InlineData("a", "A")]
    [InlineData("", "")]
    public void Names_are_taken_apart(string name, string expected) => Assert.Equal(expected, name.ToDisplayName());

    [Fact]
    public void Number_labels_show_every_number()
    {
        Loop.Reset();
        var label = new SceneObject("Label", rect: true).Add<RichText>();
        string Plain(Action show)
        {
            show();
            return label.Text;
        }

        Assert.Equal("0", Plain(() => label.SetText(0)));
        // The smallest int and long have no positive counterpart of their type, so a label that
        // simply negated them before writing digits would go wrong.
        Assert.Equal("-2147483648", Plain(() => label.SetText(int.MinValue)));
        Assert.Equal("-9,223,372,036,854,775,808", Plain(() => label.SetTextWithSeparator(long.MinValue, ',')));
        Assert.Equal("18,446,744,073,709,551,615", Plain(() => label.SetTextWithSeparator(ulong.MaxValue, ',')));
        Assert.Equal("999", Plain(() => label.SetTextWithSeparator(999, ',')));
        Assert.Equal("-1.000", Plain(() => label.SetTextWithSeparator(-1000, '.')));
    }

    [Fact]
    public void Children_are_found_by_parts_of_their_names_depth_first()
    {
        Loop.Reset();
        var root = new SceneObject("Stage").Transform;
        var room = new SceneObject("Room", root).Transform;
        var lamp = new SceneObject("Lamp", room).Transform;
        _ = new SceneObject("Lamp2", root);
        // Lamp lies deeper but inside Room, the first child, so the depth-first search meets it
        // before Lamp2. The plain search looks at direct children and finds Lamp2, and
        // FindChildImpl neither descends nor accepts the beginning of a name.
        Assert.Same(lamp, root.FindChildStartsWithRecursive("La"));
        Assert.Equal("Lamp2", root.FindChildStartsWith("La")?.Name);
        Assert.Null(root.FindChildImpl("Lamp"));
        Assert.Equal("Stage/Room/Lamp", lamp.GetFullPath());
    }
}
