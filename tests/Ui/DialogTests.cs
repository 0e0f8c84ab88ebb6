/*
 * Opens dialogs in a sample scene and checks how they block input, which answer they give and what
 * becomes of them when their owner or reason goes away. Play prepares the scene and hands each
 * script a player that taps and lets time pass, a function that reads the answer shown in the
 * scene, and one that saves a picture. Time moves only when the player runs frames. An answer is a
 * task, so its Result is read after enough frames have passed; reading it earlier would wait on
 * the very thread that has to run them.
 */
using System.Numerics;
using MSJoin;
using PBAApiMatchingPrep;
using PBCommon;
using R3;
using Tempolane.Engine;
using Vay;
using Vay.Network;
using Xunit;

namespace Tempolane.Tests.Ui;

/// <summary>Dialogs as a player and a screen know them: opened in one line, answered or taken away, never stuck.</summary>
public class DialogTests
{
    private static bool IsBlocked => GlobalCanvasManager.Instance!.OverallGuard.IsGuarding;

    private static NewDialogManager Dialogs => NewDialogManager.I;

    [Fact]
    public void A_dialog_blocks_until_it_stands_and_answers_once() => Play((player, answer, save) =>
    {
        player.Tap("Confirm");
        Assert.True(IsBlocked);
        player.Seconds(0.4);
        save("confirm");
        Assert.Equal((false, 1), (IsBlocked, Dialogs.ShowingDialogCount));
        // Without the pause after a tap the second Ok falls while the dialog is closing, where it
        // must do no harm.
        player.Settle = 0;
        player.Tap("Ok").Tap("Ok").Seconds(0.4);
        Assert.Equal(("Answer: Ok", false, 0), (answer(), IsBlocked, Dialogs.ShowingDialogCount));
    });

    /// <summary>Its button can be seen before it can be pressed.</summary>
    [Theory]
    [InlineData(0.07)]
    [InlineData(0.12)]
    [InlineData(0.17)]
    public void A_double_click_that_begins_while_a_question_opens_leaves_it_open(double seconds) => Play((player, answer, _) =>
    {
        player.Tap("Confirm").Seconds(0.4);
        // The button's place is noted during a first opening, which is then dismissed. Later taps
        // go to this point and not to the name, because a tap by name throws while the button
        // cannot be pressed.
        var ok = ScriptedDriver.Locate!("Ok")!.Value;
        Dialogs.CurrentShowingDialog!.OnPressBackKey();
        player.Seconds(1);
        // Dismissing the first dialog has left an answer of its own in the scene, so the check is
        // that this text does not change.
        var before = answer();
        player.Settle = 0;
        // For 0.07 the two clicks land 0.07 and 0.37 seconds after the opening tap. The second
        // comes when the dialog is all but open, and it must be ignored too, as part of a double
        // click that began too early. After half a second of rest a single tap counts again.
        player.Tap("Confirm").Seconds(seconds).Tap(ok).Seconds(0.3).Tap(ok).Seconds(0.5);
        Assert.Equal((before, 1), (answer(), Dialogs.ShowingDialogCount));
        player.Tap(ok).Seconds(0.4);
        Assert.Equal("Answer: Ok", answer());
    });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_short_message_stands_at_the_edge_it_is_meant_for(bool isAtTop) => Play((player, _, _) =>
    {
        Toast.Show("Gone", isAtTop);
        player.Seconds(0.4);
        var corners = new Vector3[4];
        GlobalCanvasManager.Instance!.Object.GetInChildren<Toast>()!.Rect.WorldCorners(corners);
        // Y grows upwards from the lower edge, so the upper half lies between middle and twice
        // middle. All four corners must be inside the expected half.
        var middle = Canvas.ScreenSize.Y / 2;
        Assert.All(corners, corner => Assert.InRange(corner.Y, isAtTop ? middle : 0, isAtTop ? 2 * middle : middle));
    });

    /// <summary>
    /// The names are sorted before they are listed. Of five missing files three are named and the
    /// other two are only counted.
    /// </summary>
    [Theory]
    [InlineData("b a", "a, b.")]
    [InlineData("e d c b a", "a, b, c and 2 more.")]
    public void An_installation_that_lost_files_names_some_of_them(string missing, string named) => Play((player, _, _) =>
    {
        var goesOn = StartDialogs.AskToGoOnAsync(missing.Split(' '));
        player.Seconds(0.4);
        Assert.Contains(Dialogs.CurrentShowingDialog!.Object.GetAllInChildren<RichText>(), text => text.PlainText.Contains(named, StringComparison.Ordinal));
        player.Tap("Ok").Seconds(0.4);
        Assert.True(goesOn.Result);
    });

