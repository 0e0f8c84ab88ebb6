/*
 * Checks a text control that reads marks such as color and size, breaks lines, shrinks, fades
 * single characters and writes numbers. The constructor puts one text of size 32 into a box of 400
 * by 300, aligned to the top, and most tests set its options and read back widths, places and
 * lines. Shown gives the characters without their marks. Where only the picture can tell, the
 * tests draw the stage and look for bright pixels, as Columns does.
 */
using System.Numerics;
using SkiaSharp;
using Tempolane.Engine;
using Xunit;

namespace Tempolane.Tests.Engine.Ui;

public class RichTextTests
{
    private readonly UiStage _stage = new();
    private readonly RichText _text;

    public RichTextTests()
    {
        _text = _stage.Add<RichText>("Text", 0, 0, 400, 300);
        _text.Size = 32;
        _text.VerticalAlign = VerticalAlign.Top;
    }

    /// <summary>
    /// A mark that is not known stays as text, and so does a lone "&lt;". Within noparse even known
    /// marks are shown, and "\r\n" counts as one line break.
    /// </summary>
    [Theory]
    [InlineData("plain", "plain")]
    [InlineData("a<color=red>b</color>c", "abc")]
    [InlineData("a<#FF00AA>b</color>c", "abc")]
    [InlineData("<b>a</b><size=50%>b</size>", "ab")]
    [InlineData("a<br>b\r\nc", "a\nb\nc")]
    [InlineData("1 < 2 and 3 > 2", "1 < 2 and 3 > 2")]
    [InlineData("<unknown>a</unknown>", "<unknown>a</unknown>")]
    [InlineData("<noparse><b>a</b></noparse>b", "<b>a</b>b")]
    [InlineData("a<", "a<")]
    [InlineData("", "")]
    public void Marks_are_not_shown_and_everything_else_is(string source, string shown)
    {
        _text.Text = source;
        Assert.Equal(shown.Length, _text.CharacterCount);
        Assert.Equal(shown, Shown());
    }

    [Fact]
    public void An_accent_of_its_own_is_drawn_on_its_letter()
    {
        _text.Text = "aéb";
        var end = _text.PlaceOf(2);
        // The same word with the accent as a character of its own: four characters in the source,
        // three shown.
        _text.Text = "ae\u0301b";
        Assert.Equal(3, _text.CharacterCount);
        Assert.Equal(end, _text.PlaceOf(2));
        // Places count shown characters. The b is number 2 among them but stands at 3 in the
        // source, behind the a, the e and the accent.
        Assert.Equal(3, _text.SourceOf(2));
    }

    [Fact]
    public void Accents_join_their_letters_however_often_memory_is_tidied()
    {
        foreach (var letter in "aeiounycszAEIOUαωкг")
        {
            _text.Text = $"{letter}\u0301b";
            Assert.Equal(2, _text.CharacterCount);
            // Collecting and finalizing after each letter would bring to light an object that is
            // freed while the text still needs it.
            GC.Collect();
            GC.WaitForPendingFinalizers();
        }
    }

    /// <summary>
    /// With the size of 32 all three mean 64, so the word becomes twice as wide.
    /// </summary>
    [Theory]
    [InlineData("64")]
    [InlineData("200%")]
    [InlineData("+32")]
    public void Sizes_are_numbers_shares_or_steps(string size)
    {
        _text.Text = "wide";
        var width = _text.PreferredWidth;
        _text.Text = $"<size={size}>wide</size>";
        Assert.Equal(2 * width, _text.PreferredWidth, 0.5f);
    }

    [Theory]
    [InlineData(TextAlign.Left, VerticalAlign.Top, 0)]
    [InlineData(TextAlign.Center, VerticalAlign.Middle, 0.5f)]
    [InlineData(TextAlign.Right, VerticalAlign.Bottom, 1)]
    public void Text_stands_where_it_is_aligned(TextAlign align, VerticalAlign vertical, float share)
    {
        _text.Text = "word";
        // The start is measured at the top left, before the alignment changes. The room is what
        // the box has left over beside the text.
        var (start, room) = (_text.PlaceOf(0), _text.Rect.Size - new Vector2(_text.PreferredWidth, _text.PreferredHeight));
        (_text.Align, _text.VerticalAlign) = (align, vertical);
        var place = _text.PlaceOf(0) - start;
        // Y runs upwards, so a text that moves down by its share of the room has a negative
        // change.
        Assert.Equal((room.X * share, -room.Y * share), (place.X, place.Y), (a, b) => MathF.Abs(a.Item1 - b.Item1) + MathF.Abs(a.Item2 - b.Item2) < 0.1f);
    }

    [Fact]
    public void Letters_that_no_font_has_are_question_marks_and_not_blank()
    {
        _text.Text = "??";
        var width = _text.PreferredWidth;
        // Each of the two letters takes two chars in the string but counts as one character, so
        // the width is that of two question marks.
        _text.Text = "\U00016D43\U00016D44";
        Assert.Equal(width, _text.PreferredWidth);
    }

