/*
 * Drives a TextField with delivered input events and checks its text, its editing state and what
 * it reports. xUnit makes a new instance for each case, so the constructor gives each one a fresh
 * stage, a field in the middle and an empty log, and taps the field so that writing can begin.
 * Tests then type, press keys or compose, and compare Text or _heard. In _heard a plain entry
 * comes from Changed and one with "end " in front from Ended.
 */
using Tempolane.Engine;
using Xunit;

namespace Tempolane.Tests.Engine.Ui;

public class TextFieldTests
{
    private readonly UiStage _stage = new();
    private readonly TextField _field;
    private readonly List<string> _heard = [];

    public TextFieldTests()
    {
        _field = AddField(0);
        _field.Changed.Add(text => _heard.Add(text));
        _field.Ended.Add(text => _heard.Add($"end {text}"));
        // The middle of the 800 by 600 stage, where a field with offset 0 lies. Both callbacks are
        // attached before this tap, and the exact lists in the tests show that the tap itself
        // reports nothing.
        _stage.Tap(400, 300);
    }

    [Fact]
    public void Typing_moving_and_deleting_change_the_text_where_the_caret_is()
    {
        _stage.Type("acd");
        // From behind "acd" two steps lead to behind the a, so "b" makes "abcd". End and Backspace
        // then take the d, Home and Delete the a. Moves of the caret report nothing, hence four
        // entries.
        _stage.Key(Key.Left);
        _stage.Key(Key.Left);
        _stage.Type("b");
        _stage.Key(Key.End);
        _stage.Key(Key.Backspace);
        _stage.Key(Key.Home);
        _stage.Key(Key.Delete);
        Assert.Equal(["acd", "abcd", "abc", "bc"], _heard);

        // From a selection an arrow leads to that end of it.
        _stage.Key(Key.A, KeyModifiers.Control);
        // Were "bc" still selected, the "a" would replace it and leave only "a".
        _stage.Key(Key.Left);
        _stage.Type("a");
        Assert.Equal("abc", _field.Text);
        _stage.Key(Key.A, KeyModifiers.Control);
        _stage.Key(Key.Right);
        _stage.Type("d");
        Assert.Equal("abcd", _field.Text);
        _stage.Key(Key.A, KeyModifiers.Control);
        _stage.Type("𝄞");
        // The sign is a surrogate pair of two UTF-16 units. One Backspace has to take both, or
        // half a character would stay behind.
        _stage.Key(Key.Backspace);
        Assert.Equal("", _field.Text);
    }

    /// <summary>A family, a flag, a skin colour and an accent of its own: each is one character to who wrote it.</summary>
    [Theory]
    [InlineData("👨‍👩‍👧‍👦")]
    [InlineData("🇯🇵")]
    [InlineData("👋🏽")]
    [InlineData("e\u0301")]
    public void What_looks_like_one_character_is_edited_as_one(string character)
    {
        _stage.Type($"a{character}b");
        // The first step passes the b, the second has to pass the whole character, however many
        // units it has. Only then does the dash land right behind the a.
        _stage.Key(Key.Left);
        _stage.Key(Key.Left);
        _stage.Type("-");
        Assert.Equal($"a-{character}b", _field.Text);
        _stage.Key(Key.Delete);
        Assert.Equal("a-b", _field.Text);
        _stage.Type(character);
        _stage.Key(Key.Backspace);
        Assert.Equal("a-b", _field.Text);

        // The limit still counts units, and leaves out what does not fit whole.
        _field.MaxLength = 3 + character.Length - 1;
        _stage.Type(character);
        Assert.Equal("a-b", _field.Text);
        _field.MaxLength++;
        _stage.Type(character);
        Assert.Equal($"a-{character}b", _field.Text);
    }

    [Fact]
    public void Return_begins_a_line_where_there_may_be_several()
    {
        // Set while the field is already being edited, and it holds from the next Return on. The
        // line break is heard as a change and no "end" follows.
        _field.Multiline = true;
        _stage.Type("a");
        _stage.Key(Key.Return);
        _stage.Type("b");
        Assert.Equal(["a", "a\n", "a\nb"], _heard);
    }

