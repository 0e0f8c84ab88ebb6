using R3;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

/// <summary>The player's way into a square on the home server, and back into one from a room that they leave or lose.</summary>
internal sealed class HomeSquare
{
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
            HomeServerFreeRoomEntryAsync().Forget("Returning to the square");
        }).AddTo(parts.Home);
    }

    /// <summary>The player is without the others until this has ended.</summary>
    public bool IsReturning => !_return.IsCompleted;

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
            await HomeServerFreeRoomEntryAsync();
        }
    }

    /// <summary>Takes the player out of their room, and to another square. A room that was lost meanwhile is nothing to tell any more.</summary>
    public Task ReturnToSquareAsync()
    {
        TeamManager.I.HsTeamLeaveAsync().Forget("Leaving the room");
        _room.CloseRoomSongSelect();
        return HomeServerFreeRoomEntryAsync(showDialog: true);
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

    /// <summary>Whoever asks while the player is being led back waits for the same return.</summary>
    public Task ReturnToServerAsync() => IsReturning ? _return : _return = LeadBackAsync();

    /// <summary>A drawn song goes on without its room, into a live that needs other servers only.</summary>
    private async Task LeadBackAsync()
    {
        TeamManager.I.IsServerLost = false;
        var entersAgain = _room.IsBeforeDraw;
        if (entersAgain && TeamManager.I.EndOfRoom != null)
        {
            _room.CloseRoomSongSelect();
        }

        await _room.ShowTeamBreakPushDialogAsync();
        if (entersAgain && await HomeServer.PrepareAsync(_parts.Home.DestroyToken))
        {
            // Without a guard: whoever plays on alone need not notice.
            await TeamManager.I.HsFreeRoomEntryAsync(_parts.Home.DestroyToken, showDialog: true);
        }
    }

    private async Task HomeServerFreeRoomEntryAsync(bool showDialog = false)
    {
        if (HomeWebSocket.Exists)
        {
            using var guard = _parts.InputGuard.Auto();
            await TeamManager.I.HsFreeRoomEntryAsync(_parts.Home.DestroyToken, showDialog);
        }
    }
}
