/*
 * Plays the host's half of each test here and the guest's half in a second process of the same
 * test program, both against the server that this process owns. Each test first calls Meet, which
 * opens the home, starts the method of Guest that it names and waits for the partner. From then on
 * the two are tied together by the server and by a Lockstep over SharedFile. Some tests compare
 * both results at the end, others kill the guest on the way, and Dispose ends whatever still runs.
 */
using System.Diagnostics;
using System.Globalization;
using Tempolane.StandIn;
using Vay;
using Vay.Network;

namespace Tempolane.Tests.Net;

/// <summary>Two games in two processes against one stand-in server. Both leave pictures in TestResults/screens.</summary>
public sealed class TwoPlayerTests : TwoPlayerFixture
{
    /// <summary>
    /// Carries the server's address, the shared file and the start time to the guest, parted by
    /// '|'. The order must match the indexes into Setting, and no part may contain that sign
    /// itself.
    /// </summary>
    private const string Variable = "TEMPOLANE_TEST_GUEST";
    private const string GuestName = "<b>Mika";
    private const string GuestLeftTheLive = GuestName + " left. The live goes on.";
    /// <summary>
    /// In seconds. Guests with nothing left to do idle for ten times as long, 300, so that they are
    /// still there when the host kills them or finishes.
    /// </summary>
    private const int HalfASong = 30;

    private readonly OnlineSession _online = new();
    private Process? _guest;
    private Task<string>? _guestOutput;

    /// <summary>
    /// Both processes use this path: as it stands for the lockstep, and with .results added for the
    /// guest's report.
    /// </summary>
    private string SharedFile => Path.Combine(Folder, "together");

    [Fact]
    public void A_private_room_leads_both_through_the_roulette_to_the_same_result_and_back()
    {
        Meet(nameof(Guest.Accepts_the_invitation));
        WaitForText("Hello <i>there");
        CreateRoom();
        Picture("room-host-number");
        Tap("TornValeInviteButton");
        WaitFor(() => RowCount("Players") > 0, "the players");
        Tap("CheckBox", Row("Players", 0));
        Picture("room-host-invites");
        Tap("Buttons/InviteButton");
        TapWhenReady("InviteRoot/CloseButton");
        WaitFor(() => Team.TeamPlayers.Count == 2, "the guest");
        Seconds(2);
        Picture("room-host-home");
        ChooseSong();
        WaitForText("TXT_UI@IDRoom_HostConfirm_Title");
        TapText("TXT_UI@IDRoom_HostConfirm_Yes");
        WaitForText("TXT_UI@IDRoom_SongLot_Hint");
        Seconds(1);
        Picture("room-host-roulette");
        TapWhenReady("ToLiveOrPrimeButton");
        PlayAndCompare("room-host");
        Assert.True(Team.IsSelfInIDRoom);
    }

    [Fact]
    public void Free_matching_brings_both_into_one_live()
    {
        Meet(nameof(Guest.Starts_any_song));
        ChooseSong();
        TapWhenReady("ToLiveOrPrimeButton");
        PlayAndCompare("free-host");
    }

    [Fact]
    public void Who_plays_again_waits_for_the_other_who_still_reads_the_result()
    {
        Meet(nameof(Guest.Plays_again_later));
        ChooseSong();
        TapWhenReady("ToLiveOrPrimeButton");
        // The host taps at once and the guest five seconds later, so a second song with both in it
        // shows that the first tap waited for the other.
        PlayAgain(afterSeconds: 0);
    }

    [Fact]
    public void A_group_plays_on_when_its_member_is_killed_in_the_song()
    {
        Meet(nameof(Guest.Joins_the_group));
        ChooseSong();
        TapWhenReady("ToLetsPlayButton");
        WaitFor(() => IsShown("LetsPlayFooter/Seat2/On"), "the member");
        Seconds(1);
        Picture("group-host-footer");
        TapWhenReady("DecideButton");
        StartSong();
        Assert.Equal(2, Context.LivePlayers.Count);
        // With another player in the song, going back is answered by a notice.
        Back();
        WaitForToast(MasterManager.GetText("TXT_UI@Ingame_Pause_NotHere"));
        Seconds(HalfASong);
        Kill(SocketProtocol.Live);
        WaitForToast(GuestLeftTheLive);
        Assert.True(IsPlaying);
        Picture("group-host-partner-left");

        WaitForRewards();
        // The killed guest has no place in the scores: the single entry must be the host's own.
        Assert.Equal(PlayerController.PlayerId, Assert.Single(Context.ResultInfo!.FinishScoreList).PlayerId);
        LeaveResult();
    }

