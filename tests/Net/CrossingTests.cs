using HSPlayerInviteTeam;
using HSTeamEntry;
using HSTfLiveGroupCreate;
using HSTfLiveGroupEntry;
using HSTfLiveGroupOfferEnd;
using HSTnSongSelect;
using HSTnSongSelectConfirm;
using Tempolane.Engine;
using Tempolane.StandIn;
using Vay;

namespace Tempolane.Tests.Net;

/// <summary>
/// Whatever a player has open, anything can arrive from a room or a group at that moment. What is then left on the screen is answered,
/// with yes or with no, and must end in a home that answers, or in the preparation of a song in which the player still takes part.
/// </summary>
public sealed class CrossingTests : OnlineRoomFixture
{
    private const int Song = 100100;
    private const int MostSteps = 60;

    /// <summary>What is still on its way after the last answer comes within these half seconds.</summary>
    private const int FreeSteps = 5;

    /// <summary>Whoever is ready waits behind it for the room's other players.</summary>
    private const string ReadySign = "IdRoomWaitRoot";

    /// <summary>The controls that lead there from the home. What a role has locked or doesn't have is left out.</summary>
    private static readonly string[][] Ways =
    [
        [], ["ExitButton"], ["ExitButton", "OkButton"], ["IDRoomHeader/InviteButton"], ["ToSongSelect"], ["ToSongSelect", "SelectButton"], ["ToSongSelect", "SelectButton", "ToLetsPlayButton"],
        ["ToMemberList"], ["ToHeroList"], ["ToGacha"], ["ToShop"], ["CheckButton"], ["JoinButton"], ["SubMenu/Missions"], ["ChatButton"], ["BackButton"], ["Buttons/LeaveButton"],
        ["Community"], ["Community", "ToIDRoomCreate"], ["Community", "ToIDRoomCreate", "CreateButton"], ["Community", "ToReplayMenu"],
        ["Community", "ToPlayerSearch"], ["Community", "ToPlayerSearch", "Card/Head"], ["Community", "ToItemList"],
    ];

    private readonly List<string> _faults = [];
    private SocketPlayer _partner = null!;
    private SocketPlayer _stranger = null!;

    private bool IsHomeFree => IsHomeIdle && TopDialog == null && TopScene == SceneKeyDef.HomeMenu && CanTap("ToSongSelect") && CanTap("SubMenu/Missions") && CanTap("ToStory");

    [Fact]
    public void On_the_square() => Cross(() => WaitFor(() => Home.Players.GetPlayerAvatarIndex(_partner.Account.Id) >= 0, "the partner"), new()
    {
        ["a group is offered"] = OfferGroup,
        ["a group is offered and given up"] = () =>
        {
            OfferGroup();
            _partner.Dispose();
        },
        ["an invitation"] = InviteElsewhere,
        ["the connection is lost"] = LoseConnection,
    });

    [Fact]
    public void As_the_guest_of_a_room() => Cross(EnterRoom, new()
    {
        ["the host goes"] = LosePartner,
        ["an invitation"] = InviteElsewhere,
        ["the connection is lost"] = LoseConnection,
    });

    [Fact]
    public void As_a_guest_who_has_chosen_a_song() => Cross(() =>
    {
        EnterRoom();
        _partner.Send(new HSWSTnSongSelectReq { SongInfoId = Song, VocalIndex = SongSoundMaster.DefaultVocalIndex });
        ChooseSong();
    }, new()
    {
        ["a song is drawn"] = () => _partner.Send(new HSWSTnSongSelectConfirmReq { IsConfirmOk = true }),
        ["the host goes"] = LosePartner,
        ["an invitation"] = InviteElsewhere,
        ["the connection is lost"] = LoseConnection,
    });

    [Fact]
    public void As_the_host_of_a_room() => Cross(OpenRoom, new()
    {
        ["the guest has chosen"] = ChooseAsPartner,
        ["the guest goes"] = LosePartner,
        ["the connection is lost"] = LoseConnection,
    });

    [Fact]
    public void As_a_host_who_has_chosen_a_song() => Cross(() =>
    {
        OpenRoom();
        ChooseSong();
    }, new()
    {
        ["the guest has chosen"] = ChooseAsPartner,
        ["the guest goes"] = LosePartner,
        ["the connection is lost"] = LoseConnection,
    });

    [Fact]
    public void As_the_guest_of_a_group() => Cross(EnterGroup, new()
    {
        ["the host begins"] = () => _partner.Send(new HSWSTfLiveGroupOfferEndReq { LiveGroupIndex = Team.LetsPlayGroupIndex }),
        ["the host goes"] = LosePartner,
        ["an invitation"] = InviteElsewhere,
        ["the connection is lost"] = LoseConnection,
    });

    [Fact]
    public void As_the_host_of_a_group() => Cross(() =>
    {
        ChooseSong();
        TapWhenReady("ToLetsPlayButton");
        WaitFor(() => CanTap("LetsPlayFooter/LeaveButton"), "the group");
        _partner.Send(new HSWSTfLiveGroupEntryReq { LiveGroupIndex = Team.LetsPlayGroupIndex });
    }, new()
    {
        ["the guest goes"] = LosePartner,
        ["an invitation"] = InviteElsewhere,
        ["the connection is lost"] = LoseConnection,
    });

    public override void Dispose()
    {
        _partner.Dispose();
        _stranger.Dispose();
        base.Dispose();
    }

