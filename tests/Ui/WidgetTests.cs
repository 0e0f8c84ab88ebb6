/*
 * Drives buttons, gauges and texts through the real engine and compares what they report with what
 * is expected. The button tests run inside Play, which opens a temporary scene offscreen and hands
 * over a scripted player and the button; Listen turns the button's events into a list of words.
 * The gauge and text tests need no window: they reset the loop and build their objects directly.
 */
using System.Numerics;
using R3;
using Tempolane.Engine;
using Tempolane.Tests.Engine;
using Vay;

namespace Tempolane.Tests.Ui;

/// <summary>Buttons and texts in a window of their own, under the game's real canvases.</summary>
public class WidgetTests
{
    /// <summary>
    /// The group is anchored at the centre, which is why tests can hit the button at
    /// Canvas.ScreenSize / 2. Its AlphaGroup is the parent that the "group" case switches off.
    /// </summary>
    private const string Screen = """
        <Scene>
          <GlobalCanvas template="GlobalCanvas"/>
          <Ui>
            <Canvas/>
            <Group anchor="center" size="400 200"><AlphaGroup/><Press><HitArea/><UIButton/></Press></Group>
          </Ui>
        </Scene>
        """;

    /// <summary>
    /// A raised guard or a button that is not interactable silences everything. A group that is not
    /// interactable still lets the press and the short click through and holds back just the click.
    /// </summary>
    [Theory]
    [InlineData("", "press short click")]
    [InlineData("guard", "")]
    [InlineData("deaf", "")]
    [InlineData("group", "press short")]
    public void Screens_hear_of_a_button_only_while_nothing_forbids_it(string forbids, string heard) => Play((player, button) =>
    {
        var diary = Listen(button);
        button.Interactable = forbids != "deaf";
        button.Object.GetInParents<AlphaGroup>()!.Interactable = forbids != "group";
        if (forbids == "guard")
        {
            GlobalCanvasManager.Instance!.InputGuard.Activate();
        }

        // Past the guard's own surface, as a click sent by code goes.
        var pointer = new PointerEvent();
        // ToArray takes a copy of the handlers first, so a handler that changes the components
        // can't disturb the loop.
        foreach (var press in button.Object.Components.OfType<IPointerPress>().ToArray())
        {
            press.OnPointerPress(pointer);
        }

        // Two frames between press and release keep the press brief enough to count as short.
        player.Frames(2);
        foreach (var release in button.Object.Components.OfType<IPointerRelease>().ToArray())
        {
            release.OnPointerRelease(pointer);
        }

        button.OnPointerClick(pointer);
        Assert.Equal(heard, string.Join(' ', diary));
    });

    /// <summary>
    /// The click comes at each of these lengths. At 0.15 seconds a short click joins it, at 1.2 a
    /// long press comes before it, and 0.5 lies between the two and gets neither.
    /// </summary>
    [Theory]
    [InlineData(0.15, "press short click")]
    [InlineData(0.5, "press click")]
    [InlineData(1.2, "press long click")]
    public void Presses_are_told_apart_by_their_length(double seconds, string heard) => Play((player, button) =>
    {
        var diary = Listen(button);
        player.Press("Press", seconds);
        Assert.Equal(heard, string.Join(' ', diary));
    });

    /// <summary>
    /// The first press gives "press short click". The second adds its "press" but no further short
    /// or plain click; held for 1.2 seconds it still adds "long".
    /// </summary>
    [Theory]
    [InlineData(0.05, "press short click press")]
    [InlineData(1.2, "press short click press long")]
    public void The_second_press_of_a_double_click_can_only_be_held(double seconds, string heard) => Play((player, button) =>
    {
        var diary = Listen(button);
        player.Press("Press", 0.05).Press("Press", seconds);
        Assert.Equal(heard, string.Join(' ', diary));
    });

    [Fact]
    public void A_held_button_repeats_and_a_short_press_counts_once() => Play((player, button) =>
    {
        var count = 0;
        button.OnAcceptedRepeatAsObservable(50).Subscribe(_ => count++);
        player.Press("Press", 0.22);
        Assert.Equal(1, count);
        // Up follows Down with no frames asked for in between, and the press must still count
        // once, which takes the total from 1 to 2.
        player.Down(Canvas.ScreenSize / 2).Up(Canvas.ScreenSize / 2).Frames(2);
        Assert.Equal(2, count);
        count = 0;
        player.Press("Press", 1);
        Assert.InRange(count, 13, 20);

        // It went while it was held.
        player.Down(Canvas.ScreenSize / 2).Frames(2);
        button.Object.SetActive(false);
        button.Object.SetActive(true);
        // Counting restarts after the button has been switched off and on, so what is measured is
        // whether the old hold goes on repeating while the pointer is still down.
        count = 0;
        player.Seconds(0.5).Up(Canvas.ScreenSize / 2);
        Assert.Equal(0, count);
    });

    [Fact]
    public void The_first_click_that_raises_the_guard_is_the_last_one() => Play((_, button) =>
    {
        var count = 0;
        // With autoGuard the first accepted click raises the input guard, so the second click is
        // dropped and the count stays at 1. Nothing lowers the guard by itself here; after
        // Deactivate the third click gets through.
        button.OnAcceptedClickAsObservable(autoGuard: true).Subscribe(_ => count++);
        EventSystemUtility.Click(button);
        EventSystemUtility.Click(button);
        Assert.Equal(1, count);
        GlobalCanvasManager.Instance!.InputGuard.Deactivate();
        EventSystemUtility.Click(button);
        Assert.Equal(2, count);
    });