    [Fact]
    public void A_host_who_is_killed_in_the_room_sends_the_member_back_to_the_square()
    {
        Meet(nameof(Guest.Opens_a_room));
        WaitFor(() => CanTap("JoinButton"), "the invitation");
        PressByKeys("JoinButton");
        WaitFor(() => Team.IsSelfInIDRoom, "the room");
        Kill(SocketProtocol.Home);
        WaitForText("TXT_UI@General_IDRoom_TeamBreakPush");
        TapText("TXT_UI@General_CloseButton");
        WaitFor(() => Team.TeamType == TeamType.Free && CanTap("ToSongSelect"), "the square");
    }

    [Fact]
    public void The_song_begins_without_a_partner_who_is_killed_in_the_matching()
    {
        Meet(nameof(Guest.Hesitates_in_the_matching));
        ChooseSong();
        TapWhenReady("ToLiveOrPrimeButton");
        TapWhenReady("Decide");
        // The second of these requests is the guest's, who never taps Decide. The check after it
        // shows two players and no song yet, and only the kill lets the song begin.
        WaitFor(() => _online.Server.Received<LSRoomEntryLoadEnd.LSWSRoomEntryLoadEndReq>().Count == 2, "the partner's stage");
        Assert.Equal((2, false), (Context.LivePlayers.Count, IsPlaying));
        Kill(SocketProtocol.Live);
        WaitForToast(GuestLeftTheLive);
        Picture("free-host-partner-left");
        WaitFor(() => IsPlaying, "the song");
        WaitForRewards();
        LeaveResult();
    }

    [Fact]
    public void Two_who_try_everything_together_always_find_a_home_that_answers()
    {
        Meet(nameof(Guest.Tries_everything));
        TryEverything();
    }

    public override void Dispose()
    {
        // The guest dies first, because its output can be read to the end only when it has closed
        // the pipe, and because its data folder lies inside this test's. The server goes last,
        // after the game that is connected to it.
        _guest?.Kill(entireProcessTree: true);
        _guest?.WaitForExit();
        TestContext.Current.TestOutputHelper?.WriteLine(_guestOutput?.Result ?? "");
        _guest?.Dispose();
        base.Dispose();
        _online.Dispose();
    }

    protected override void BeforeStart() => _online.Connect();

    private void Meet(string guestPart)
    {
        OpenHome();
        // The host marks place 0 and the guest place 1, so the two costume lists differ and the
        // check in the fever can tell whose is shown.
        Dress(place: 0);
        _online.Server.AddListener(new Renamer(PlayerController.PlayerId));
        // Read once and handed to the guest, so that both sides build their lockstep on the same
        // number.
        var now = GameHttp.I.UtcNowSeconds;
        // The guest's methods are explicit and stay out of an ordinary run. These switches pick
        // just the one that is named.
        var start = new ProcessStartInfo(Environment.ProcessPath!, ["-method", $"{typeof(Guest).FullName}.{guestPart}", "-explicit", "only"]) { RedirectStandardOutput = true };
        start.Environment[Variable] = FormattableString.Invariant($"{_online.Server.Address}|{SharedFile}|{now}");

        // The guest's own data folder lies in this test's, so that a killed guest leaves nothing behind.
        start.Environment["TMPDIR"] = start.Environment["TMP"] = Folder;
        // The callback reads _guest, which is set only after this, so it must not be called before
        // the process has started.
        Steps = new Lockstep(SharedFile, side: 0, now, () => _guest!.HasExited, new SocketPacing(_online.Server));
        _guest = Process.Start(start)!;
        // Reading begins at once, because a full pipe would stop the guest in the middle of its
        // part.
        _guestOutput = _guest.StandardOutput.ReadToEndAsync();
        WaitForPartner();
    }

    /// <summary>The game's clock stands still until the server has noticed, however long the process takes to die.</summary>
    private void Kill(SocketProtocol watched)
    {
        _guest!.Kill(entireProcessTree: true);
        _guest.WaitForExit();
        // The one connection left is the host's. The protocol must therefore be one on which both
        // were connected: Live in a song or its matching, Home in a room.
        Assert.True(SpinWait.SpinUntil(() => _online.Server.Connections(watched).Count == 1, TimeSpan.FromMinutes(1)));
    }

