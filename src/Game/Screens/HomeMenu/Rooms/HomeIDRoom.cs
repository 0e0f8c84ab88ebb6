using HSTnSongSelect;
using R3;
using Tempolane.Engine;
using IDRoomSongSeq = Vay.ZRNHomeMenuController.IDRoomSongSeq;
using ViewMode = Vay.ZRNSongSelectSceneController.ViewMode;

namespace Vay;

/// <summary>A private room's way from the host's confirmation over the roulette and the preparation into the live.</summary>
internal sealed class HomeIDRoom(HomeParts parts, ZRNIDRoomSongLotDialog lotDialogTemplate)
{
    private ResizableCommonDialog? _idRoomFinalConfirmDialog;
    private ResizableCommonDialog? _idRoomTeamBreakDialog;

    /// <summary>Back at the start when the player leaves the room whose song was drawn.</summary>
    public IDRoomSongSeq Sequence { get; set; }

    private static Lifespan Song => TeamManager.I.Song;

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

        // Nobody chooses, invites or leaves any more.
        TeamManager.I.Stay.End();
        Song.Begin();
        Song.Token.Register(() => Sequence = IDRoomSongSeq.Idle);
        Sequence = IDRoomSongSeq.SongLot;
        parts.Screens.ClosePartedSceneAsObservable().Subscribe();
        var lot = NewDialogManager.I.OpenDialogOverlay(lotDialogTemplate, parts.Home.Object).EndWith(Song.Token);
        lot.Setup(push);
        lot.OnLotFinished = drawn => OnIDRoomLotAnimationFinishAsync(drawn).Forget("Preparing the room's song");
    }

    public void GoLiveIDRoom() => GoLiveIDRoomAsync().Forget("Starting the room's live");

    public void OnIDRoomTeamBreakPreAutoGoLive() => parts.Screens.SongSelect?.OnIDRoomTeamBreakPreAutoGoLive();

    /// <summary>Without its room, the choice of a song leads nowhere.</summary>
    public void CloseRoomSongSelect()
    {
        IDRoomSongSelectManager.I?.ResetInfos();
        if (parts.Screens.Current == ZRNGrandMenuEnum.SongSelect)
        {
            parts.Screens.ClosePartedSceneAsObservable().Subscribe();
        }
    }

    /// <summary>Tells that the room is gone. The news makes way for the live of a drawn song, and waits for the home after it.</summary>
    public async Task ShowTeamBreakPushDialogAsync()
    {
        if (Sequence < IDRoomSongSeq.StartingLive && TeamManager.I is { EndOfRoom: { } news } team)
        {
            team.EndOfRoom = null;
            using (new WebViewController.HiddenLock())
            {
                _idRoomTeamBreakDialog = RoomDialogs.Open(news);
                await _idRoomTeamBreakDialog.AwaitClosedAsync(parts.Home.DestroyToken);
            }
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
        var stay = TeamManager.I.Stay.Token;
        var choice = await AskToBegin(stay).AwaitSelectedAsync(parts.Home.DestroyToken);
        if (choice == ButtonKind.Invalid)
        {
            return;
        }

        bool? isAccepted;
        using (GlobalCanvasManager.Instance!.InputGuard.Auto())
        {
            isAccepted = await IDRoomSongSelectManager.I.HsSongSelectConfirmAsync(choice == ButtonKind.Ok, stay);
        }

        if (isAccepted == null)
        {
            // The server didn't answer, and nobody else would ask again.
            OpenIDRoomFinalConfirmGoDialog();
        }
        else if (isAccepted == true && choice != ButtonKind.Ok && parts.Screens.Current == ZRNGrandMenuEnum.SongSelect)
        {
            IDRoomSongSelectManager.I.HsSongSelecting();
        }
    }

    /// <summary>Names those who are there. Whoever comes has a song to choose first, and the server asks anew.</summary>
    private ResizableCommonDialog AskToBegin(CancellationToken stay)
    {
        var question = _idRoomFinalConfirmDialog = NewDialogManager.I.OpenCommonDialog(CommonDialogSize.Small, parts.Home.Object).EndWith(stay).SetButton2(
            MasterManager.GetText("TXT_UI@IDRoom_HostConfirm_Title"), "",
            MasterManager.GetText("TXT_UI@IDRoom_HostConfirm_No"), MasterManager.GetText("TXT_UI@IDRoom_HostConfirm_Yes"));
        var members = TeamManager.I.TeamPlayers;
        var asked = members.Count;
        question.Follow(() => members.Count, present =>
        {
            if (present > asked)
            {
                question.Abandon();
            }

            asked = present;
            question.SetBodyText(TextFormat.Of("TXT_UI@IDRoom_HostConfirm_DescriptionFormat", string.Join('\n', members.Select(member => RichText.Literal(member.PlayerName)))));
        });
        return question;
    }

    private async Task OnIDRoomLotAnimationFinishAsync(HSWSTnSongSelectFinishPush push)
    {
        var song = Song.Token;
        Sequence = IDRoomSongSeq.GetSongConfig;
        SongAvailability.FetchAhead(push.SongInfoId);
        var config = await SongRequests.GetSongConfigAsync(push.SongInfoId, parts.InputGuard, song);
        var openParam = new ZRNSongSelectSceneController.OpenParam
        {
            IsOmakase = push.IsAutoSong,
            SongInfoId = push.SongInfoId,
            VocalIndex = push.VocalIndex,
            IsCardEditNg = ZRNCardDetailSceneController.CantEditCard.FROM_IDROOM,
            TimeLimitDt = push.SongLivePrepLimitDt,
        };
        await Wait.Frame(song);
        await parts.MainMenu.OpenSongSelectAsync(ViewMode.IDRoomFinal, openParam, config);
        Sequence = (IDRoomSongSeq)Math.Max((int)Sequence, (int)IDRoomSongSeq.DeckEdit);
        await HomeRoom.GiveUpAfterAsync(push.SongLivePrepLimitDt, () => Sequence < IDRoomSongSeq.StartingLive && HomeRoom.CurrentTeamType == TeamType.Teamno, song);
    }

    /// <summary>Starts the live once, and not before the drawn song's preparation is on screen.</summary>
    private async Task GoLiveIDRoomAsync()
    {
        await Wait.Until(() => Sequence >= IDRoomSongSeq.DeckEdit, Song.Token);
        if (Sequence < IDRoomSongSeq.StartingLive)
        {
            Sequence = IDRoomSongSeq.StartingLive;
            parts.Screens.SongSelect!.GoLiveIDRoom();
        }
    }
}
