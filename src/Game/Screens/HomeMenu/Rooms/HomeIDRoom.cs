using HSTnSongSelect;
using R3;
using Tempolane.Engine;
using IDRoomSongSeq = Vay.ZRNHomeMenuController.IDRoomSongSeq;
using ViewMode = Vay.ZRNSongSelectSceneController.ViewMode;

namespace Vay;

/// <summary>A private room's way from the host's confirmation over the roulette and the preparation into the live.</summary>
internal sealed class HomeIDRoom(HomeParts parts, ZRNIDRoomSongLotDialog lotDialogTemplate)
{
    private ZRNIDRoomSongLotDialog? _idRoomSongLotDialog;
    private ResizableCommonDialog? _idRoomFinalConfirmDialog;
    private ResizableCommonDialog? _idRoomTeamBreakDialog;

    public IDRoomSongSeq Sequence { get; set; }

    public void OpenIDRoomFinalConfirmGoDialog()
    {
        if (!_idRoomFinalConfirmDialog.IsAlive() && Sequence <= IDRoomSongSeq.Idle)
        {
            ConfirmIDRoomSongsAsync().Forget("The host's confirmation");
        }
    }

    public void OpenIDRoomSongLotDialog(HSWSTnSongSelectFinishPush push)
    {
        if (Sequence > IDRoomSongSeq.Idle)
        {
            return;
        }

        Sequence = IDRoomSongSeq.SongLot;
        parts.Screens.ClosePartedSceneAsObservable().Subscribe();
        _idRoomSongLotDialog = NewDialogManager.I.OpenDialogOverlay(lotDialogTemplate, parts.Home.Object);
        _idRoomSongLotDialog.Setup(push);
        _idRoomSongLotDialog.OnLotFinished = drawn => OnIDRoomLotAnimationFinishAsync(drawn).Forget("Preparing the room's song");
    }

    public void GoLiveIDRoom() => GoLiveIDRoomAsync().Forget("Starting the room's live");

    public void OnIDRoomTeamBreakPreAutoGoLive() => parts.Screens.SongSelect?.OnIDRoomTeamBreakPreAutoGoLive();

    /// <summary>Without its room, the choice of a song and the question about it lead nowhere.</summary>
    public void CloseRoomSongSelect()
    {
        _idRoomFinalConfirmDialog.Alive()?.CloseImmediately();
        IDRoomSongSelectManager.I?.ResetInfos();
        if (parts.Screens.Current == ZRNGrandMenuEnum.SongSelect)
        {
            parts.Screens.ClosePartedSceneAsObservable().Subscribe();
        }
    }

    public async Task ShowTeamBreakPushDialogAsync()
    {
        if (Sequence < IDRoomSongSeq.StartingLive && !_idRoomTeamBreakDialog.IsAlive())
        {
            _idRoomTeamBreakDialog = RoomDialogs.OpenById("TXT_UI@General_IDRoom_TeamBreakPush");
            await _idRoomTeamBreakDialog.AwaitClosedAsync(parts.Home.DestroyToken);
            _idRoomTeamBreakDialog = null;
        }
    }

    public void OnIDRoomFinalCheckConfirmed()
    {
        if (Sequence > IDRoomSongSeq.PrepFinish)
        {
            return;
        }

        Sequence = IDRoomSongSeq.PrepFinish;
        if (HomeRoom.CurrentTeamType != TeamType.Teamno)
        {
            GoLiveIDRoom();
        }
    }

    public void OnIDRoomCountdownTimeOver()
    {
        _idRoomTeamBreakDialog.Alive()?.CloseImmediately();
        OnIDRoomFinalCheckConfirmed();
    }

    private async Task ConfirmIDRoomSongsAsync()
    {
        var names = string.Join('\n', TeamManager.I.TeamPlayers.Select(member => RichText.Literal(member.PlayerName)));
        _idRoomFinalConfirmDialog = NewDialogManager.I.OpenCommonDialog(CommonDialogSize.Small, parts.Home.Object).SetButton2(
            MasterManager.GetText("TXT_UI@IDRoom_HostConfirm_Title"),
            TextFormat.Of("TXT_UI@IDRoom_HostConfirm_DescriptionFormat", names),
            MasterManager.GetText("TXT_UI@IDRoom_HostConfirm_No"), MasterManager.GetText("TXT_UI@IDRoom_HostConfirm_Yes"));
        var choice = await _idRoomFinalConfirmDialog.AwaitSelectedAsync(parts.Home.DestroyToken);
        if (choice == ButtonKind.Invalid)
        {
            return;
        }

        using (GlobalCanvasManager.Instance!.InputGuard.Auto())
        {
            if (!await IDRoomSongSelectManager.I.HsSongSelectConfirmAsync(choice == ButtonKind.Ok, parts.Home.DestroyToken))
            {
                return;
            }
        }

        if (choice == ButtonKind.Ok)
        {
            CommonUIManager.Instance!.CloseInviteController();
            parts.Screens.ClosePartedSceneAsObservable().Subscribe();
        }
        else if (parts.Screens.Current == ZRNGrandMenuEnum.SongSelect)
        {
            IDRoomSongSelectManager.I.HsSongSelecting();
        }
    }

    private async Task OnIDRoomLotAnimationFinishAsync(HSWSTnSongSelectFinishPush push)
    {
        Sequence = IDRoomSongSeq.GetSongConfig;
        SongAvailability.FetchAhead(push.SongInfoId);
        var config = await SongRequests.GetSongConfigAsync(push.SongInfoId, parts.InputGuard, parts.Home.DestroyToken);
        var openParam = new ZRNSongSelectSceneController.OpenParam
        {
            IsOmakase = push.IsAutoSong,
            SongInfoId = push.SongInfoId,
            VocalIndex = push.VocalIndex,
            IsCardEditNg = ZRNCardDetailSceneController.CantEditCard.FROM_IDROOM,
            TimeLimitDt = push.SongLivePrepLimitDt,
        };
        await Wait.Frame(parts.Home.DestroyToken);
        await parts.MainMenu.OpenSongSelectAsync(ViewMode.IDRoomFinal, openParam, config);
        Sequence = (IDRoomSongSeq)Math.Max((int)Sequence, (int)IDRoomSongSeq.DeckEdit);
        await HomeRoom.GiveUpAfterAsync(push.SongLivePrepLimitDt, () => Sequence < IDRoomSongSeq.StartingLive && HomeRoom.CurrentTeamType == TeamType.Teamno, parts.Home.DestroyToken);
    }

    /// <summary>Starts the live once, and not before the drawn song's preparation is on screen.</summary>
    private async Task GoLiveIDRoomAsync()
    {
        await Wait.Until(() => Sequence >= IDRoomSongSeq.DeckEdit, parts.Home.DestroyToken);
        if (Sequence < IDRoomSongSeq.StartingLive)
        {
            Sequence = IDRoomSongSeq.StartingLive;
            parts.Screens.SongSelect!.GoLiveIDRoom();
        }
    }
}