    [Fact]
    public void A_touch_leaves_sparks_for_a_moment() => Play((player, button) =>
    {
        var effects = GlobalCanvasManager.Instance!.Object.GetInChildren<TapEffectDrawer>()!;
        player.Down(new Vector2(200, 180)).Frames(9);
        GraphicsDevice.Current!.Save("tap");
        // Two particle systems must have live particles while the touch is held, and none 1.5
        // seconds after it ends. Sparkling looks just at the direct children of the drawer.
        Assert.Equal(2, Sparkling());
        player.Up(new Vector2(200, 180)).Seconds(1.5);
        Assert.Equal(0, Sparkling());

        int Sparkling() => effects.Transform.Children.Count(child => child.Object.Get<ParticleSystem>() is { ParticleCount: > 0 });
    });

    /// <summary>
    /// The bar is 100 wide at full value: 5 of 10 gives 50, 20 of 10 stops at 100, and 0 of 0 must
    /// give 0 although the ratio is undefined.
    /// </summary>
    [Theory]
    [InlineData(5, 10, 50)]
    [InlineData(20, 10, 100)]
    [InlineData(0, 0, 0)]
    public void A_gauge_is_as_long_as_its_value(long value, long most, float width)
    {
        Loop.Reset();
        var gauge = SceneText.Template("<Gauge size='100 10'><UISimpleGauge _frame='.' _gaugeImage='Bar'/><Bar size='100 10'/></Gauge>").Instantiate<UISimpleGauge>();
        gauge.SetValue(value, most);
        Assert.Equal(width, gauge.Object.Find("Bar")!.Rect.Width);
    }

    [Fact]
    public void Texts_follow_their_ids()
    {
        Loop.Reset();
        var plain = SceneObject.Create("Plain", rect: true).Add<UIText>();
        // An id without a text shows itself. Once TextId is set, SetTextById leaves the text
        // alone, and it takes another assignment to TextId to change it.
        plain.TextId = "TXT_UI@Nobody_Knows";
        Assert.Equal("TXT_UI@Nobody_Knows", plain.Text);
        plain.SetTextById("other");
        Assert.Equal("TXT_UI@Nobody_Knows", plain.Text);
        plain.TextId = "other";
        Assert.Equal("other", plain.Text);

        var home = SceneObject.Create("Rich", rect: true);
        home.Add<RichText>();
        var rich = home.Add<UITextPro>();
        var changes = 0;
        rich.OnTextChangedObservable().Subscribe(_ => changes++);
        // The chained assignment calls the setter twice with "same". Both calls are reported
        // although the second changes nothing, and SetTextById makes the third.
        rich.Text = rich.Text = "same";
        rich.SetTextById("new");
        Assert.Equal((3, "new"), (changes, rich.Text));
    }

    [Theory]
    [InlineData("Cre\u0300me Bru\u0302le\u0301e")]
    [InlineData("Family \U0001F468\u200D\U0001F469\u200D\U0001F467 time")]
    [InlineData("One <color=Gold>golden word on two lines</color> of the card")]
    public void A_typed_text_is_complete_at_its_end(string title)
    {
        Loop.Reset();
        var typed = SceneText.Template("<Title size='300 40'><UIVayText _richText='Text' _cursor='Cursor'/><Text><RichText/></Text><Cursor size='4 40'/></Title>").Instantiate<UIVayText>();
        typed.SetTextDirect(title);
        typed.Go(timeFlg: true);
        var text = typed.Object.GetInChildren<RichText>()!;
        // 90 frames of 1/60 second give the typing 1.5 seconds to finish. The titles hold
        // combining accents, a joined emoji and a colour tag, which must all come out whole.
        for (var frame = 0; frame < 90; frame++)
        {
            Loop.Current.RunFrame(1 / 60.0);
        }

        Assert.Equal(title, text.Text);
        // The text and the cursor are the two children, and one of them must be inactive once the
        // typing is over.
        Assert.Single(typed.Transform.Children, static part => part.Object.ActiveSelf);
    }

    private static List<string> Listen(UIButton button)
    {
        var diary = new List<string>();
        button.OnAcceptedPressAsObservable().Subscribe(_ => diary.Add("press"));
        button.OnAcceptedLongPressAsObservable().Subscribe(_ => diary.Add("long"));
        button.OnAcceptedShortClickAsObservable().Subscribe(_ => diary.Add("short"));
        button.OnAcceptedClickAsObservable().Subscribe(_ => diary.Add("click"));
        return diary;
    }

    private static void Play(Action<ScriptedDriver, UIButton> script) => Offscreen.Run((window, _) =>
    {
        var folder = Directory.CreateTempSubdirectory("widgets-");
        try
        {
            // The screen size has to match the window before the scene opens, because the tests
            // derive their pointer positions from it.
            Canvas.ScreenSize = new Vector2(window.Width, window.Height);
            File.WriteAllText(Path.Combine(folder.FullName, "ButtonTest.scene.xml"), Screen);
            Assets.AddFolder(AssetFolder.Find());
            Assets.AddFolder(folder.FullName);
            var scene = ScenePreview.Open("ButtonTest")!;
            // Three frames run before the script starts, so the scene has been updated before the
            // first input.
            script(new ScriptedDriver().Frames(3), scene.FindObject("Press")!.Get<UIButton>()!);
        }
        finally
        {
            // The folder is taken out of the assets before it is deleted, and both happen even
            // when an assertion fails, so that no later test finds this scene.
            Assets.RemoveFolder(folder.FullName);
            folder.Delete(recursive: true);
        }
    });
}