    private void PlayAndCompare(string pictures)
    {
        var results = Play(pictures);
        // This thread blocks until the guest exits and takes no more steps, so the lockstep is
        // given up first. The results are read only after the exit, because the guest writes them
        // as its last step.
        Steps!.Dispose();
        Steps = null;
        Assert.True(_guest!.WaitForExit(TimeSpan.FromMinutes(5)) && _guest.ExitCode == 0, "The guest's part failed");
        Assert.Equal(results, File.ReadAllText(SharedFile + ".results"));
        // Each player follows one other and has one point beyond the sum of the heroes' points,
        // for example 41 against 25 + 15.
        Assert.All(_online.Server.Players.Real, player => Assert.Equal((1, 1), (player.Favo.FavoPoint - player.HeroFavo.Values.Sum(), player.Follows.Count)));
    }

    /// <summary>Runs only in the second process.</summary>
    public sealed class Guest : TwoPlayerFixture
    {
        /// <summary>
        /// Empty when the variable is not set, so the type can also be loaded in the host's
        /// process.
        /// </summary>
        private static readonly string[] Setting = Environment.GetEnvironmentVariable(Variable)?.Split('|') ?? [];

        public Guest()
        {
            OpenHome();
            Dress(place: 1);
            Steps = new Lockstep(Setting[1], side: 1, long.Parse(Setting[2], CultureInfo.InvariantCulture), () => !File.Exists(Setting[1]));
            WaitForPartner();
        }

        [Fact(Explicit = true)]
        public void Accepts_the_invitation()
        {
            Seconds(2);
            Tap("ChatButton");
            Type("InputField", "Hello <i>there");
            Tap("SendMessageButton");
            WaitFor(() => CanTap("JoinButton"), "the invitation");
            Picture("room-guest-invited");
            Tap("JoinButton");
            WaitFor(() => Team.IsSelfInIDRoom, "the room");
            ChooseSong(steps: 2);
            WaitFor(() => IsShown("DecisionRoot"), "the drawn song");
            Seconds(0.6);
            Picture("room-guest-drawn");
            TapWhenReady("ToLiveOrPrimeButton");
            Report(Play("room-guest"));
        }

        [Fact(Explicit = true)]
        public void Starts_any_song()
        {
            Seconds(3);
            ChooseSong(steps: 0);
            TapWhenReady("ToLiveOrPrimeButton");
            Report(Play("free-guest"));
        }

        [Fact(Explicit = true)]
        public void Plays_again_later()
        {
            ChooseSong();
            TapWhenReady("ToLiveOrPrimeButton");
            PlayAgain(afterSeconds: 5);
            Seconds(10 * HalfASong);
        }

        [Fact(Explicit = true)]
        public void Joins_the_group()
        {
            WaitFor(() => CanTap("JoinButton"), "the invitation");
            Picture("group-guest-invited");
            Tap("JoinButton");
            WaitForText("Begins in");
            Seconds(1);
            Picture("group-guest-prepares");
            TapWhenReady("ToLiveOrPrimeButton");
            StartSong();
            Seconds(10 * HalfASong);
        }

        [Fact(Explicit = true)]
        public void Opens_a_room()
        {
            Seconds(2);
            CreateRoom();
            Tap("TornValeInviteButton");
            WaitFor(() => RowCount("Players") > 0, "the players");
            Tap("CheckBox", Row("Players", 0));
            Tap("Buttons/InviteButton");
            Seconds(10 * HalfASong);
        }

        [Fact(Explicit = true)]
        public void Hesitates_in_the_matching()
        {
            ChooseSong();
            TapWhenReady("ToLiveOrPrimeButton");
            Seconds(10 * HalfASong);
        }

        [Fact(Explicit = true)]
        public void Tries_everything() => TryEverything();

        protected override void BeforeStart()
        {
            // The guest starts no server of its own but joins the host's by its address.
            OnlineMode.Select(Setting[0]);
            OnlineMode.PaceFrames();
            HomePopUps.SkipsServerPopUps = true;
        }

        private static void Report(string results) => File.WriteAllText(Setting[1] + ".results", results);
    }

    /// <summary>Every test player registers as Robin.</summary>
    private sealed class Renamer(long hostId) : EndpointGroup
    {
        protected override void OnHandled(ServerPlayer player, Google.Protobuf.IMessage request, Google.Protobuf.IMessage response)
        {
            // An empty name is left alone, so the new one appears only after the player has been
            // given a name. The check is repeated with the requests that follow, so a name set
            // later is replaced too.
            if (player.Id != hostId && player.Name != "")
            {
                player.Name = GuestName;
            }
        }
    }
}
