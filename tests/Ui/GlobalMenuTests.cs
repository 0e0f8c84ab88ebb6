/*
 * Follows the global menu into the live flow and into auto live, including a transition that
 * breaks on the way. The tests open a scene through ScreenFixture, prepare shared state such as
 * GameInstance, TutorialModel or the transition object, and then check the guards, the dialogs and
 * which buttons can be tapped. That state has to be set before the menu is used, because the menu
 * reads it while it acts.
 */
using System.Reflection;
using PBAApiTutorialClear;
using PBCommonTutorial;
using Tempolane.Engine;
using Tempolane.Tests.Models;
using Vay;

namespace Tempolane.Tests.Ui;

public sealed class GlobalMenuTests : ScreenFixture
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_live_flow_covers_the_screen_unless_a_live_has_just_ended_and_leaves_the_guard_up(bool afterLive)
    {
        Open<WidgetSample>("Widgets");
        var menu = Find<ZRNOutgameGlobalMenuController>("Menu");
        GameInstance.Instance!.ReturnSongSelect = afterLive;
        // Finishing does not free the screen: the menu is hidden and InputGuard is still active,
        // while the overall guard is down. Only the flow that does not follow a live uses the
        // LogoTransition.
        Finish(menu.OpenSongSelectAsync(ZRNSongSelectSceneController.ViewMode.Normal, null, null));

        var canvases = GlobalCanvasManager.Instance!;
        Assert.Equal((false, true, false), (menu.IsShown, canvases.InputGuard.IsActive, canvases.OverallGuard.IsGuarding));
        Assert.Equal(!afterLive, TransitionManager.LastTransition is LogoTransition);
    }

    [Fact]
    public void A_transition_that_fails_is_told_and_gives_the_screen_back()
    {
        Open<ZRNEventSceneController>("ZRNEvent");
        // Makes the transition throw in the middle of its work. The field is found by its name as
        // a string, so renaming it breaks this line and not the build.
        typeof(LogoTransition).GetField("_beforeSceneImage", BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(TransitionManager.FindTransition<LogoTransition>(), null);
        // Announced before the tap, because the error is raised while the tap is handled.
        ExpectError(nameof(NullReferenceException));
        Tap("SongSelectButton");
        Assert.Contains(MasterManager.GetText("TXT_UI@GlobalMenu_OpenFailed"), Texts());
        Assert.Equal((true, null), (CanTap("SongSelectButton"), TransitionManager.LastTransition));
    }

    [Fact]
    public void Auto_live_explains_itself_once_and_needs_a_server_and_a_played_song()
    {
        Open<WidgetSample>("Widgets");
        // The explanation is due only as long as it has not been passed.
        TutorialModel.Get(TutorialID.AutoLive).Passed = false;
        Assert.True(Find<UIButton>("AutoPlay").IsDimmed);
        // A dimmed button still takes the tap and answers with the reason, but opens no dialog.
        Tap("AutoPlay");
        Assert.Null(TopDialog);
        Assert.Contains(MasterManager.GetText("TXT_ERR@Network_Offline"), Texts());

        UseFakeServer().Answer<PBAApiTutorialClearReq>("tutorialClear", _ => new PBAApiTutorialClearResp
        {
            RespHeader = FakeGameApi.Success,
            TutorialClearResult = TutorialClearResult.Success,
        });
        Tap("AutoPlay");
        // The explanation cannot be closed on its first page; the button appears after turning to
        // the next. Once closed, it gives way to the notice about the song that has to be played
        // first.
        Assert.False(IsShown("CloseButton", TopDialog!.Object));
        Tap("ArrowButtonR");
        Tap("CloseButton");
        Assert.Contains(MasterManager.GetText("TXT_UI@AutoLive_Pop06_Desc01"), Texts(TopDialog!.Object));
    }

    [Fact]
    public void The_live_button_can_stay_usable_alone()
    {
        Open<WidgetSample>("Widgets");
        Find<ZRNOutgameGlobalMenuController>("Menu").SetButtonsInteractable(liveInteractable: true, othersInteractable: false);
        string[] buttons = ["ToHome", "ToHeroList", "ToMemberList", "ToGacha", "ToStory", "ToShop", "AutoPlay", "ToSongSelect"];
        Assert.Equal(["ToSongSelect"], buttons.Where(button => CanTap(button)));
    }
}