    [Fact]
    public void Escape_presses_the_button_that_a_player_expects() => Play((player, answer, save) =>
    {
        // In each of these dialogs the back key has to choose Close, whatever other buttons there
        // are.
        foreach (var name in (string[])["ThreeButtons", "LongNotice", "WholeStory"])
        {
            player.Tap(name).Seconds(0.4);
            save(name);
            Dialogs.CurrentShowingDialog!.OnPressBackKey();
            player.Seconds(0.4);
            Assert.Equal("Answer: Close", answer());
        }

        // With a single button there is no Close to fall back on, so the back key presses that
        // one, here Ok.
        var ok = Dialogs.OpenCommonDialog().SetButton1("One way", "", "On", ButtonKind.Ok).AwaitSelectedAsync();
        player.Seconds(0.4);
        Dialogs.CurrentShowingDialog!.OnPressBackKey();
        player.Seconds(0.4);
        Assert.Equal(ButtonKind.Ok, ok.Result);
    });

    [Fact]
    public void A_dialog_that_is_taken_away_answers_that_nothing_was_chosen() => Play((player, _, _) =>
    {
        // Each dialog ends in its own way. Three are open; disabling the owner removes the second,
        // which is bound to its being active, and leaves 2. Destroying the owner removes the first
        // and leaves 1, and DestroyAll takes the third. Every waiting caller must still get an
        // answer, namely Invalid.
        var owner = new SceneObject("Owner");
        var first = Dialogs.OpenCommonDialog(owner).SetButton1("One", "", "OK");
        var second = Dialogs.OpenCommonDialog().SetDisableLifetimeParent(owner).SetButton1("Two", "", "OK");
        var third = Dialogs.OpenCommonDialog().SetButton1("Three", "", "OK");
        Task<ButtonKind>[] answers = [first.AwaitSelectedAsync(), second.AwaitSelectedAsync(), third.AwaitSelectedAsync()];
        owner.SetActive(false);
        Assert.Equal(2, Dialogs.ShowingDialogCount);
        player.Seconds(0.1);
        owner.Destroy();
        player.Frames(1);
        Assert.Equal(1, Dialogs.ShowingDialogCount);
        Dialogs.DestroyAll();
        player.Frames(2);
        Assert.All(answers, answer => Assert.Equal(ButtonKind.Invalid, answer.Result));
        Assert.Equal((false, 0), (IsBlocked, Dialogs.ShowingDialogCount));

        // Later requests wait until this one knows whether it is sent again.
        var isRepeated = NetworkErrors.HandleAsync(ResultCode.HttpError, ServerType.Gs, "", 421, 1, 2, new ErrorOption());
        player.Seconds(0.4);
        Assert.Equal((false, 1), (isRepeated.IsCompleted, Dialogs.ShowingDialogCount));
        // A question that is taken away counts as a no. Without that answer the request, and those
        // waiting behind it, would never go on.
        Dialogs.DestroyAll();
        player.Frames(2);
        Assert.True(isRepeated is { IsCompleted: true, Result: false });
    });

    [Fact]
    public void A_dialog_ends_with_what_it_is_about_and_an_answer_on_its_way_is_dropped() => Play((player, _, _) =>
    {
        var stay = new Lifespan(Dialogs);
        stay.Begin();
        var open = Dialogs.OpenCommonDialog().EndWith(stay.Token).SetButton1("Open", "", "OK").AwaitSelectedAsync();
        player.Seconds(0.4);
        var answered = Dialogs.OpenCommonDialog().EndWith(stay.Token).SetButton1("Answered", "", "OK", ButtonKind.Ok).AwaitSelectedAsync();
        player.Seconds(0.4);
        // Chooses Ok, but the answer is delivered only once the dialog has finished closing, so
        // two frames later it is still on its way.
        Dialogs.CurrentShowingDialog!.OnPressBackKey();
        player.Frames(2);
        Assert.False(answered.IsCompleted);
        // Ends all three: the open dialog, the one whose Ok was not yet delivered, and the next,
        // which is requested with a token that has already ended and must not stay open.
        stay.End();
        var tooLate = Dialogs.OpenCommonDialog().EndWith(stay.Token).SetButton1("Too late", "", "OK").AwaitSelectedAsync();
        player.Frames(3);
        Assert.All([open, answered, tooLate], answer => Assert.Equal(ButtonKind.Invalid, answer.Result));
        Assert.Equal((false, 0), (IsBlocked, Dialogs.ShowingDialogCount));
    });

