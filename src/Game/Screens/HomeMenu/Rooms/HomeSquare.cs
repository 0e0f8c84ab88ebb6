using R3;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

/// <summary>The player's way into a square on the home server, and back into one from a room that they leave or lose.</summary>
internal sealed class HomeSquare
{
    /// <summary>Between the tries to find the others again, in seconds. Each pause is twice as long as the one before.</summary>
    private const double FirstPause = 5;
    private const double LongestPause = 40;

    /// <summary>For so long the home stays closed, so that the others are there when it opens.</summary>
    private const double WaitForSquare = 2;

    private readonly HomeParts _parts;
    private readonly HomeAvatars _players;
    private readonly HomeIDRoom _room;
    private Task _return = Task.CompletedTask;

    public HomeSquare(HomeParts parts, HomeAvatars players, HomeIDRoom room)
    {
        (_parts, _players, _room) = (parts, players, room);
        TeamManager.I.TeamBroken.Where(_ => room.IsBeforeDraw).Subscribe(_ =>
        {
            room.CloseRoomSongSelect();
            HomeServerFreeRoomEntry();
        }).AddTo(parts.Home);
    }

    /// <summary>The player is in no room, or on the way into one.</summary>
    public bool IsWithoutOthers => IsReturning || HomeRoom.CurrentTeamType == TeamType.Invalid;

    private bool IsReturning => !_return.IsCompleted;

    /// <summary>Nobody leads the player to the others. A drawn song goes on without its room, into a live that needs other servers only.</summary>
    private bool IsAlone => !IsReturning && HomeRoom.CurrentTeamType == TeamType.Invalid && _room.IsBeforeDraw;

    /// <param name="staysInRoom">The home opens a screen again, and nobody has left the room for it.</param>
    public async Task HomeServerEntryPointAsync(bool staysInRoom)
    {
        if (HomeRoom.CurrentTeamType == TeamType.Teamno)
        {
            TeamManager.I.ReturnToRoom();
            _players.SetupTeamMemberAvatars();
        }
        else if (staysInRoom && HomeRoom.CurrentTeamType != TeamType.Invalid)
        {
            _players.SetupTeamMemberAvatars();
        }
        else if (await HomeServer.PrepareAsync(_parts.Home.DestroyToken))
        {
            HomeServerFreeRoomEntry();
            await Task.WhenAny(_return, Wait.Seconds(WaitForSquare, _parts.Home.DestroyToken));
        }
    }

    /// <summary>Takes the player out of their room, and to another square. A room that was lost meanwhile is nothing to tell any more.</summary>
    public void ReturnToSquare()
    {
        TeamManager.I.HsTeamLeaveAsync().Forget("Leaving the room");
        _room.CloseRoomSongSelect();
        HomeServerFreeRoomEntry(showDialog: true);
    }

    /// <summary>Leads whoever went on without the others back to them. False when nothing came of it, of which the player has heard.</summary>
    public async Task<bool> RejoinOthersAsync()
    {
        if (HomeRoom.CurrentTeamType == TeamType.Invalid)
        {
            await ReturnToServerAsync();
        }

        return HomeRoom.CurrentTeamType != TeamType.Invalid;
    }

    /// <summary>
    /// Leads the player back whenever they have lost the others, as long as the home stands. A server that stays away
    /// is asked for now and then, without a word and where it was last: the player has heard of it.
    /// </summary>
    /// <param name="isFree">Nothing else has begun for which the player leaves the others.</param>
    public async Task StayWithOthersAsync(Func<bool> isFree)
    {
        var home = _parts.Home.DestroyToken;
        while (true)
        {
            for (var pause = FirstPause; IsAlone; pause = Math.Min(pause * 2, LongestPause))
            {
                await Wait.Seconds(pause, home);
                if (IsAlone && isFree())
                {
                    await TeamManager.I.TryFreeRoomEntryAsync(home);
                }
            }

            await Wait.Until(() => IsReturning || (IsAlone && isFree()), home);
            await ReturnToServerAsync();
        }
    }

    /// <summary>Whoever asks while the player is being led back waits for the same return. Nothing is locked meanwhile: who plays on alone need not notice.</summary>
    private Task ReturnToServerAsync() => IsReturning ? _return : _return = LeadBackAsync();

    private async Task LeadBackAsync()
    {
        if (TeamManager.I.EndOfRoom != null)
        {
            _room.CloseRoomSongSelect();
        }

        await _room.ShowTeamBreakPushDialogAsync();
        if (await HomeServer.PrepareAsync(_parts.Home.DestroyToken))
        {
            await TeamManager.I.HsFreeRoomEntryAsync(_parts.Home.DestroyToken, showDialog: true);
        }
    }

    private void HomeServerFreeRoomEntry(bool showDialog = false) => _return = TeamManager.I.HsFreeRoomEntryAsync(_parts.Home.DestroyToken, showDialog);
}
