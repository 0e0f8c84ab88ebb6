/*
 * Checks that the texts players read name keys by the characters on their own keyboard. The
 * constructor replaces the static KeyPlaces.FindCharacter with a Dvorak lookup, the tests read
 * texts, pages and key caps through it, and Dispose puts the saved lookup back, because a static
 * value would otherwise carry over into later tests.
 */
using System.Text;
using System.Text.RegularExpressions;
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Ui;

/// <summary>What players read about keys names what is engraved on theirs.</summary>
public sealed partial class KeyLabelTests : ScreenFixture
{
    private const string Places = "SDFJKLWERUIO";
    private const string Dvorak = "OEUHTN,.PGCR";
    private readonly Func<Key, Rune?> _usual = KeyPlaces.FindCharacter;

    /// <summary>
    /// The two constants are parallel: the character at a place's index in Places is the one
    /// engraved there, so F at index 2 gives U. A name that is not found, such as Tab, gives null.
    /// </summary>
    public KeyLabelTests() => KeyPlaces.FindCharacter = static place =>
        Places.IndexOf(place.ToString(), StringComparison.Ordinal) is >= 0 and var index ? new Rune(Dvorak[index]) : null;

    [Fact]
    public void Texts_caps_and_pages_follow_the_keyboard()
    {
        Assert.Equal("U, H or a click. Esc stops.", MasterManager.GetText("TXT_UI@Timing_Tap_Desc"));
        var page = new SceneObject("Page", rect: true).Add<RichText>();
        page.Text = PageText.Read(LocalPages.Read(LocalPages.Help)).Text;
        Assert.Contains("Flick: ,, ., P or G, C, R.", page.PlainText);

        var lesson = Assets.Get<SceneTemplate>("TutorialLesson")!.Instantiate();
        Seconds(0.1);
        Assert.Equal("OEUHTN", string.Concat(lesson.GetAllInChildren<KeyLabel>(includeInactive: true).Select(cap => cap.Get<RichText>()!.Text)));
    }

    [Fact]
    public void No_text_names_a_key_by_its_letter() =>
        Assert.DoesNotContain(File.ReadLines(Assets.FindFile("TextUiTable.csv")!), static line => LetterAlone.IsMatch(line));

    /// <summary>Keys without a character have names, and a keyboard nobody knows is a usual one.</summary>
    [Theory]
    [InlineData(Key.Tab, "Tab")]
    [InlineData(Key.Left, "Left")]
    [InlineData(Key.S, "S")]
    public void A_usual_keyboard_has_usual_names(Key place, string label)
    {
        KeyPlaces.FindCharacter = _usual;
        Assert.Equal(label, KeyPlaces.Label(place));
    }

    /// <summary>
    /// Matches one of these capitals standing alone, as in "Press F", unless the opening of a key
    /// tag comes right before it.
    /// </summary>
    [GeneratedRegex("(?<!<key=)\\b[FJKLWERU]\\b")]
    private static partial Regex LetterAlone { get; }

    public override void Dispose()
    {
        KeyPlaces.FindCharacter = _usual;
        base.Dispose();
    }
}
