using Tempolane.Engine;
using Vay.Network;

namespace Vay;

/// <summary>Connects the home to its server, and deals with the loss of it.</summary>
internal static class HomeServer
{
    private static string LeftRoom => TextFormat.Of("TXT_GEN@HomeWebSocket_OnDisconnect_OutGame_IDRoomFormat", TeamManager.I.IDTeamNo);

    /// <summary>Asks for the home server's address and makes its socket ready.</summary>
    public static async Task<bool> PrepareAsync(CancellationToken cancellationToken = default)
    {
        var socket = Singleton<HomeWebSocket>.I;
        if (socket == null)
        {
            return false;
        }

        await socket.Close("HomePrep", reconnected: false);
        var result = await GameHttp.I.Send(new PBAApiHomePrep.PBAApiHomePrepReq(), cancellationToken: cancellationToken);
        if (!result.Succeeded)
        {
            return false;
        }

        socket.Setup(new HomeWebSocketSetting { Uri = result.Resp!.HomeServerUrl });
        socket.ReqHeader.PlayerId = PlayerController.PlayerId;
        TeamManager.I?.RegisterSocketPushEvents();
        IDRoomSongSelectManager.I?.RegisterSocketPushEvents();
        return true;
    }

    /// <summary>A live goes on without the home server; only the room is gone.</summary>
    public static Task OnLostInLiveAsync()
    {
        TeamManager.I?.LoseRoom(LeftRoom);
        return Task.CompletedTask;
    }

    /// <summary>Clears the room away. The home tells the player, and enters a new room.</summary>
    public static Task OnLostInMenusAsync()
    {
        if (HomeWebSocket.Exists)
        {
            HomeWebSocket.I.Close("HomeWebSocket is disconnected.", reconnected: false).Forget("Closing the home server");
        }

        if (TeamManager.I is { } team)
        {
            // Once its song is drawn, a room leads into a live even without its server. Only the others are lost then.
            team.LoseRoom(team.Stay.IsRunning ? LeftRoom : MasterManager.GetText("TXT_GEN@HomeWebSocket_OnDisconnect_OutGame_NoReconnect"));
            team.ClearInvitesLetsPlay();
        }

        return Task.CompletedTask;
    }

    /// <summary>Chooses which of the two answers to the loss of the server is in force.</summary>
    public static void ListenForLoss(bool isInGame)
    {
        if (HomeWebSocket.I is { } socket && GameInstance.Instance is { } game)
        {
            socket.OnDisConnect -= game.OnHomeWebSocketDisconnectedInGameAsync;
            socket.OnDisConnect -= game.OnHomeWebSocketDisconnectedOutGameAsync;
            socket.OnDisConnect += isInGame ? game.OnHomeWebSocketDisconnectedInGameAsync : game.OnHomeWebSocketDisconnectedOutGameAsync;
        }
    }
}
