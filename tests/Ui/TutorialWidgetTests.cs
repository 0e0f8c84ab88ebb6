/*
 * Checks the tutorial's navigator, its pop-ups and the paged dialogs of the tutorial live.
 * OpenNavigator brings up the navigator, whose mask, hole and message window lie over the header;
 * tests start one of its tasks, act or let time run while it is pending, and use Finish to see it
 * through. The pop-up test works on the stored Passed state of a tutorial instead, which decides
 * whether anything is shown.
 */
using R3;
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Ui;

public sealed class TutorialWidgetTests : ScreenFixture
{
    private static ZRNTutorialNavigator OpenNavigator()
    {
        Open<WidgetSample>("ZRNTutorialNavigator");
        return Find<ZRNTutorialNavigator>("ZRNTutorialNavigator");
    }

    [Fact]
    public void Only_the_hole_lets_a_press_through_and_only_while_the_detector_is_off()
    {
        var navigator = OpenNavigator();
        Assert.False(CanTap("OutgameHeader/BackButton"));
        navigator.TouchDetector.Object.SetActive(false);
        // With the detector off, ConfigButton is still blocked; BackButton lies under the hole and
        // can be reached. Return then counts as a press on it.
        Assert.Equal((true, false), (CanTap("OutgameHeader/BackButton"), CanTap("ConfigButton")));

        var backs = 0;
        using var back = CommonUIManager.Instance!.OutgameHeader!.PushOnBackButtonClickedAsObservable().Subscribe(_ => backs++);
        Press(Key.Return);
        Assert.Equal(1, backs);
    }

    [Fact]
    public void Enter_counts_as_a_touch_and_hiding_waits_for_the_slower_fade()
    {
        var navigator = OpenNavigator();
        var mask = Find<AlphaGroup>("Dim");
        // This tap comes before the wait begins and must not count for it, so the mask is still
        // whole 0.2 seconds later.
        Tap("TouchDetector");
        var step = navigator.WaitTouchedAndHideAsync(navigator.DestroyToken);
        Seconds(0.2);
        Assert.Equal(1, mask.Alpha);

        Press(Key.Return);
        Finish(step);

        navigator.ShowMaskImmediate();
        Finish(navigator.MessageWindow.Show("Once more", navigator.DestroyToken));
        step = navigator.HideAllAsync(navigator.DestroyToken);
        Seconds(0.6);
        // At 0.6 seconds the message window is done but the mask is not, so the task still runs.
        // ShowMask called in the middle of the hiding returns at once and does not stop it, as the
        // alpha of 0 at the end shows.
        Assert.Equal((false, true), (step.IsCompleted, navigator.MessageWindow.IsIdle));
        Assert.True(navigator.ShowMask(navigator.DestroyToken).IsCompleted);
        Finish(step);
        Assert.Equal((0, false), (mask.Alpha, mask.TakesTouches));
    }

    [Fact]
    public void A_wait_for_a_touch_is_cancelled_when_the_screen_ends()
    {
        var navigator = OpenNavigator();
        var touch = navigator.WaitTouchedAsync();
        navigator.Object.Destroy();
        Until(() => touch.IsCompleted, "the end of the wait");
        Assert.True(touch.IsCanceled);
        // A wait begun after the end is cancelled at once, since no touch could complete it any
        // more.
        Assert.True(navigator.WaitTouchedAsync().IsCanceled);
    }

    [Fact]
    public void An_immediate_hide_ends_a_running_fade_and_a_later_one_works()
    {
        var navigator = OpenNavigator();
        var mask = Find<AlphaGroup>("Dim");
        navigator.HideMaskImmediate();
        var fade = navigator.ShowMask(navigator.DestroyToken);
        Seconds(0.3);
        // Cutting the fade short must also complete its task, or Finish would wait in vain, and
        // the mask must stay at 0.
        navigator.HideMaskImmediate();
        Finish(fade);
        Assert.Equal((0, false), (mask.Alpha, mask.TakesTouches));
        Finish(navigator.ShowMask(navigator.DestroyToken));
        Assert.Equal((1, true), (mask.Alpha, mask.TakesTouches));
    }

