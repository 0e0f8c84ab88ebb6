/*
 * Exercises moving an account by code, linking it to a platform and reading the inquiry number,
 * against a local server that the tests can inspect and make fail. OpenTakeover and Enter walk
 * through the dialogs for a code, StartLink through those for signing in, and OtherPlayer creates
 * the second account. Tests then compare the player in the game with the state of the server,
 * often after Restart to see what was really saved. Throughout, codes are gathered in _secrets,
 * and Dispose searches the recorded log for them and for device ids and tokens.
 */
using PBApiDeviceChange;
using Tempolane.Engine;
using Tempolane.StandIn;
using Vay;

namespace Tempolane.Tests.Screens;

public sealed class AccountTests : OnlineScreenFixture
{
    private const string AvatarFilter = "AvatarEdit_FilterContext";

    /// <summary>
    /// Grows during a test. A code that reaches the game by any other way than NewCodeFor has to be
    /// added by hand, or the log is not searched for it.
    /// </summary>
    private readonly HashSet<string> _secrets = [FakeServices.SignInCode];
    /// <summary>
    /// Filled by BeforeStart, ahead of the fixture's own start, so no test body sees the null.
    /// </summary>
    private LogRecorder _log = null!;

    private AccountEndpoints Accounts => Server.Group<AccountEndpoints>();

    [Fact]
    public void A_code_is_issued_and_cannot_move_an_account_onto_itself()
    {
        OpenTakeover("IssueButton");
        // The code comes from the server, so its field stays empty for a while.
        Until(() => Text("Code/Value").Length > 0, "the code");
        var (name, code) = (Text("Name/Value"), Text("Code/Value"));
        Picture("account-code");
        Back();
        Tap("InputButton");
        Back();

        Enter(name, code);
        Assert.Contains(MasterManager.GetText("TXT_UI@Setting_Other_Takeover_Ng_Message05"), Texts(TopDialog!.Object));
        // This code was issued by the game itself and not by NewCodeFor, so it is added here.
        _secrets.Add(code);
    }

    [Fact]
    public void A_wrong_code_changes_nothing_and_the_right_one_switches_the_account_for_good()
    {
        var (own, other) = (PlayerController.PlayerId, OtherPlayer());
        ConfigDataModel.Get().NoteSize = 150;
        // Leaves a local trace of the old player, as the note size above does. Both must survive
        // the wrong code, and neither may follow into the other account.
        ServerDataSave.UpdateJson(new ZRNAvatarEditFilterView.FilterContext { isObtainedFilterOn = true }, AvatarFilter);
        Finish(ServerDataSave.DownloadServerData());
        OpenTakeover("InputButton");
        Assert.False(Find<UIButton>("TakeoverButton").Interactable);
        Enter("Wren", "WRONG");
        Back();
        Assert.Equal((own, 150), (PlayerController.PlayerId, ConfigDataModel.Get().NoteSize));

        Enter("Wren", NewCodeFor(other));
        // The login count shows that the server has seen the other player, and the name that the
        // game has taken the answer in. Either one alone could come too early.
        Until(() => other.Logins.TotalLoginCount > 0 && PlayerController.PlayerName == "Wren", "the new login");
        Assert.True(VolatileContext.IsDeviceChange);
        Restart();
        // Read after a restart, so the switch must have been saved. The note size is back at 100,
        // and the two requests are the wrong code and the right one.
        Assert.Equal((other.Id, "Wren", 100, 2), (PlayerController.PlayerId, PlayerController.PlayerName, ConfigDataModel.Get().NoteSize, Server.Received<PBApiDeviceChangeReq>().Count));
        Assert.False(ServerDataSave.Read<ZRNAvatarEditFilterView.FilterContext>(AvatarFilter).isObtainedFilterOn);
        Assert.Equal((0, false), (ZRNUserdataCreateDialog.LastCopyTime, ServerDataSave.ExistSaveDataByName("PlayerAsset")));
    }

    [Fact]
    public void An_account_that_cannot_be_saved_keeps_its_ids_and_takes_over_no_settings()
    {
        var other = OtherPlayer();
        ConfigDataModel.Get().NoteSize = 150;
        OpenTakeover("InputButton");
        // A directory in place of the new file makes saving the account fail. It is created after
        // the dialogs are open, so that the failure falls into the takeover itself.
        var obstacle = Directory.CreateDirectory(PlayerController.Player.SavedAccountInfoUseCase.LocalFilePath + ".new");
        ExpectError("SavedAccountInfo");

        Enter("Wren", NewCodeFor(other));

        Assert.Contains(MasterManager.GetText("TXT_UI@Setting_Other_Takeover_NotSaved"), Texts(TopDialog!.Object));
        // The server has already moved the account, so the game must go on with the new device id
        // even though the file is missing. The old player's note size must be gone as well.
        Assert.Equal((other.DeviceId, 100), (PlayerController.DeviceId, ConfigDataModel.Get().NoteSize));
        Back();
        // Dismissing the message tries again and brings it back while the obstacle is there. Once
        // it is deleted, the next Back leads on to the login.
        Assert.Contains(MasterManager.GetText("TXT_UI@Setting_Other_Takeover_NotSaved"), Texts(TopDialog!.Object));
        obstacle.Delete();
        Back();
        Until(() => PlayerController.PlayerName == "Wren", "the new login");
    }