    [Fact]
    public void A_player_cannot_leave_literal_text()
    {
        _text.Text = RichText.Literal("<b>x</noparse><color=red>") + "<b>y</b>";
        // Literal puts an invisible space behind the "<" of the closing noparse, so the player's
        // text cannot end its own protection. The marks added after it work as usual.
        Assert.Equal("<b>x<\u200B/noparse><color=red>y", Shown());
    }

    [Fact]
    public void Lines_break_between_words_and_say_what_they_hold()
    {
        _text.Wrap = true;
        _text.Text = "one two three four five six seven eight nine ten";
        var lines = _text.Lines.ToArray();
        Assert.True(lines.Length > 1);
        // The counts add up to the whole text, so the spaces at the breaks belong to a line too.
        Assert.Equal(_text.CharacterCount, lines.Sum(line => line.Count));
        Assert.All(lines, line => Assert.True(line.Width <= 400));
        Assert.All(lines.Skip(1), line => Assert.Equal(' ', _text.Text[line.First - 1]));
        Assert.Equal(lines.Length * lines[0].Height, _text.PreferredHeight, 0.01f);

        _text.Wrap = false;
        Assert.Equal(1, _text.Lines.Length);
        Assert.True(_text.PreferredWidth > 400);
        // A word without any space, wider than the box, has to be broken within.
        _text.Text = "wwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwwww";
        _text.Wrap = true;
        Assert.True(_text.Lines.Length > 1);
    }

    [Fact]
    public void A_centred_text_has_lines_of_about_the_same_length_and_cuts_no_word()
    {
        (_text.Wrap, _text.Text) = (true, "These words fill one whole line of it, and one remains");
        var before = _text.Lines.ToArray();
        _text.Align = TextAlign.Center;
        var after = _text.Lines.ToArray();
        // Centring evens the lines out without adding one: the longest becomes shorter and the
        // shortest longer.
        Assert.Equal(before.Length, after.Length);
        Assert.True(after.Max(line => line.Width) < before.Max(line => line.Width));
        Assert.True(after.Min(line => line.Width) > before.Min(line => line.Width));

        // Evening out would be tempted to split the long word to match the short "a"; a line may
        // still begin only after a space.
        _text.Text = "Donaudampfschifffahrts a";
        Assert.All(_text.Lines.ToArray().Skip(1), line => Assert.Equal(' ', _text.Text[line.First - 1]));
    }

    /// <summary>
    /// Two spaces behind the bullet or number make a list item, one does not. In an item the second
    /// line begins below character 3 or 5, the first behind the mark; otherwise it begins at the
    /// left edge.
    /// </summary>
    [Theory]
    [InlineData("•  ", true)]
    [InlineData("12.  ", true)]
    [InlineData("12. ", false)]
    public void A_list_items_further_lines_begin_below_its_words(string mark, bool isItem)
    {
        _text.Wrap = true;
        _text.Text = mark + "one two three four five six seven eight nine ten\nnext";
        Assert.True(_text.Lines.Length > 2);
        Assert.All(_text.Lines.ToArray(), line => Assert.True(line.Width <= 400));
        Assert.Equal(_text.PlaceOf(isItem ? mark.Length : 0).X, _text.PlaceOf(_text.Lines[1].First).X, 0.01f);
        // The line break ends the item, so "next" is back at the left edge.
        Assert.Equal(_text.PlaceOf(0).X, _text.PlaceOf(_text.Lines[^1].First).X);
    }

    [Fact]
    public void Lines_end_after_a_hyphen_and_in_Japanese_anywhere_but_before_its_full_stop()
    {
        // The arguments are the characters before and after the possible break, given as code
        // points so that an emoji fits too.
        Assert.True(LineBreaks.IsAllowed('-', 'a'));
        Assert.True(LineBreaks.IsAllowed('歌', 'う'));
        Assert.True(LineBreaks.IsAllowed('a', 0x1F600));
        Assert.False(LineBreaks.IsAllowed('う', '。'));
        Assert.False(LineBreaks.IsAllowed('「', '歌'));
        Assert.False(LineBreaks.IsAllowed('a', 'b'));
    }

    [Fact]
    public void A_hyphen_that_begins_a_word_stays_with_it_at_any_width()
    {
        var ends = new HashSet<string>();
        _text.Text = "Start the well-known game with --data DIR or -5";
        for (var width = 180; width < 700; width++)
        {
            _text.Rect.SizeDelta = new Vector2(width, 300);
            _stage.Frame();
            // Collects the last word of each line at each width, which shows all the places where
            // the text was broken.
            ends.UnionWith(_text.Lines.ToArray().Select(line => Shown().Substring(line.First, line.Count).Trim().Split(' ')[^1]));
        }

        // Only "well-" may stand at an end with its hyphen; "--" or "-" alone would mean a word
        // was torn from its hyphen.
        Assert.Equal(["well-"], ends.Where(word => word.EndsWith('-')));
        // Guards against an empty success: the widths did produce breaks right before "--data" and
        // "-5".
        Assert.True(ends.IsSupersetOf(["--data", "-5", "with", "or"]));
    }

