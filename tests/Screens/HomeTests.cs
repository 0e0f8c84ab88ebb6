/*
 * Checks the home without a server: what its buttons open, what Escape closes first, how notices
 * explain a missing server, and how the event banner follows the clock. Tests open the home, act
 * through taps, keys or pointer events, and wait for a scene, dialog or text before they judge.
 * Two helpers at the end serve several tests, one to find the notice about the server and one to
 * move the pointer without a click.
 */
using System.Numerics;
using Tempolane.Engine;
using Vay;
using Vay.Network;

namespace Tempolane.Tests.Screens;

public sealed class HomeTests : ScreenFixture
{
    /// <summary>
    /// Without a button the test presses Escape a second time: the first press opens the question,
    /// and the second must count as a refusal. The dialog has to be gone in each case.
    /// </summary>
    [Theory]
    [InlineData("OK", true)]
    [InlineData("Cancel", false)]
    [InlineData(null, false)]
    public void The_game_quits_only_when_the_player_confirms(string? button, bool quits)
    {
        Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        Back();
        Assert.Contains(MasterManager.GetText("TXT_UI@Home_QuitApplication"), Texts(TopDialog!.Object));

        if (button == null)
        {
            Back();
        }
        else
        {
            TapText(button);
        }

        Assert.Equal((quits, null), (Vay.GameExit.IsQuitting, TopDialog));
    }

    [Fact]
    public void A_slip_in_the_file_of_one_screen_leaves_the_home_and_the_others()
    {
        var folder = Directory.CreateTempSubdirectory("tempolane-").FullName;
        try
        {
            var file = SceneKeyDef.HeroList + ".scene.xml";
            // The damaged copy stays well-formed XML, with an odd element put in just before the
            // closing tag. Its folder is added as a replacement, so it is found instead of the
            // real file of the same name.
            File.WriteAllText(Path.Combine(folder, file), File.ReadAllText(Assets.FindFile(file)!).Replace("</Scene>", "<Odd><UITextPro textID=\"TXT\"/></Odd></Scene>"));
            Assets.AddFolder(folder, replaces: true);
            ExpectError(file);
            ExpectError("is missing, for a reason that the log has named");
            var home = Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
            Tap("ToHeroList");
            Until(() => Texts().Contains(MasterManager.GetText("TXT_UI@GlobalMenu_OpenFailed")), "the message");
            Seconds(1);
            Tap("ToStory");
            // After the failure the home must still be able to open another screen.
            Until(() => home.MenuState == ZRNGrandMenuEnum.StoryList, "the stories");
        }
        finally
        {
            // The list of asset folders is static and outlives this test, so the folder is taken
            // out even after a failure, and before it is deleted.
            Assets.RemoveFolder(folder);
            Directory.Delete(folder, recursive: true);
        }
    }

    [Fact]
    public void What_opens_by_itself_waits_for_a_screen_that_is_still_loading()
    {
        var home = Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        // A level that waits to be announced gives the home something to open by itself.
        PlayerInfoModel.Get().AddLevel = 1;
        Player.Tap("ConfigButton");
        Until(() => SceneSystem.Instance!.IsOpeningSubScene, "the settings on their way");
        // This starts while the settings are still loading, which is the moment under test. It is
        // not awaited, since it can only go on once the settings are closed.
        home.PopUps.OpenSubScenesAsync().Forget();
        Until(() => TopScene == SceneKeyDef.Config, "the settings");
        Seconds(1);
        // A second later the settings are still on top and the level is still waiting. Had it been
        // used up here, the player would never see it.
        Assert.Equal((SceneKeyDef.Config, 1), (TopScene, PlayerInfoModel.Get().AddLevel));
        Back();
        Until(() => TopScene == SceneKeyDef.PlayerLevelUp, "the new level");
    }

    [Fact]
    public void The_back_key_closes_the_news_that_lies_over_a_new_level_first()
    {
        var home = Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        PlayerInfoModel.Get().AddLevel = 1;
        home.PopUps.OpenSubScenesAsync().Forget();
        // The dialog is opened right after the new level was requested, so it lies on top once
        // that screen has arrived.
        NewDialogManager.I.OpenCommonDialog().SetButton1("News", "", "OK");
        Until(() => TopScene == SceneKeyDef.PlayerLevelUp, "the new level");
        Seconds(1);
        Back();
        // One press may close one layer only: first the dialog, with the level still there, and
        // then the level.
        Assert.Equal((null, SceneKeyDef.PlayerLevelUp), (TopDialog, TopScene));
        Back();
        Until(() => TopScene == SceneKeyDef.HomeMenu, "the home");
    }

    [Theory]
    [InlineData("Missions")]
    [InlineData("Timeline")]
    public void A_panel_that_explains_itself_is_not_covered_by_the_notice_of_a_missing_server(string name)
    {
        Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);