    [Fact]
    public void What_could_not_be_saved_for_the_old_player_does_not_come_to_the_new_one()
    {
        var other = OtherPlayer();
        var obstacle = Directory.CreateDirectory(PlayerController.Player.SongFilterUseCase.LocalFilePath + ".new");
        ExpectError("SongFilter");
        // A filter that belongs to the old player is left waiting to be written, and the account
        // is switched while it still waits.
        SongFilterModel.Get().HeroFilter.Add(1);
        SongFilterModel.SaveLocalData();
        Until(() => DataFolder.HasUnsaved, "the failed save");

        OpenTakeover("InputButton");
        Enter("Wren", NewCodeFor(other));
        Until(() => PlayerController.PlayerName == "Wren", "the new login");
        // Saving could succeed from here on. A retry that still held the old player's filter would
        // now write it for the new one.
        obstacle.Delete();
        Until(() => !DataFolder.HasUnsaved, "the end of the failure");
        Settle();
        // The failure has to end by dropping the old data, so the player must not read that it was
        // saved after all.
        Assert.DoesNotContain(MasterManager.GetText("TXT_SYS@Save_Recovered"), GlobalCanvasManager.Instance!.Object.GetInChildren<Toast>()!.Object.GetInChildren<RichText>()!.Text);
        Restart();
        Assert.Equal(("Wren", false), (PlayerController.PlayerName, SongFilterModel.Get().isFiltered));
    }

    [Fact]
    public void A_location_service_that_never_runs_ends_in_an_error_and_sends_nothing()
    {
        // The services claim to have a location but never deliver one. The code entered is valid,
        // so the error can only come from the location, and the request count of 0 shows that the
        // takeover stopped before the server was asked.
        OutsideServices.Current = new FakeServices { HasLocation = true };
        OpenTakeover("InputButton");
        Enter("Wren", NewCodeFor(OtherPlayer()));
        Assert.Contains(MasterManager.GetText("TXT_UI@Setting_Other_Takeover_Ng_Message01"), Texts(TopDialog!.Object));
        Back();
        Picture("account-input");
        Assert.Equal((true, 0), (CanTap("TakeoverButton"), Server.Received<PBApiDeviceChangeReq>().Count));
    }

    [Fact]
    public void The_inquiry_number_can_be_read_and_copied()
    {
        Open<ZRNConfigSceneController>("ZRNConfig?tab=Other");
        Tap("Inquiry");
        Picture("inquiry-number");
        Assert.Equal((PlayerController.InquireId, false), (Text("Number/Value"), IsShown("OkButton")));
        Tap("Number/Copy");
        Back();
        Assert.Null(TopDialog);
    }

    [Fact]
    public void A_link_is_offered_only_where_there_is_a_sign_in_and_a_refused_one_says_so()
    {
        Open<ZRNConfigSceneController>("ZRNConfig?tab=Other");
        Seconds(1);
        Assert.False(IsShown("PlatformSave"), "The desktop has nothing to sign in to");
        Back();

        OutsideServices.Current = new FakeServices { RefusesSignIn = true };
        StartLink();
        Assert.Equal(MasterManager.GetText("TXT_UI@platform_login_error"), Text("MessageText"));
        Back();
        Assert.IsType<ZRNConfigDataLinkHowToDialog>(TopDialog);
    }

    [Fact]
    public void Settings_can_be_changed_while_the_server_is_away()
    {
        Server.Fail<PBAApiPlatformStatus.PBAApiPlatformStatusReq>(Fault.Cut, 9);
        Open<ZRNConfigSceneController>("ZRNConfig?tab=Sound");
        Seconds(1);
        // The link's status is asked for when the tab that shows it opens, and not with the
        // screen. A server that is away therefore cannot disturb the sound settings.
        Assert.Empty(Server.Received<PBAApiPlatformStatus.PBAApiPlatformStatusReq>());
        Tap("OtherTab");
        Until(() => Server.Received<PBAApiPlatformStatus.PBAApiPlatformStatusReq>().Count == 1, "the question about the account's link");
        Seconds(2);
        // The failed question must stay silent: no dialog, the tabs still usable, and no link
        // claimed.
        Assert.Equal((null, true, false), (TopDialog, CanTap("SoundTab"), IsShown("PlatformSaveNow")));
    }