    [Fact]
    public void An_input_method_composes_before_it_inserts()
    {
        _stage.Type("a");
        Compose("にほ");
        // What is being composed shows in the label only. Text keeps to what was inserted, so
        // callers never read an unfinished word.
        Assert.Equal(("a", "aにほ"), (_field.Text, _field.Label.Text));
        // While a composition is open these keys belong to the input method: Backspace leaves the
        // a alone, and Return and Tab do not end the editing.
        _stage.Key(Key.Backspace);
        _stage.Key(Key.Return);
        _stage.Key(Key.Tab);
        Assert.Equal("a", _field.Text);
        Assert.True(_field.IsEditing);
        // An empty composition closes the open one. The finished word then comes as ordinary text,
        // so it is heard as one change.
        Compose("");
        _stage.Type("日本");
        Assert.Equal(["a", "a日本"], _heard);
    }

    [Fact]
    public void Limits_hold_for_typed_and_pasted_text()
    {
        _field.MaxLength = 5;
        _field.Content = TextContent.Digits;
        // The field reads the clipboard through this static delegate, so the test needs none from
        // the system.
        TextField.ReadClipboard = () => "12-34\n567";
        _stage.Type("9x");
        _stage.Key(Key.V, KeyModifiers.Control);
        // Characters are sorted out before the limit cuts: "12-34\n567" becomes "1234567", and
        // behind the 9 there is room for four. Cut first, "12-3" would leave only "9123".
        Assert.Equal("91234", _field.Text);

        // What is selected makes room for what replaces it.
        _stage.Key(Key.A, KeyModifiers.Control);
        _stage.Type("67");
        Assert.Equal("67", _field.Text);

        // Half a character is none.
        _field.Content = TextContent.Any;
        // "67" and "89" make 4 of 5 units. The sign needs two, so it is left out whole.
        _stage.Type("89𝄞");
        Assert.Equal("6789", _field.Text);
    }

    [Fact]
    public void What_opens_over_a_field_takes_its_keys_until_it_closes()
    {
        var heard = new List<string>();
        TextField.ReadClipboard = static () => "pasted";
        EventSystem.BackPressed += () => heard.Add("back");
        _stage.Type("ab");
        // Covers the whole stage, so it lies over the field that is still being edited.
        var question = _stage.Add<HitArea>("Question", 0, 0, 800, 600).Object;
        var yes = _stage.Add<HitArea>("Yes", 300, 250, 200, 100, question).Object;
        yes.Add<Button>().Clicked.Add(() => heard.Add("yes"));
        yes.Add<DefaultFocus>();
        _stage.Frame();

        _stage.Type("c");
        _stage.Key(Key.V, KeyModifiers.Control);
        _stage.Key(Key.Backspace);
        _stage.Key(Key.Escape);
        _stage.Key(Key.Return);
        // Key only sends the press, so the release that completes the Return is delivered by hand.
        EventSystem.Deliver([new InputEvent(InputKind.KeyUp, GameTime.RealNow) { Key = Key.Return }]);
        Assert.Equal(["back", "yes"], heard);
        // The field has lost its keys but not its editing state, which is why "c" below arrives
        // without another tap.
        Assert.Equal(("ab", true), (_field.Text, _field.IsEditing));

        question.SetActive(false);
        _stage.Type("c");
        Assert.Equal("abc", _field.Text);

        // What an input method has begun is finished where it began.
        Compose("よ");
        question.SetActive(true);
        // This text ends the composition begun before the question opened, so it still goes to the
        // field. The "d" after it belongs to no composition and is kept out.
        _stage.Type("夜");
        _stage.Type("d");
        Assert.Equal("abc夜", _field.Text);
        question.SetActive(false);
        Compose("よ");
        question.SetActive(true);
        // Losing the window's focus ends the open composition, so Escape is heard as "back" again.
        EventSystem.Deliver([new InputEvent(InputKind.FocusLost, GameTime.RealNow)]);
        _stage.Key(Key.Escape);
        Assert.Equal(["back", "yes", "back"], heard);
    }

