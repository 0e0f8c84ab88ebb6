using LSCommon;
using LSLiveIGSkillInvoke;
using LSLiveStart;
using LSMemberAdd;
using LSMemberDel;
using LSRoomCostumeLoadEnd;
using LSRoomEntry;
using LSRoomEntryClose;
using LSRoomEntryLoadEnd;
using Tempolane.Engine;
using Vay.Network;

namespace Vay.Ingame;

// What the live server tells about the room of a live that is played together.
public abstract partial class IngameControllerBase
{
    private bool _isListening;

    // These three begin as true and stay so: they never hold a live. What an online live waits for is the server's start (IsLiveStart).
    private bool IsReceiveRoomEntryLoaded { get; set; } = true;
    private bool IsReceivedRoomEntryClosed { get; set; } = true;
    private bool IsReceivedRoomCostumeLoadEnd { get; set; } = true;

    public virtual void OnRoomEntryResponse(LSWSRoomEntryResp? response)
    {
        if (response is not { RoomEntryResult: RoomEntryResult.Success })
        {
            GameInstance.GotoInitializeScene(isCacheClear: false);
            return;
        }

        foreach (var player in response.PbLivePlayerList)
        {
            ApplyPlayerId(player);
            if (player.PlayerId == PlayerController.PlayerId)
            {
                LiveRoomPlayers.TakeDeck(player);
            }
        }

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

    public virtual void OnRoomEntryLoadEnd(LSWSRoomEntryLoadEndPush push) => IsReceiveRoomEntryLoaded = true;

    public virtual void OnRoomEntryClose(LSWSRoomEntryClosePush push)
    {
        IsReceivedRoomEntryClosed = true;
        Room.CostumePlayerId = push.CostumeChangePlayerId;
        if (!Terms.Is2D)
        {
            // A push that comes before the stage is answered when the stage is there.
            LoadFeverCostumesWithStage().Forget("The costumes of the fever");
        }
    }

    public virtual void OnCostumeLoadEnd(LSWSRoomCostumeLoadEndPush push) => IsReceivedRoomCostumeLoadEnd = true;

    public virtual void OnLiveStart(LSWSLiveStartPush push)
    {
        IsLiveStart = true;
        IsReceivedRoomCostumeLoadEnd = true;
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
        context.IsLiveFinishPush = context.IsYetCreateResultData = false;
        context.ResultScore = 0;
        GameInstance.Instance?.UnregisterSocketPushEvents();
        Listen(LiveWebSocket.I);
        if (GameInstance.Instance is { IsReceiveRoomEntryLoaded: true } game)
        {
            game.IsReceiveRoomEntryLoaded = false;
            IsReceiveRoomEntryLoaded = true;
        }

        OnRoomEntryResponse(GameInstance.Instance?.RoomEntryResp);
    }

    /// <summary>The room may have closed before this scene was there.</summary>
    private async Task TakeRoomEntryClose()
    {
        if (GameInstance.Instance is not { IsReceivedRoomEntryClosed: true } game)
        {
            return;
        }

        game.IsReceivedRoomEntryClosed = false;
        IsReceivedRoomEntryClosed = true;
        if (!Terms.Is2D)
        {
            await _backGroundPlayer!.LoadFeverCostumes();
        }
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
            IsReceiveRoomEntryLoaded = IsReceivedRoomEntryClosed = true;
        }
        else if (Terms.IsForOne || DebugSettingsAsset.IsOffline)
        {
            matching?.SetSoloMode();
            IsReceiveRoomEntryLoaded = IsReceivedRoomEntryClosed = true;
        }
        else
        {
            _chartPlayer?.ReplayManager?.RecordGraphicLevel(ConfigDataModel.Get().GraphicLevel);
            if (ZrnNetworkManager.Instance.IsNetwork)
            {
                var left = (LiveStartDateTime - ServerDateTime.AppNow).Seconds;
                matching?.SetCountDownTime(Math.Max(left, 1), true);
                matching?.ApplyMatchingViewStatus();
                await SendRoomEntryLoadEnd();
            }
            else
            {
                matching?.SetCountDownTime(IngameSettingsAsset.UseAsset!.MatchingTime, true);
            }
        }
    }

    private void Listen(LiveWebSocket socket)
    {
        _isListening = true;
        socket.OnLSWSMemberAddPush += OnRoomMemberAdd;
        socket.OnLSWSMemberDelPush += OnRoomMemberDel;
        socket.OnLSWSRoomEntryLoadEndPush += OnRoomEntryLoadEnd;
        socket.OnLSWSRoomEntryClosePush += OnRoomEntryClose;
        socket.OnLSWSLiveStartPush += OnLiveStart;
        socket.OnLSWSLiveIGSkillInvokePush += SkillEvent;
        socket.OnLSWSLiveFinishPush += OnLiveFinish;
        socket.OnDisConnect += OnDisconnect;
        socket.OnFailedSend += LiveServerLink.OnFailedSend;
    }

    private void StopListening()
    {
        if (!_isListening || !LiveWebSocket.Exists)
        {
            return;
        }

        _isListening = false;
        var socket = LiveWebSocket.I;
        socket.OnLSWSMemberAddPush -= OnRoomMemberAdd;
        socket.OnLSWSMemberDelPush -= OnRoomMemberDel;
        socket.OnLSWSRoomEntryLoadEndPush -= OnRoomEntryLoadEnd;
        socket.OnLSWSRoomEntryClosePush -= OnRoomEntryClose;
        socket.OnLSWSLiveStartPush -= OnLiveStart;
        socket.OnLSWSLiveIGSkillInvokePush -= SkillEvent;
        socket.OnLSWSLiveFinishPush -= OnLiveFinish;
        socket.OnDisConnect -= OnDisconnect;
        socket.OnFailedSend -= LiveServerLink.OnFailedSend;
    }

    private void ApplyPlayerId(PBLivePlayer playerInfo) => LiveRoomPlayers.Seat(playerInfo, Room.Places);
}