    [Fact]
    public void A_text_shrinks_to_fit_but_not_below_its_smallest_size()
    {
        _text.Wrap = false;
        _text.Text = "A title that is much too long for it";
        _text.SmallestSize = 8;
        Assert.InRange(_text.ShownSize, 8, 31);
        Assert.True(_text.Lines[0].Width <= 400.5f);
        // The text still does not fit at 30, but the size stops there.
        _text.SmallestSize = 30;
        Assert.Equal(30, _text.ShownSize);
    }

    [Fact]
    public void Characters_appear_one_by_one_and_fade_by_themselves()
    {
        _text.Text = "<color=#FFFFFF>III</color> I";
        Assert.Equal(4, Columns());
        _text.VisibleCharacters = 2;
        Assert.Equal(2, Columns());
        Assert.True(_text.IsCharacterVisible(1));
        Assert.False(_text.IsCharacterVisible(2));
        _text.VisibleCharacters = int.MaxValue;
        // Number 3 is the space, which is never visible, even with all characters released.
        Assert.False(_text.IsCharacterVisible(3));
        _text.SetCharacterAlpha(0, 0);
        Assert.Equal(3, Columns());
        _text.ResetCharacterAlphas();
        Assert.Equal(4, Columns());
    }

    /// <summary>
    /// The separators are expected to be the same whatever the culture of the machine, and an empty
    /// format writes the plain number.
    /// </summary>
    [Theory]
    [InlineData(1234567, "N0", "1,234,567")]
    [InlineData(7, "D2", "07")]
    [InlineData(-5, "", "-5")]
    public void Numbers_are_written_alike_everywhere(long value, string format, string shown)
    {
        _text.SetNumber(value, format);
        Assert.Equal(shown, _text.Text);
    }

    [Fact]
    public void A_running_number_leaves_no_garbage()
    {
        using var bitmap = new SKBitmap(800, 600);
        using var target = new SKCanvas(bitmap);
        // Runs the same numbers once before measuring, so that whatever is made on first use is
        // already there.
        for (var i = 0; i < 300; i++)
        {
            Count(i);
        }

        Garbage.AssertNone(() =>
        {
            for (var i = 0; i < 300; i++)
            {
                Count(i);
            }
        });

        void Count(int i)
        {
            _text.SetNumber(123_456 + i * 7, "N0");
            Loop.Current.RunFrame();
            UiStage.DrawScreen(target);
        }
    }

    /// <summary>
    /// The letters W are too wide for the box, which spans 100 to 300. With any alignment the
    /// shortened text should begin at its left edge and nearly fill it.
    /// </summary>
    [Theory]
    [InlineData(TextAlign.Left, 12)]
    [InlineData(TextAlign.Left, 7)]
    [InlineData(TextAlign.Center, 12)]
    [InlineData(TextAlign.Right, 12)]
    public void Text_that_ends_in_dots_stays_inside_and_leaves_no_gap(TextAlign align, int letters)
    {
        var text = _stage.Add<RichText>("Name", 100, 0, 200, 60);
        (text.Size, text.Align, text.Wrap, text.Overflow, text.Text) = (32, align, false, TextOverflow.Dots, new string('W', letters));
        _stage.Frame();
        using var picture = _stage.Draw();
        // The columns of the picture that hold at least one bright pixel, from left to right.
        var lit = Enumerable.Range(0, picture.Width).Where(x => Enumerable.Range(0, picture.Height).Any(y => picture.GetPixel(x, y).Red > 128)).ToList();
        Assert.InRange(lit[0], 100, 104);
        Assert.InRange(lit[^1], 250, 300);
        // A jump of 10 or more between lit columns would be a hole between the letters and the
        // dots.
        Assert.True(lit.Zip(lit.Skip(1), (left, right) => right - left).Max() < 10);
    }

    /// <summary>
    /// Goes by code points, so a character that takes two chars comes out whole.
    /// </summary>
    private string Shown() => string.Concat(Enumerable.Range(0, _text.CharacterCount).Select(i => char.ConvertFromUtf32(_text.CodeAt(i))));

    // Number of separate strokes that the picture shows from left to right.
    private int Columns()
    {
        _stage.Frame();
        using var picture = _stage.Draw();
        var columns = 0;
        var wasLit = false;
        for (var x = 0; x < 400; x++)
        {
            var lit = false;
            for (var y = 0; y < picture.Height && !lit; y++)
            {
                lit = picture.GetPixel(x, y).Red > 128;
            }

            // Counts only the step from dark to lit, so a stroke several pixels wide counts once.
            columns += lit && !wasLit ? 1 : 0;
            wasLit = lit;
        }

        return columns;
    }
}