    [Fact]
    public void The_arrow_stays_on_its_target_when_the_window_changes_its_size()
    {
        var navigator = OpenNavigator();
        var target = Find<RectTransform>("ConfigButton");
        var arrow = navigator.Transform.FindBelow("Arrow")!;
        navigator.SetArrowOver(target);
        var before = arrow.Position.X;
        Canvas.ScreenSize = new(900, 700);
        Seconds(0.1);
        // The arrow must have moved by more than 10, or the resize would prove nothing. Its place
        // is then compared with the middle of the target's upper edge.
        Assert.NotEqual(before, arrow.Position.X, 10f);
        Assert.Equal(target.ToWorldPoint(new(target.Area.Center.X, target.Area.Top, 0)).X, arrow.Position.X, 0.5f);
    }

    [Fact]
    public void A_pop_up_closes_only_after_its_last_page_and_shows_once()
    {
        var screen = Open<WidgetSample>("Widgets");
        const int Id = (int)TutorialID.ProfileCard;
        TutorialModel.Get(Id).Passed = false;
        var popUp = TutorialHelper.CheckAndShowPopAsync(Id, screen.Object, screen.DestroyToken);
        Seconds(0.5);
        Assert.Equal(("1 / 2", false), (Text("PageText"), IsShown("CloseButton")));
        // Back turns the page while the last one is unseen. Once page 2 has been shown the close
        // button stays, and Back closes the pop-up even from page 1; until it closes, the tutorial
        // still counts as needed.
        Back();
        Assert.Equal(("2 / 2", true), (Text("PageText"), IsShown("CloseButton")));

        Drag("Sheet", -300, 0, seconds: 0.1);
        Assert.Equal("2 / 2", Text("PageText"));
        Drag("Sheet", 300, 0, seconds: 0.1);
        Assert.Equal(("1 / 2", true, true), (Text("PageText"), IsShown("CloseButton"), TutorialHelper.IsNeedTutorial(Id)));
        Back();
        Finish(popUp);
        Assert.True(TutorialHelper.CheckAndShowPopAsync(Id, screen.Object, screen.DestroyToken).IsCompleted);
        Assert.Null(TopDialog);
    }

    /// <summary>
    /// Invalid is the starting value and so means no answer. A swipe to the left answers Ok on page
    /// 1, one to the right answers Close on page 2; 40 is too short a way, and 300 in a full second
    /// is too slow.
    /// </summary>
    [Theory]
    [InlineData(1, -300, 0.1, ButtonKind.Ok)]
    [InlineData(1, 300, 0.1, ButtonKind.Invalid)]
    [InlineData(2, 300, 0.1, ButtonKind.Close)]
    [InlineData(2, 40, 0.1, ButtonKind.Invalid)]
    [InlineData(2, 300, 1, ButtonKind.Invalid)]
    public void A_quick_swipe_turns_the_pages_of_the_tutorial_live(int page, float travel, double seconds, ButtonKind answer)
    {
        var heard = ButtonKind.Invalid;
        using var answers = Open<IngameTutorialDialog>($"TutorialPageDialog?page={page}").OnSelected.Subscribe(kind => heard = kind);
        Drag("Sheet", travel, 0, seconds);
        Seconds(0.5);
        Assert.Equal(answer, heard);
    }

    [Fact]
    public void Every_page_of_the_tutorial_live_opens_and_no_other()
    {
        var screen = Open<WidgetSample>("Widgets");
        foreach (var design in Enum.GetValues<TutorialDialogDesign>())
        {
            Finish(NewDialogManager.I.OpenTutorialDialog(design, screen.Object, screen.DestroyToken));
            Tap("NextButton");
            Assert.Null(TopDialog);
        }

        // 8 is none of the designs opened above. The failure is kept in the task, whose Exception
        // wraps it, hence InnerException.
        Assert.IsType<NotImplementedException>(NewDialogManager.I.OpenTutorialDialog((TutorialDialogDesign)8, null, screen.DestroyToken).Exception?.InnerException);
    }

    [Fact]
    public void The_end_of_the_tutorial_leads_home()
    {
        var navigator = OpenNavigator();
        Finish(TutorialHelper.FinishTutorialAsync(navigator, navigator.DestroyToken));
        Assert.True(PlayerController.Player.IsHomeTutorialEnding);
        Until(() => MainScene is ZRNHomeMenuController, "the home");
    }
}