    [Fact]
    public void An_emergency_dialog_can_be_pressed_while_everything_else_is_blocked() => Play((player, _, save) =>
    {
        // The scope is held until block is disposed, so input would stay blocked throughout if
        // emergency dialogs did not lift it.
        var block = GlobalCanvasManager.OverallGuardAutoScope();
        Assert.Throws<KeyNotFoundException>(() => player.Tap("Confirm"));
        var answer = Dialogs.OpenEmergencyDialog().SetButton1("Help", "Something is wrong", "Fine").AwaitSelectedAsync();
        player.Seconds(0.4);
        save("emergency");
        Assert.False(IsBlocked);
        Dialogs.OpenEmergencyDialog().SetButton1("More help", "Something else is wrong", "Fine");
        player.Seconds(0.4);
        // Closes only the second emergency dialog. The first still stands, so the block remains
        // lifted; it returns when that one closes as well, because the scope is still held.
        Dialogs.CurrentShowingDialog!.OnPressBackKey();
        player.Seconds(0.4);
        Assert.Equal((false, 1), (IsBlocked, Dialogs.ShowingDialogCount));
        player.Tap("Close").Seconds(0.4);
        Assert.Equal(ButtonKind.Close, answer.Result);
        Assert.True(IsBlocked);
        block.Dispose();
        Assert.False(IsBlocked);
    });

    [Fact]
    public void A_guard_is_not_called_forgotten_while_a_message_is_read() => Play((player, _, _) =>
    {
        using var log = new LogRecorder();
        // This guard is never released, and the log complains about that after a while. Time
        // during which a dialog stands must not count: ten seconds with it bring no complaint, ten
        // seconds after it do.
        new SceneObject("Forgotten").Add<InputGuard>().Activate();
        Dialogs.OpenEmergencyDialog().SetButton1("Help", "Something is wrong", "Fine");
        player.Seconds(10);
        Assert.DoesNotContain(log.Lines, IsAboutGuard);
        player.Tap("Close").Seconds(10);
        Assert.Contains(log.Lines, IsAboutGuard);

        static bool IsAboutGuard(string line) => line.Contains("Forgotten has blocked the screen");
    });

    [Fact]
    public void A_refused_matching_names_its_reason() => Play((player, _, _) =>
    {
        // Enum.GetValues sorts by number, so the results come in the order of their values. Each
        // refusal must show the text whose key is built from the kind and the result's name, so a
        // new enum member needs its text and its place among the reasons.
        Refuse("MatchingPrepResult", MatchingDialogs.PrepErrors, Enum.GetValues<MatchingPrepResult>());
        Refuse("MatchingJoinResult", MatchingDialogs.JoinErrors, Enum.GetValues<JoinResult>());

        void Refuse<T>(string kind, string[] reasons, T[] results) where T : struct, Enum
        {
            // The first two results are an attempt that is repeated, and a success.
            foreach (var result in results[2..])
            {
                // A value of a generic enum type cannot be cast to int directly, hence the
                // conversion.
                var answer = MatchingDialogs.ShowRefusalAsync(kind, reasons, Convert.ToInt32(result, null), default);
                player.Seconds(0.4);
                Assert.Contains(Dialogs.CurrentShowingDialog!.Object.GetAllInChildren<RichText>(), text => text.PlainText == MasterManager.GetText($"TXT_GEN@{kind}_{result}"));
                player.Tap("Close").Seconds(0.4);
                Assert.True(answer.IsCompleted);
            }
        }
    });

    [Fact]
    public void Errors_and_pages_say_what_they_hold() => Play((player, answer, save) =>
    {
        player.Tap("Error").Seconds(0.4);
        save("error");
        Dialogs.CurrentShowingDialog!.OnPressBackKey();
        player.Seconds(0.4).Tap("PageText").Seconds(0.5);
        save("page");
        // The page's head is left out, list items start on lines of their own behind a bullet, and
        // text is wrapped in noparse, so that a decoded sign such as the one before the 3 is not
        // read as a tag. Links are returned separately with their addresses.
        var (text, links) = PageText.Read("<head><title>x</title></head><h1>A &amp; B</h1><p>one <b>two</b> &lt;3</p><ul><li>x</li><li>y</li></ul><a href='https://e.example/'>go</a>");
        Assert.Contains("\n•  <noparse>x</noparse>\n•  <noparse>y", text);
        Assert.DoesNotContain("title", text);
        Assert.Equal("https://e.example/", links.Single().Address);
    });

    /// <summary>
    /// The order matters: the screen size and the game files must be set before the scene opens.
    /// Texts arrive some frames later, so the player waits until a known key reads "Yes"; otherwise
    /// scripts would meet labels without their words.
    /// </summary>
    private static void Play(Action<ScriptedDriver, Func<string>, Action<string>> script) => Offscreen.Run((window, device) =>
    {
        Canvas.ScreenSize = new Vector2(window.Width, window.Height);
        GameFiles.Add();
        var scene = ScenePreview.Open("DialogSample")!;
        var player = new ScriptedDriver().Frames(2).Until(() => MasterManager.GetText("TXT_UI@General_YesButton") == "Yes", "the texts").Frames(2);
        script(player, () => scene.FindObject("Answer")!.Get<RichText>()!.Text, name => device.Save("dialog " + name));
    });
}
