/*
 * Moves Sequence forward as room events, dialogs and the player's confirmation arrive, until the
 * song select screen is told to start the live. SongsComplete opens the host's question, SongDrawn
 * the roulette, whose end opens the preparation, and LiveReady starts the live. Handlers compare
 * Sequence before they act, so a repeated or late event doesn't restart a stage. Song supplies the
 * token that ends the roulette and the waits when the song is given up, while the host's question
 * is bound to the stay in the room instead.
 */
using HSTnSongSelect;
using R3;
using Tempolane.Engine;
using IDRoomSongSeq = Vay.ZRNHomeMenuController.IDRoomSongSeq;
using ViewMode = Vay.ZRNSongSelectSceneController.ViewMode;

namespace Vay;

/// <summary>A private room's way from the host's confirmation over the roulette and the preparation into the live.</summary>
internal sealed class HomeIDRoom
{
    private readonly HomeParts _parts;
    private readonly ZRNIDRoomSongLotDialog _lotDialogTemplate;
    private ResizableCommonDialog? _idRoomFinalConfirmDialog;
    private ResizableCommonDialog? _idRoomTeamBreakDialog;

    public HomeIDRoom(HomeParts parts, ZRNIDRoomSongLotDialog lotDialogTemplate)
    {
        (_parts, _lotDialogTemplate) = (parts, lotDialogTemplate);
        Song = new Lifespan(parts.Home);
        var team = TeamManager.I;
        // A change that leaves the team type Invalid doesn't end the song, which lets a drawn one
        // go on after its room has broken up.
        team.RoomChanged.Where(_ => team.TeamType != TeamType.Invalid).Subscribe(_ => EndSong()).AddTo(parts.Home);
        // Someone who has confirmed in a room is waiting for LiveReady. When the room breaks up at
        // that stage, the live is started from here instead.
        team.TeamBroken.Where(_ => Sequence == IDRoomSongSeq.PrepFinish).Subscribe(_ => StartLiveAloneAsync().Forget("The live without the room")).AddTo(parts.Home);
        var songs = IDRoomSongSelectManager.I;
        songs.SongsComplete.Subscribe(_ => OpenIDRoomFinalConfirmGoDialog()).AddTo(parts.Home);
        songs.SongDrawn.Subscribe(OpenIDRoomSongLotDialog).AddTo(parts.Home);
        songs.LiveReady.Subscribe(_ => GoLiveIDRoom()).AddTo(parts.Home);
    }

    public IDRoomSongSeq Sequence { get; set; }

    public bool IsBeforeDraw => Sequence < IDRoomSongSeq.SongLot;

    /// <summary>The way of the drawn song into its live. It goes on when the room breaks up, and ends when the player leaves or enters another.</summary>
    internal Lifespan Song { get; }

    public void OpenIDRoomFinalConfirmGoDialog()
    {
        // One question at a time, and none once a draw has begun.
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

        // Must come before the roulette opens, because the dialog and the later waits are tied to
        // this token.
        Song.Begin();
        Sequence = IDRoomSongSeq.SongLot;
        _parts.Screens.ClosePartedSceneAsObservable().Subscribe();
        var lot = NewDialogManager.I.OpenDialogOverlay(_lotDialogTemplate, _parts.Home.Object).EndWith(Song.Token);
        lot.Setup(push);
        lot.OnLotFinished = drawn => OnIDRoomLotAnimationFinishAsync(drawn).Forget("Preparing the room's song");
    }

    public void GoLiveIDRoom() => GoLiveIDRoomAsync().Forget("Starting the room's live");

    /// <summary>Without its room, the choice of a song leads nowhere.</summary>
    public void CloseRoomSongSelect()
    {
        EndSong();
        IDRoomSongSelectManager.I?.ResetInfos();
        if (_parts.Screens.Current == ZRNGrandMenuEnum.SongSelect)
        {
            _parts.Screens.ClosePartedSceneAsObservable().Subscribe();
        }
    }

