using HSTnSongSelect;
using R3;
using Tempolane.Engine;
using ViewMode = Vay.ZRNSongSelectSceneController.ViewMode;

namespace Vay;

// A private room's way from the host's confirmation over the roulette and the preparation into the live.
public sealed partial class ZRNHomeMenuController
{
    /// <summary>How long after a preparation's deadline the server may take to start the live.</summary>
    private const int StartGraceSeconds = 20;

    [FromScene] private ZRNIDRoomSongLotDialog _idRoomSongLotDialogTemplate;

    private ZRNIDRoomSongLotDialog? _idRoomSongLotDialog;
    private ResizableCommonDialog? _idRoomFinalConfirmDialog;

    public bool IsStartIDRoomPlaySongAfterTeamBreak => _idRoomSongSequence == IDRoomSongSeq.PrepFinish;

    public void OpenIDRoomFinalConfirmGoDialog()
    {
        if (!_idRoomFinalConfirmDialog.IsAlive() && _idRoomSongSequence <= IDRoomSongSeq.Idle)
        {
            ConfirmIDRoomSongsAsync().Forget("The host's confirmation");
        }
    }

    public void OpenIDRoomSongLotDialog(HSWSTnSongSelectFinishPush push)
    {
        if (_idRoomSongSequence > IDRoomSongSeq.Idle)
        {
            return;
        }

        _idRoomSongSequence = IDRoomSongSeq.SongLot;
        ClosePartedSceneAsObservable().Subscribe();
        RefreshMenuButtonsInteractable();
        LockChat();
        _idRoomSongLotDialog = NewDialogManager.I.OpenDialogOverlay(_idRoomSongLotDialogTemplate, Object);
        _idRoomSongLotDialog.Setup(push);
        _idRoomSongLotDialog.OnLotFinished = drawn => OnIDRoomLotAnimationFinishAsync(drawn).Forget("Preparing the room's song");
    }

    public void GoLiveIDRoom() => GoLiveIDRoomAsync().Forget("Starting the room's live");

    public void OnIDRoomTeamBreakPreAutoGoLive() => _songSelectScene?.OnIDRoomTeamBreakPreAutoGoLive();

    /// <summary>Without its room, the choice of a song and the question about it lead nowhere.</summary>
    public void CloseRoomSongSelect()
    {
        _idRoomFinalConfirmDialog.Alive()?.CloseImmediately();
        IDRoomSongSelectManager.I?.ResetInfos();
        if (MenuState == ZRNGrandMenuEnum.SongSelect)
        {
            ClosePartedSceneAsObservable().Subscribe();
        }
    }

    private static void LockChat()
    {
        CommonUI.Communicate?.CloseAll();
        CommonUI.Communicate?.SetButtonsInteractable(false);
    }

    private async Task ConfirmIDRoomSongsAsync()
    {
        var names = string.Join('\n', TeamManager.I.TeamPlayers.Select(member => RichText.Literal(member.PlayerName)));
        _idRoomFinalConfirmDialog = NewDialogManager.I.OpenCommonDialog(CommonDialogSize.Small, Object).SetButton2(
            MasterManager.GetText("TXT_UI@IDRoom_HostConfirm_Title"),
            TextFormat.Of("TXT_UI@IDRoom_HostConfirm_DescriptionFormat", names),
            MasterManager.GetText("TXT_UI@IDRoom_HostConfirm_No"), MasterManager.GetText("TXT_UI@IDRoom_HostConfirm_Yes"));
        var choice = await _idRoomFinalConfirmDialog.AwaitSelectedAsync(_cancellationToken);
        if (choice == ButtonKind.Invalid)
        {
            return;
        }

        using (GlobalGuard.Auto())
        {
            if (!await IDRoomSongSelectManager.I.HsSongSelectConfirmAsync(choice == ButtonKind.Ok, _cancellationToken))
            {
                return;
            }
        }

        if (choice == ButtonKind.Ok)
        {
            CommonUI.CloseInviteController();
            ClosePartedSceneAsObservable().Subscribe();
        }
        else if (MenuState == ZRNGrandMenuEnum.SongSelect)
        {
            IDRoomSongSelectManager.I.HsSongSelecting();
        }

        RefreshMenuButtonsInteractable();
    }

    private async Task OnIDRoomLotAnimationFinishAsync(HSWSTnSongSelectFinishPush push)
    {
        _idRoomSongSequence = IDRoomSongSeq.GetSongConfig;
        var config = await ZRNSongSelectSceneController.GetSongConfigAsync(push.SongInfoId, _inputGuard, _cancellationToken);
        var openParam = new ZRNSongSelectSceneController.OpenParam
        {
            IsOmakase = push.IsAutoSong,
            SongInfoId = push.SongInfoId,
            VocalIndex = push.VocalIndex,
            IsCardEditNg = ZRNCardDetailSceneController.CantEditCard.FROM_IDROOM,
            TimeLimitDt = push.SongLivePrepLimitDt,
        };
        await Wait.Frame(_cancellationToken);
        await _mainMenu.OpenSongSelectAsync(ViewMode.IDRoomFinal, openParam, config);
        _idRoomSongSequence = (IDRoomSongSeq)Math.Max((int)_idRoomSongSequence, (int)IDRoomSongSeq.DeckEdit);
        await GiveUpAfterAsync(push.SongLivePrepLimitDt, () => _idRoomSongSequence < IDRoomSongSeq.StartingLive && CurrentTeamType == TeamType.Teamno);
    }

    /// <summary>Tells the player and restarts when the server lets a deadline pass without starting the live.</summary>
    private async Task GiveUpAfterAsync(long limitDt, Func<bool> isWaiting)
    {
        await Wait.Until(() => !isWaiting() || ServerDateTime.IsExpired(limitDt), _cancellationToken);
        await Wait.Seconds(StartGraceSeconds, _cancellationToken);
        if (isWaiting())
        {
            await ShowDialogAsyncByDisconnectedLiveStart();
            GameInstance.GotoInitializeScene(isCacheClear: false);
        }
    }

    private void OnIDRoomFinalCheckConfirmed()
    {
        if (_idRoomSongSequence > IDRoomSongSeq.PrepFinish)
        {
            return;
        }

        _idRoomSongSequence = IDRoomSongSeq.PrepFinish;
        if (CurrentTeamType != TeamType.Teamno)
        {
            GoLiveIDRoom();
        }
    }

    private void OnIDRoomCountdownTimeOver()
    {
        _idRoomTeamBreakDialog.Alive()?.CloseImmediately();
        OnIDRoomFinalCheckConfirmed();
    }

    /// <summary>Starts the live once, and not before the drawn song's preparation is on screen.</summary>
    private async Task GoLiveIDRoomAsync()
    {
        await Wait.Until(() => _idRoomSongSequence >= IDRoomSongSeq.DeckEdit, _cancellationToken);
        if (_idRoomSongSequence < IDRoomSongSeq.StartingLive)
        {
            _idRoomSongSequence = IDRoomSongSeq.StartingLive;
            _songSelectScene!.GoLiveIDRoom();
        }
    }
}