    [Fact]
    public void A_link_is_made_and_removed()
    {
        OutsideServices.Current = new FakeServices();
        StartLink();
        Back();
        Assert.Equal((Account, true), (Accounts.Links[FakeServices.SignInCode], IsShown("PlatformSaveNow")));

        Tap("PlatformSave");
        Tap("OkButton");
        Back();
        Assert.Equal((0, false, null), (Accounts.Links.Count, IsShown("PlatformSaveNow"), TopDialog));
    }

    [Theory]
    [InlineData("PlayingDataCell", false)]
    [InlineData("LinkDataCell", true)]
    public void Of_two_players_the_chosen_one_stays(string kept, bool switches)
    {
        // The assignment inside the tuple also links the sign-in code to the other player, so
        // signing in finds an account that differs from the one being played.
        var (own, other) = (Account, Accounts.Links[FakeServices.SignInCode] = OtherPlayer());
        OutsideServices.Current = new FakeServices();
        StartLink();
        Picture("account-choice");
        Tap($"{kept}/Keep");
        // The confirmation shows the player who is given up, not the one who stays: keeping the
        // linked account shows the own name, keeping the current one shows Wren.
        Assert.Equal(switches ? own.Name : "Wren", Text("PlayerCell/NameText"));
        Tap("OkButton");

        var stays = switches ? other : own;
        Until(() => PlayerController.PlayerName == stays.Name, "the login");
        // The link must end at whoever stays. A dialog with the outcome appears when the current
        // player is kept, while a switch leads through a new login instead.
        Assert.Equal((stays, stays.Id, !switches), (Accounts.Links[FakeServices.SignInCode], PlayerController.PlayerId, TopDialog is ZRNConfigDataLinkResultDialog));
    }

    /// <summary>Whatever a test did to an account, no code, token or device id may have reached the log.</summary>
    public override void Dispose()
    {
        // Former device ids count too, as a takeover replaces them. Empty values are left out
        // because every string contains the empty one, which would make any log line fail.
        // Collected before the fixture is disposed, while the server can still be asked.
        _secrets.UnionWith(Server.Players.All.SelectMany(player => player.FormerDeviceIds.Append(player.DeviceId).Append(player.Token)).Where(secret => secret.Length > 0));
        base.Dispose();
        _log.Dispose();
        // An empty log would pass the search below without proving anything. The recorder is
        // disposed after the fixture, so lines written during shutdown are searched too.
        Assert.NotEmpty(_log.Lines);
        Assert.DoesNotContain(_log.Lines, line => _secrets.Any(line.Contains));
        GC.SuppressFinalize(this);
    }

    protected override void BeforeStart()
    {
        // Recording begins before the game starts, so the first login is covered. A further call
        // keeps the recorder and the lines it already has.
        _log ??= new LogRecorder();
        base.BeforeStart();
    }

    private ServerPlayer OtherPlayer()
    {
        var other = Server.Players.Create();
        (other.Name, other.DeviceId) = ("Wren", "elsewhere");
        // Copies the finished tutorials of the test's own player, so that a switch does not end in
        // one that this player has already done.
        other.Tutorials.UnionWith(Account.Tutorials);
        return other;
    }

    private string NewCodeFor(ServerPlayer player)
    {
        var code = Accounts.NewCodeFor(player);
        _secrets.Add(code);
        return code;
    }

    private void OpenTakeover(string choice)
    {
        Open<ZRNConfigSceneController>("ZRNConfig?tab=Other");
        Tap("Takeover");
        Tap("OkButton");
        Tap(choice);
        Back();
    }

    /// <summary>
    /// Waits for the top dialog to differ from the one the code was typed into. That covers both
    /// outcomes, an answer in a new dialog and a takeover that closes it, so callers check which
    /// one it was.
    /// </summary>
    private void Enter(string name, string code)
    {
        var dialog = TopDialog;
        Type("NameInput", name);
        Type("CodeInput", code);
        Tap("TakeoverButton");
        Until(() => TopDialog != dialog, "the answer");
        Settle();
    }

    /// <summary>
    /// Needs OutsideServices.Current to offer a sign-in beforehand, as the PlatformSave entry is
    /// hidden without one.
    /// </summary>
    private void StartLink()
    {
        Open<ZRNConfigSceneController>("ZRNConfig?tab=Other");
        Tap("PlatformSave");
        Tap("SignIn");
    }
}
