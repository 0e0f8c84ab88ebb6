/*
 * Brings the live into its room and reacts to the pushes of the live socket. The set-up calls
 * EnterRoom, which goes straight to WaitingObjects offline; online it attaches the handlers and
 * then feeds the stored entry answer to OnRoomEntryResponse, which seats the players and sets the
 * same state. The set-up waits for that state, so a refused entry leaves it waiting while the
 * initialize scene is called. PrepareRoom later sets up the matching menu, and OnLiveStart raises
 * the flag that ends the matching.
 */
using LSCommon;
using LSLiveIGSkillInvoke;
using LSLiveStart;
using LSMemberAdd;
using LSMemberDel;
using LSRoomEntry;
using LSRoomEntryClose;
using Tempolane.Engine;
using Vay.Network;

namespace Vay.Ingame;

// What the live server tells about the room of a live that is played together.
public abstract partial class IngameControllerBase
{
    /// <summary>
    /// Set by Listen and cleared by StopListening; an offline live never sets it, because EnterRoom
    /// returns before Listen.
    /// </summary>
    private bool _isListening;

    public virtual void OnRoomEntryResponse(LSWSRoomEntryResp? response)
    {
        // The pattern also fails on null, so a missing answer is handled like a refused one.
        if (response is not { RoomEntryResult: RoomEntryResult.Success })
        {
            GameInstance.GotoInitializeScene(isCacheClear: false);
            return;
        }

        foreach (var player in response.PbLivePlayerList)
        {
            ApplyPlayerId(player);
            // All players get a place, but only the local player's entry supplies the deck.
            if (player.PlayerId == PlayerController.PlayerId)
            {
                LiveRoomPlayers.TakeDeck(player);
            }
        }

        // Stored before the state changes, because the state lets the set-up run on to
        // PrepareRoom, which counts down to this time.
        LiveStartDateTime = ServerDateTime.ToAppDateTime(response.LiveStartDt);
        SetState(PlayState.WaitingObjects);
    }

    public virtual void OnRoomMemberAdd(LSWSMemberAddPush push)
    {
        foreach (var player in push.AddPBLivePlayerList)
        {
            ApplyPlayerId(player);
        }
    }

    public virtual void OnRoomMemberDel(LSWSMemberDelPush push) { }

    public virtual void OnRoomEntryClose(LSWSRoomEntryClosePush push)
    {
        Room.CostumePlayerId = push.CostumeChangePlayerId;
        if (!Terms.Is2D)
        {
            // A push that comes before the stage is answered when the stage is there.
            LoadFeverCostumesWithStage().Forget("The costumes of the fever");
        }
    }

    /// <summary>What an online live waits for before its count-down.</summary>
    public virtual void OnLiveStart(LSWSLiveStartPush push)
    {
        IsLiveStart = true;
        CountDownEndTime = ServerDateTime.ToAppDateTime(push.CountDownEndDt);
    }

    public virtual void SkillEvent(LSWSLiveIGSkillInvokePush push) { }

    /// <summary>Goes on at once without a live server, otherwise with the answer that the way here received.</summary>
    private void EnterRoom()
    {
        if (Terms.IsOffline)
        {
            SetState(PlayState.WaitingObjects);
            return;
        }

        var context = VolatileContext.Instance;
        // OnLiveFinish ignores pushes while this flag is set, so one left over from an earlier
        // live would keep this live from requesting its result.
        context.IsLiveFinishPush = context.IsYetCreateResultData = false;
        context.ResultScore = 0;
        GameInstance.Instance?.UnregisterSocketPushEvents();
        Listen(LiveWebSocket.I);
        // The handlers are attached by now. Without a GameInstance the answer is null and ends as
        // a failed entry.
        OnRoomEntryResponse(GameInstance.Instance?.RoomEntryResp);
    }

    private async Task LoadFeverCostumesWithStage()
    {
        await WaitUntil(() => _backGroundPlayer.IsAlive());
        await _backGroundPlayer!.LoadFeverCostumes();
    }

    private async Task PrepareRoom(ZRNMatchingMenuSceneController? matching)
    {
        if (Terms.IsReplay)
        {
            return;
        }

        if (Terms.IsForOne || DebugSettingsAsset.IsOffline)
        {
            matching?.SetSoloMode();
        }
        else
        {
            _chartPlayer?.ReplayManager?.RecordGraphicLevel(ConfigDataModel.Get().GraphicLevel);
            if (ZrnNetworkManager.Instance.IsNetwork)
            {
                var left = (LiveStartDateTime - ServerDateTime.AppNow).Seconds;
                // A start time that has already passed would give zero or less, so the menu gets
                // at least 1: -3 becomes 1, while 20 stays 20.
                matching?.SetCountDownTime(Math.Max(left, 1), true);
                matching?.ApplyMatchingViewStatus();
                await SendRoomEntryLoadEnd();
            }
            else
            {
                // Without a network there is no start time from the server to count to, so the
                // length comes from the settings.
                matching?.SetCountDownTime(IngameSettingsAsset.UseAsset!.MatchingTime, true);
            }
        }
    }

    /// <summary>
    /// Each handler added here needs its counterpart in StopListening, or the socket would keep
    /// calling a controller that has left.
    /// </summary>
    private void Listen(LiveWebSocket socket)
    {
        _isListening = true;
        socket.OnLSWSMemberAddPush += OnRoomMemberAdd;
        socket.OnLSWSMemberDelPush += OnRoomMemberDel;
        socket.OnLSWSRoomEntryClosePush += OnRoomEntryClose;
        socket.OnLSWSLiveStartPush += OnLiveStart;
        socket.OnLSWSLiveIGSkillInvokePush += SkillEvent;
        socket.OnLSWSLiveFinishPush += OnLiveFinish;
        socket.OnDisConnect += OnDisconnect;
        socket.OnFailedSend += LiveServerLink.OnFailedSend;
    }

    private void StopListening()
    {
        // Returns early when nothing was attached or the socket is gone, so a second call does
        // nothing.
        if (!_isListening || !LiveWebSocket.Exists)
        {
            return;
        }

        _isListening = false;
        var socket = LiveWebSocket.I;
        socket.OnLSWSMemberAddPush -= OnRoomMemberAdd;
        socket.OnLSWSMemberDelPush -= OnRoomMemberDel;
        socket.OnLSWSRoomEntryClosePush -= OnRoomEntryClose;
        socket.OnLSWSLiveStartPush -= OnLiveStart;
        socket.OnLSWSLiveIGSkillInvokePush -= SkillEvent;
        socket.OnLSWSLiveFinishPush -= OnLiveFinish;
        socket.OnDisConnect -= OnDisconnect;
        socket.OnFailedSend -= LiveServerLink.OnFailedSend;
    }

    private void ApplyPlayerId(PBLivePlayer playerInfo) => LiveRoomPlayers.Seat(playerInfo, Room.Places);
}