    /// <summary>
    /// Tells that the room is gone. The news makes way for the live of a drawn song, and waits for the home after it.
    /// So does what the player could not read, because a transition covers the home or leads away from it.
    /// </summary>
    public async Task ShowTeamBreakPushDialogAsync()
    {
        var home = _parts.Home.DestroyToken;
        await Wait.Unless(static () => TransitionManager.LastTransition == null, home);
        // Checked after the wait, since the stage and the news may have changed during it. From
        // StartingLive on, the news stays in EndOfRoom.
        if (Sequence < IDRoomSongSeq.StartingLive && !_idRoomTeamBreakDialog.IsAlive() && TeamManager.I is { EndOfRoom: { } news } team)
        {
            using (new WebViewController.HiddenLock())
            {
                _idRoomTeamBreakDialog = RoomDialogs.Open(news);
                // An Invalid answer leaves EndOfRoom set, so a later call can show the news again.
                if (await _idRoomTeamBreakDialog.AwaitSelectedAsync(home) != ButtonKind.Invalid)
                {
                    team.EndOfRoom = null;
                }

                await _idRoomTeamBreakDialog.AwaitClosedAsync(home);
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
        // In a room the live waits for LiveReady; without one it starts right away.
        if (HomeRoom.CurrentTeamType != TeamType.Teamno)
        {
            GoLiveIDRoom();
        }
    }

    public void OnIDRoomCountdownTimeOver()
    {
        // StartLiveAloneAsync may be waiting for this dialog, and closing it lets the live go
        // ahead.
        _idRoomTeamBreakDialog.Alive()?.CloseImmediately();
        OnIDRoomFinalCheckConfirmed();
    }

    private void EndSong()
    {
        Song.End();
        // A stage past Idle falls back to Idle, and an earlier one stays as it is, so ending a
        // song never moves the sequence forward.
        Sequence = (IDRoomSongSeq)Math.Min((int)Sequence, (int)IDRoomSongSeq.Idle);
    }

    private async Task StartLiveAloneAsync()
    {
        _parts.Screens.SongSelect?.OnIDRoomTeamBreakPreAutoGoLive();
        await ShowTeamBreakPushDialogAsync();
        GoLiveIDRoom();
    }

    private async Task ConfirmIDRoomSongsAsync()
    {
        var stay = TeamManager.I.Stay.Token;
        var choice = await AskToBegin(stay).AwaitSelectedAsync(_parts.Home.DestroyToken);
        // The question has gone without an answer, for instance because the room was left, so
        // nothing is sent to the server.
        if (choice == ButtonKind.Invalid)
        {
            return;
        }

        bool? isAccepted;
        using (GlobalCanvasManager.OverallGuardAutoScope())
        {
            isAccepted = await IDRoomSongSelectManager.I.HsSongSelectConfirmAsync(choice == ButtonKind.Ok, stay);
        }

        if (isAccepted == null)
        {
            // The server didn't answer, and nobody else would ask again.
            OpenIDRoomFinalConfirmGoDialog();
        }
        else if (isAccepted == true && choice != ButtonKind.Ok && _parts.Screens.Current == ZRNGrandMenuEnum.SongSelect)
        {
            IDRoomSongSelectManager.I.HsSongSelecting();
        }
    }

    /// <summary>Names those who are there. Whoever comes has a song to choose first, and the server asks anew.</summary>
    private ResizableCommonDialog AskToBegin(CancellationToken stay)
    {
        var question = _idRoomFinalConfirmDialog = NewDialogManager.I.OpenCommonDialog(CommonDialogSize.Small, _parts.Home.Object).EndWith(stay).SetButton2(
            MasterManager.GetText("TXT_UI@IDRoom_HostConfirm_Title"), "",
            MasterManager.GetText("TXT_UI@IDRoom_HostConfirm_No"), MasterManager.GetText("TXT_UI@IDRoom_HostConfirm_Yes"));
        var members = TeamManager.I.TeamPlayers;
        var asked = members.Count;
        // Asked for three, the question is abandoned when a fourth comes. If one leaves instead,
        // the names are rewritten and asked drops to two, so that a third counts as a newcomer
        // again.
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
        // Read once at the start, so that the waits below stay bound to this song even if another
        // begins meanwhile.
        var song = Song.Token;
        Sequence = IDRoomSongSeq.GetSongConfig;
        SongAvailability.FetchAhead(push.SongInfoId);
        var config = await SongRequests.GetSongConfigAsync(push.SongInfoId, _parts.InputGuard, song);
        var openParam = new ZRNSongSelectSceneController.OpenParam
        {
            IsOmakase = push.IsAutoSong,
            SongInfoId = push.SongInfoId,
            VocalIndex = push.VocalIndex,
            IsCardEditNg = ZRNCardDetailSceneController.CantEditCard.FROM_IDROOM,
            TimeLimitDt = push.SongLivePrepLimitDt,
        };
        await Wait.Frame(song);
        await _parts.MainMenu.OpenSongSelectAsync(ViewMode.IDRoomFinal, openParam, config);
        // The player may already have confirmed while the screen was opening; the maximum keeps
        // PrepFinish from being set back to DeckEdit.
        Sequence = (IDRoomSongSeq)Math.Max((int)Sequence, (int)IDRoomSongSeq.DeckEdit);
        await HomeRoom.GiveUpAfterAsync(push.SongLivePrepLimitDt, () => Sequence < IDRoomSongSeq.StartingLive && HomeRoom.CurrentTeamType == TeamType.Teamno, song);
    }

    /// <summary>Starts the live once, and not before the drawn song's preparation is on screen.</summary>
    private async Task GoLiveIDRoomAsync()
    {
        // LiveReady can arrive while the roulette is still turning. The wait holds it back until
        // the preparation is open, and ends with the song.
        await Wait.Until(() => Sequence >= IDRoomSongSeq.DeckEdit, Song.Token);
        // LiveReady, the player's confirmation and the break-up can all lead here. The first to
        // pass raises the stage, and the others then do nothing.
        if (Sequence < IDRoomSongSeq.StartingLive)
        {
            Sequence = IDRoomSongSeq.StartingLive;
            _parts.Screens.SongSelect!.GoLiveIDRoom();
        }
    }
}