    [Fact]
    public void Return_and_touches_elsewhere_end_the_writing()
    {
        _stage.Type("<b>x");
        _stage.Key(Key.Return);
        Assert.False(_field.IsEditing);
        _stage.Tap(400, 300);
        // The second "end" comes without a change before it: Ended reports each end of editing,
        // even if the text is the same.
        _stage.Tap(10, 10);
        Assert.Equal(["<b>x", "end <b>x", "end <b>x"], _heard);
        // All four typed characters are shown, so the label does not take "<b>" for markup.
        Assert.Equal(4, _field.Label.CharacterCount);
        _stage.Type("lost");
        Assert.Equal("<b>x", _field.Text);
    }

    [Fact]
    public void A_field_that_the_arrows_reach_takes_what_is_typed()
    {
        _stage.Type("Ro");
        _stage.Key(Key.Return);
        _stage.Type("lost");
        // After Return typing is lost, until an arrow key leads back to the field. What is typed
        // then goes on behind "Ro".
        _stage.Key(Key.Up);
        _stage.Type("bin");
        Assert.Equal((true, "Robin"), (_field.IsEditing, _field.Text));
        _stage.Key(Key.Escape);
        _stage.Key(Key.Backspace);
        Assert.Equal("Robi", _field.Text);
    }

    [Fact]
    public void The_only_field_takes_what_is_typed_whatever_was_pressed()
    {
        // Switched off while TakesTyping is set, so that the field comes on with it already in
        // place.
        _field.Object.SetActive(false);
        _field.TakesTyping = true;
        _field.Object.SetActive(true);
        _stage.Tap(10, 10);
        _stage.Type("Ro");
        Assert.Equal((true, "Ro"), (_field.IsEditing, _field.Text));

        _stage.Tap(10, 10);
        // A field that cannot be used, or whose object is off, takes nothing. Once usable again it
        // goes on behind "Ro" without a tap.
        _field.Interactable = false;
        _stage.Type("lost");
        _field.Interactable = true;
        _stage.Type("bin");
        _field.Object.SetActive(false);
        _stage.Type("lost");
        Assert.Equal("Robin", _field.Text);
    }

    [Theory]
    [InlineData(Key.Tab)]
    [InlineData(Key.Down)]
    public void Keys_lead_on_to_the_next_field(Key key)
    {
        // Heights grow upwards, so this field stands 100 below the first and is the next one for
        // Down as well as for Tab.
        var next = AddField(-100);
        _stage.Type("Mira");
        _stage.Key(key);
        _stage.Type("1234");
        Assert.Equal(("Mira", "1234", false), (_field.Text, next.Text, _field.IsEditing));
    }

    private TextField AddField(float y)
    {
        var box = SceneObject.Create("Field", rect: true);
        box.Add<HitArea>();
        var label = SceneObject.Create("Label", rect: true);
        label.Transform.SetParent(box.Transform, false);
        label.Rect.Stretch();
        var field = box.Add<TextField>();
        field.Label = label.Add<RichText>();
        (box.Rect.SizeDelta, box.Rect.AnchoredPosition) = (new(300, 60), new(0, y));
        // The box joins the stage once its label, size and place are set, and is awakened after
        // that, so the field wakes up complete.
        box.Transform.SetParent(_stage.Root.Transform, false);
        box.Awaken();
        return field;
    }

    /// <summary>
    /// Puts the caret behind the composed text, counted in UTF-16 units. An empty text ends the
    /// composition.
    /// </summary>
    private static void Compose(string text) =>
        EventSystem.Deliver([new InputEvent(InputKind.Composition, GameTime.RealNow) { Text = text, CompositionCaret = text.Length }]);
}