        // The pointer stays where it clicked.
        MovePointer(Find<UIButton>(name).Rect);
        Tap(name);
        Seconds(1);
        Assert.False(SaysThatAServerIsNeeded());
        // Reading the timeline explains itself, but writing needs the server. There the notice
        // must come, and the form for a post must not open.
        if (name == "Timeline")
        {
            Tap("NewPostButton");
            Assert.True(SaysThatAServerIsNeeded());
            Assert.False(IsShown("DecideButton"));
        }
    }

    [Theory]
    [InlineData("Missions")]
    [InlineData("AutoPlay")]
    [InlineData("StampButton")]
    public void What_needs_a_server_is_dimmed_and_says_why_beside_itself_while_the_pointer_rests_on_it(string name)
    {
        Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        var control = Find<UIButton>(name);
        Assert.True(control.IsDimmed);
        MovePointer(control.Rect);
        // The notice appears by resting alone, with no click, and goes the same way once the
        // pointer lies on a control that works offline.
        Seconds(0.6);
        Picture("home needs server " + name);
        var notice = (RectTransform)Find<RichText>("Notice/Message").Transform.Parent!;
        // The notice must leave the control visible, so their rectangles may not overlap.
        Assert.False(Meet(notice, control.Rect));
        Assert.Equal(MasterManager.GetText("TXT_ERR@Network_Offline"), Text("Notice/Message"));
        Assert.True(SaysThatAServerIsNeeded());
        MovePointer(Find<UIButton>("ToSongSelect").Rect);
        Seconds(0.6);
        Assert.False(SaysThatAServerIsNeeded());

        // Corners 0 and 2 lie opposite each other and hold the lowest and highest values. The
        // comparisons are strict, so boxes that only touch do not meet: 0 to 10 beside 10 to 20
        // fails at 10 > 10.
        static bool Meet(RectTransform one, RectTransform other)
        {
            Vector3[] a = new Vector3[4], b = new Vector3[4];
            one.WorldCorners(a);
            other.WorldCorners(b);
            return a[0].X < b[2].X && a[2].X > b[0].X && a[0].Y < b[2].Y && a[2].Y > b[0].Y;
        }
    }

    [Fact]
    public void Offline_no_button_ends_in_an_error_or_a_wait()
    {
        var home = Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        foreach (var button in HomeRoundTripTests.Buttons)
        {
            Tap(button);
            Assert.False(NewDialogManager.I.AnyShowingEmergencyDialog, button);
            // A button passes if it opened something or if the notice explains why it did not.
            // Staying at home in silence is the fault looked for.
            Assert.True(!IsAtHome() || SaysThatAServerIsNeeded(), $"{button} did nothing");
            WaitForHome();
        }

        bool IsAtHome() => TopDialog == null && TopScene == SceneKeyDef.HomeMenu && home.MenuState == ZRNGrandMenuEnum.Home && CanTap("SubMenu/News");

        // Return reads on through how-to pages, and Escape closes everything else. Twelve presses
        // are the limit, and the texts on screen are reported if they did not suffice.
        void WaitForHome()
        {
            for (var press = 0; press < 12 && !IsAtHome(); press++)
            {
                Press(TopDialog is IntroductionDialog ? Key.Return : Key.Escape);
                Seconds(0.5);
            }

            Assert.True(IsAtHome(), string.Join(" | ", Texts()));

            // Lets a notice fade.
            Seconds(4);
        }
    }

    [Fact]
    public void Every_screen_beside_the_home_gives_way_to_an_invitation_and_ends_with_the_home()
    {
        var home = Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        foreach (var (button, state) in ((string, ZRNGrandMenuEnum)[])[("ToHeroList", ZRNGrandMenuEnum.HeroList), ("ToMemberList", ZRNGrandMenuEnum.CardList),
            ("ToGacha", ZRNGrandMenuEnum.Gacha), ("ToSongSelect", ZRNGrandMenuEnum.SongSelect), ("ToStory", ZRNGrandMenuEnum.StoryList)])
        {
            Tap(button);
            Assert.Equal(state, home.MenuState);
            // The invitation is followed from within each screen in turn, and it has to bring the
            // menu back to a usable home.
            Finish(home.Invites.FollowInviteAsync(ZRNIDRoomInviteNotice.NoticeType.IDRoom, liveGroupIndex: 0));
            Assert.Equal((ZRNGrandMenuEnum.Home, true), (home.MenuState, CanTap("ToSongSelect")));
        }

        GameInstance.GotoInitializeScene(isCacheClear: false);
        // The old home may still be there and idle, so only a different controller counts as the
        // next one.
        Until(() => MainScene is ZRNHomeMenuController { HomeSequence: ZRNHomeMenuController.HomeSeq.Idle } next && next != home, "the next home");
        // A screen that survived the restart would show up as a second scene with the same key.
        Assert.Distinct(Scene.All.Select(scene => scene.Key));
    }

    [Theory]
    [InlineData("Avatar0/Touch")]
    [InlineData("Avatar0/PlateTouch")]
    public void A_tapped_avatar_greets_and_shows_its_profile_which_can_be_edited(string tapped)
    {
        Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        var (figure, hasGreeted) = (ZRNAvatarManager.Instance.GetAvatarController(0)!, false);
        // The greeting can be over or covered by the profile when the tap returns, so each frame
        // is watched and one sighting is enough.
        using var watching = Loop.Current.On(FrameStep.EndOfFrame, () => hasGreeted |= figure.IsAnimationPlaying(Vay.ZRNAvatar.AnimationType.Anim2));
        Tap(tapped);
        Assert.Equal((true, SceneKeyDef.ProfileMenu), (hasGreeted, TopScene));

        // Whatever was edited there stands on the plate afterwards.
        PlayerController.PlayerName = "Wren";
        Back();
        Until(() => CanTap("ToSongSelect"), "the home");
        Assert.Equal("Wren", Text("Avatar0/PlayerNameText"));
    }

    [Fact]
    public void One_press_reaches_a_usable_song_select_in_under_half_a_second()
    {
        Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        Player.Tap("ToSongSelect");
        var pressed = GameTime.RealNow;
        // Time runs until the button can be tapped and the transition is gone, not just until the
        // screen appears.
        Until(() => CanTap("SelectButton") && TransitionManager.LastTransition == null, "the songs");
        Assert.InRange(GameTime.RealNow - pressed, 0, 0.45);
    }

    [Fact]
    public void The_event_banner_follows_its_event_through_every_period()
    {
        var model = EventModel.GetCurrent();
        (DateTimeOffset Change, string Caption)[] periods =
            [(model.StartDt, "TXT_UI@Home_EventOpen"), (model.EndDt, "TXT_UI@Home_EventOver"), (model.EnjoyDt, "TXT_UI@Home_EventEnd"), (model.RewardRecvLimitDt, "TXT_UI@Home_NoEvent")];
        GameHttp.I.UpdateServerTime(model.StartPrevDt.ToUnixTimeSeconds() + 1);
        Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        var shown = "TXT_UI@Home_EventPrev";
        foreach (var (change, caption) in periods)
        {
            // The clock is set to 3 seconds before the change. After 2 seconds the old caption
            // must still stand, and 3 more lead to 2 seconds past it, where the new one must have
            // come without reopening the home.
            GameHttp.I.UpdateServerTime(change.ToUnixTimeSeconds() - 3);
            Seconds(2);
            Assert.Equal(MasterManager.GetText(shown), Text("EventCaption"));
            Seconds(3);
            // The assignment carries this caption into the next round as the one to expect before
            // the change.
            Assert.Equal(MasterManager.GetText(shown = caption), Text("EventCaption"));

            // Offline nobody earns points, so none are asked for.
            Assert.False(IsShown("EventNextPanel"));
        }

        Assert.False(Find<UIButton>("EventBannerButton").Enabled);
    }

    [Fact]
    public void The_experience_bubble_closes_by_Escape_and_by_a_press_elsewhere()
    {
        Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        Tap("LevelDetailButton");
        Assert.True(IsShown("LevelDetailRoot"));
        Back();
        Assert.Equal((false, null), (IsShown("LevelDetailRoot"), TopDialog));
        Tap("LevelDetailButton");
        // This point, at half the width and 0.8 of the height, stands for a press elsewhere.
        Player.Tap(Canvas.ScreenSize * new System.Numerics.Vector2(0.5f, 0.8f));
        Assert.False(IsShown("LevelDetailRoot"));
        Tap("LevelDetailButton");
        // A second tap on the same button must close the bubble and not open it anew.
        Tap("LevelDetailButton");
        Assert.False(IsShown("LevelDetailRoot"));
    }

    [Fact]
    public void A_name_with_markup_is_shown_as_it_was_written()
    {
        PlayerController.PlayerName = "<b>Al</b><br>x";
        Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        Assert.Equal("<b>Al</b><br>x", Text("Avatar0/PlayerNameText"));
    }

    /// <summary>
    /// The notice can be among the shown objects while it is faded out, so its alpha decides.
    /// </summary>
    private static bool SaysThatAServerIsNeeded() => ShownUi.Objects().Exists(one => one.Get<NoServerNotice>() != null && one.GetInChildren<AlphaGroup>()!.Alpha > 0);

    /// <summary>
    /// Half the sum of two opposite corners is the middle: (100, 40) and (300, 80) give (200, 60).
    /// The event is only queued here and needs frames to run before it has an effect.
    /// </summary>
    private static void MovePointer(RectTransform to)
    {
        var corners = new Vector3[4];
        to.WorldCorners(corners);
        var middle = (corners[0] + corners[2]) / 2;
        Input.Add(new InputEvent(InputKind.PointerMove, GameTime.RealNow) { Position = new Vector2(middle.X, middle.Y) });
    }
}