    private void Cross(Action begin, Dictionary<string, Action> arrivals)
    {
        OpenHome();
        MeetPartners();
        begin();
        var ways = Ways.Where(way => way is [] || CanTap(way[0])).ToList();
        StartAnew();
        foreach (var (turn, (way, (name, arrive))) in ways.SelectMany(_ => arrivals, ValueTuple.Create).Index())
        {
            // Another seed answers the other way round.
            var key = (turn + TestOrder.Seed) % 2 == 0 ? Key.Return : Key.Escape;
            try
            {
                MeetPartners();
                begin();
                Open(way);
                arrive();
                AnswerUntilFree(key);
            }
            catch (Exception fault) when (fault is not OutOfMemoryException)
            {
                _faults.Add($"{string.Join(" > ", way)} x {name}, answered with {key}: {fault.Message}");
                StartAnew();
            }
        }

        Assert.True(_faults.Count == 0, string.Join('\n', _faults));
    }

    private void StartAnew()
    {
        Restart();
        OpenHome();
    }

    private void MeetPartners()
    {
        _partner?.Dispose();
        _stranger?.Dispose();
        (_partner, _stranger) = (new SocketPlayer(Server), new SocketPlayer(Server, 1));
        WaitFor(() => IsHomeFree && Team.TeamType == TeamType.Free, "the free home");
    }

    /// <summary>The last press is not waited for, so that what arrives crosses it.</summary>
    private void Open(string[] way)
    {
        foreach (var control in way.TakeWhile(control => CanTap(control)))
        {
            if (control == way[^1])
            {
                TapInHaste(control);
            }
            else
            {
                Tap(control);
            }
        }
    }

    private void AnswerUntilFree(Key key)
    {
        for (int step = 0, free = 0; step < MostSteps; step++)
        {
            Seconds(0.5);
            if (IsShown(ReadySign))
            {
                // The guest never gets ready, so the live begins only when the time to prepare is over.
                WaitFor(() => !IsShown(ReadySign) || TopDialog != null, "the end of the preparation");
            }

            if (CanTap("Decide") || (Team.IsSelfInIDRoom && CanTap("ToLiveOrPrimeButton")))
            {
                StartAnew();
                return;
            }

            if (Team.IsSelfInLetsPlayGroup && step == MostSteps / 2)
            {
                // Nothing but the end of the group leads out of it.
                AssertServerAgrees();
                _partner.Dispose();
                Seconds(2);
                if (CanTap("LetsPlayFooter/LeaveButton"))
                {
                    Tap("LetsPlayFooter/LeaveButton");
                }
            }

            free = IsHomeFree ? free + 1 : 0;
            if (free == FreeSteps)
            {
                // Whoever has lost the others is being led back to them, and can press everything meanwhile.
                WaitFor(() => Team.TeamType != TeamType.Invalid, "the others");
                AssertServerAgrees();
                return;
            }

            if (free > 0)
            {
                continue;
            }

            if (TopDialog == null && CanTap("ExitButton"))
            {
                Tap("ExitButton");
                Press(Key.Return);
            }
            else
            {
                Press(TopDialog == null ? Key.Escape : key);
            }
        }

        Assert.Fail($"The home does not answer. On screen: {string.Join(" | ", Texts())}");
    }

    private void AssertServerAgrees()
    {
        long? team = null;
        Server.Edit(() => team = Server.Group<HomeEndpoints>().Members.SingleOrDefault(member => member.Player == Account)?.Team.Id);
        Assert.True(team == Team.TeamId, $"The player is in room {Team.TeamId}, and in room {team} for the server");
    }

    private void EnterRoom()
    {
        var number = _partner.OpenRoom();
        _partner.Send(new HSWSPlayerInviteTeamReq { TeamNo = number, InvitePlayerIdList = { PlayerController.PlayerId } });
        Join(() => Team.IsSelfInSameIDRoom(number), "the room");
    }

    private void OpenRoom()
    {
        CreateRoom();
        Tap("InviteRoot/CloseButton");
        _partner.Send(new HSWSTeamEntryReq { TeamNo = Team.IDTeamNo });
        WaitFor(() => Team.TeamPlayers.Count == 2, "the guest");
    }

    private void EnterGroup()
    {
        OfferGroup();
        Join(() => CanTap("ToLiveOrPrimeButton"), "the preparation");
    }

    /// <summary>An invitation to something that is over says so and makes way, and the home takes no press while it asks its server.</summary>
    private void Join(Func<bool> hasJoined, string what) => WaitFor(() =>
    {
        if (TopDialog != null)
        {
            Press(Key.Return);
        }
        else if (CanTap("JoinButton"))
        {
            Tap("JoinButton");
        }

        return hasJoined();
    }, what);

    private void OfferGroup() => _partner.Send(new HSWSTfLiveGroupCreateReq { SongInfoId = Song, VocalIndex = SongSoundMaster.DefaultVocalIndex });

    private void ChooseAsPartner() => _partner.Send(new HSWSTnSongSelectReq { SongInfoId = Song, VocalIndex = SongSoundMaster.DefaultVocalIndex });

    private void InviteElsewhere() => _stranger.Send(new HSWSPlayerInviteTeamReq { TeamNo = _stranger.OpenRoom(), InvitePlayerIdList = { PlayerController.PlayerId } });

    private void LosePartner() => _partner.Dispose();

    /// <summary>After some presses the game is about to connect anew. Then there is nothing to cut, and the same has to follow.</summary>
    private void LoseConnection() => Server.Connections(SocketProtocol.Home).Where(connection => connection.Player == Account).ToList().ForEach(own => own.Cut());
}
