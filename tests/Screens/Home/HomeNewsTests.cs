/*
 * Opens the news by a press and by themselves and checks what is open, what counts as read and
 * whether input is free again. The constructor hides an initialised news screen under the global
 * menu and sets an empty home beside it; HomeNews opens that screen, and HomeReminders either goes
 * through HomeNews or shows the data-copy dialog. The last test lets HomePopUps run the reminders.
 * Flags on GameInstance and the server time steer what comes up by itself, so tests set them
 * before calling.
 */
using Google.Protobuf;
using PBAApiInformationRead;
using PBAApiInformationTable;
using PBCommonInformation;
using Tempolane.Engine;
using Tempolane.StandIn;
using Tempolane.Tests.Models;
using Vay;
using Vay.Network;
using NewsTab = Vay.ZRNHighlightScreenController.Tab;

namespace Tempolane.Tests.Screens;

/// <summary><see cref="HomeNews"/> and the <see cref="HomeReminders"/> that open them, without the rest of the home.</summary>
public sealed class HomeNewsTests : OnlineScreenFixture
{
    private readonly EmptyHome _home;
    private readonly ZRNHighlightScreenController _screen;
    private readonly HomeNews _news;
    private readonly HomeReminders _reminders;

    public HomeNewsTests()
    {
        var ground = Open<ZRNOutgameGlobalMenuController>("GlobalMenu");
        _home = new EmptyHome();
        SceneObject.Create("Home", rect: false).Add(_home);
        _screen = Assets.Get<SceneTemplate>("NewsScreen")!.Instantiate<ZRNHighlightScreenController>(ground.Transform);
        _screen.Initialize();
        // Initialised first and hidden afterwards, so the screen starts out closed and HomeNews
        // has to bring it up.
        _screen.Object.SetActive(false);
        _news = new HomeNews(_home, _screen);
        _reminders = new HomeReminders(_home, _news, Assets.Get<SceneTemplate>("PrimeNoticeDialog")!.Root.Get<PrimeNoticeDialog>()!);
    }

    [Fact]
    public void News_that_arrive_after_the_home_s_end_open_nothing_and_free_the_screen()
    {
        // This server holds its answer until SetResult is called, which leaves room to destroy the
        // home in between.
        var server = new SlowServer();
        GameHttp.I.UseServer(server);
        var opening = _news.OpenHighLightScreenAsync(NewsTab.Event, isHighLightAutoOpen: false);
        Assert.True(InputBlock.Overall!.IsGuarding);
        _home.Object.Destroy();
        Player.Frames(2);
        // The answer is a success, so the cancelled task can only come from the end of the home;
        // the overall input block must be released all the same.
        server.Answer.SetResult(new PBAApiInformationTableResp { RespHeader = FakeGameApi.Success, InformationTableResult = InformationTableResult.Success }.ToByteArray());
        Until(() => opening.IsCompleted, "the news");
        Assert.Equal((true, false, false), (opening.IsCanceled, _news.IsOpen, InputBlock.Overall.IsGuarding));
    }

    [Fact]
    public void News_whose_answer_was_lost_stay_unread_until_they_are_shown()
    {
        // The entry itself is held, because the checks below read the changed count from this same
        // object.
        var unread = PlayerController.Player.PlayerInfoUseCase.PlayerInformationInfo!.InformationInfoList.Single(info => info.InfoCategory == InfoCategory.Game);
        Server.Fail<PBAApiInformationTableReq>(Fault.LoseResponse);
        var opening = _news.OpenHighLightScreenAsync(NewsTab.Game, isHighLightAutoOpen: false);
        Until(() => CanTap("Buttons/Close"), "the error");
        Tap("Buttons/Close");
        Finish(opening);
        Assert.Equal((false, true), (_news.IsOpen, unread.NoReadCount > 0));
        // No read request may go out for news that never appeared, or the server would count them
        // as read.
        Assert.Empty(Server.Received<PBAApiInformationReadReq>());

        Finish(_news.OpenHighLightScreenAsync(NewsTab.Game, isHighLightAutoOpen: false));
        Settle();
        Assert.Equal((true, 0), (_news.IsOpen, unread.NoReadCount));
        Assert.Single(Server.Received<PBAApiInformationReadReq>());
    }

    [Fact]
    public void News_open_by_themselves_only_once_and_not_when_all_are_read()
    {
        GameInstance.Instance!.IsHighLightAutoOpen = true;
        // Without this info there is nothing unread, so the table is fetched once but the screen
        // stays closed.
        PlayerController.Player.PlayerInfoUseCase.PlayerInformationInfo = null;
        Finish(_reminders.AutoOpenNewsAsync());
        Assert.Equal((1, false), (Server.Received<PBAApiInformationTableReq>().Count, _news.IsOpen));
        Finish(_reminders.AutoOpenNewsAsync());
        // The count is still one: the first attempt used up the automatic opening although it
        // showed nothing.
        Assert.Single(Server.Received<PBAApiInformationTableReq>());

        // The player's own press opens them all the same.
        Finish(_news.OpenHighLightScreenAsync(NewsTab.Other, isHighLightAutoOpen: false));
        Assert.Equal((true, true), (_news.IsOpen, _screen.IsOtherTab));

        // The official timeline has no address.
        Assert.False(IsShown("TwitterToggle"));
    }

    /// <summary>It begins at noon, and a game day ends in the early morning.</summary>
    [Fact]
    public void The_data_copy_is_recommended_once_a_game_day_until_there_is_one()
    {
        // The hours add up from noon: at 12:00 the dialog shows, at 03:00 the same game day is
        // still running, at 06:00 a new one has begun and it shows again. A day later it would be
        // due once more, but now there is a copy.
        foreach (var (hours, hasCopy, isShown) in ((int, bool, bool)[])[(0, false, true), (15, false, false), (3, false, true), (24, true, false)])
        {
            GameHttp.I.UpdateServerTime(GameHttp.I.UtcNowSeconds + hours * 3600);
            if (hasCopy)
            {
                ServerDataSave.UpdateLastServerDataSave();
            }

            // While the dialog is open this task stays pending, so it is finished only after Back;
            // when nothing shows it ends by itself.
            var reminder = _reminders.ShowUserdataAttentionAsync();
            Settle();
            Assert.Equal(isShown, TopDialog is ZRNUserdataAttentionDialog);
            if (isShown)
            {
                Back();
            }

            Finish(reminder);
        }
    }

    [Fact]
    public void A_run_of_pop_ups_that_is_asked_for_during_a_reminder_follows_it()
    {
        // Both flags are switched off so that the data-copy reminder is the first thing the run
        // shows.
        HomePopUps.SkipsServerPopUps = GameInstance.Instance!.IsHighLightAutoOpen = false;
        var popUps = new HomePopUps(_home, null!, _news, _reminders, [], static () => true) { IsOnlyBackground = true };
        var runs = popUps.OpenSubScenesAsync();
        Settle();
        Assert.IsType<ZRNUserdataAttentionDialog>(TopDialog);
        PlayerInfoModel.Get().AddLevel = 1;
        // A request during a run returns the running task, so the level-up set just before has to
        // be picked up by that run once the reminder is closed.
        Assert.Same(runs, popUps.OpenSubScenesAsync());
        Back();
        Finish(runs);
        Assert.Equal(SceneKeyDef.PlayerLevelUp, TopScene);
    }
}
