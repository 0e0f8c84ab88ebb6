/*
 * Carries a Lets Play player from joining a group to its live, and undoes that when the group ends
 * early. Entry opens the deck screen, the offer's end starts a countdown, and readiness closes the
 * screens before GoLiveLetsPlayAsync starts the live. Sequence records the step reached and
 * _letsPlayCountdownLimitDt the accepted deadline. The guards compare against them because an
 * event can arrive while an earlier step is still awaiting something.
 */
using R3;
using Tempolane.Engine;
using GroupEnd = Vay.TeamManager.GroupEnd;
using LetsPlaySongSeq = Vay.ZRNHomeMenuController.LetsPlaySongSeq;

namespace Vay;

// From the offer to the live.
internal sealed partial class HomeLetsPlay
{
    /// <summary>
    /// Returns a finished task, not the running entry, when a step has already begun or the player
    /// is not in that group. Sequence leaves Idle before the first await, so a second call cannot
    /// open the screen twice.
    /// </summary>
    public Task OnLetsPlayMemberEntryForMemberSelfAsync(int liveGroupIndex)
    {
        if (Sequence > LetsPlaySongSeq.Idle || !TeamManager.I.IsSelfInSameLetsPlayGroup(liveGroupIndex))
        {
            return Task.CompletedTask;
        }

        _letsPlayMemberEntry.Begin();
        Sequence = LetsPlaySongSeq.Entry;
        // Kept in the field so that the offer's end can wait for an entry that somebody else
        // started.
        return _letsPlayMemberEntryTask = LetsPlayMemberOpenDeckEditAsync(liveGroupIndex, _letsPlayMemberEntry.Token);
    }

    public async Task OnLetsPlayPlayerOfferEndAsync(int liveGroupIndex, long limitDt)
    {
        // A stored deadline marks a repeated push. It is set before the first await, so a second
        // push that comes during the entry also stops here.
        if (_letsPlayCountdownLimitDt != 0 || Sequence >= LetsPlaySongSeq.AllPrepFinish)
        {
            return;
        }

        _letsPlayCountdownLimitDt = limitDt;
        if (TeamManager.I.LetsPlayRole == TeamManager.RoomRole.Member)
        {
            // The push can overtake a member's entry at any of its steps.
            await OnLetsPlayMemberEntryForMemberSelfAsync(liveGroupIndex);
            // The call above returns at once if an entry is already running, so the stored task is
            // what really waits for the deck screen.
            await _letsPlayMemberEntryTask;
        }

        // Checked again after the wait: a group that ended meanwhile has reset the deadline to 0,
        // and readiness has moved Sequence on.
        if (!IsWaiting())
        {
            return;
        }

        if (Sequence == LetsPlaySongSeq.DeckEdit)
        {
            parts.Screens.SongSelect!.OnLetsPlayPlayerOfferEnd(limitDt);
        }

        // A player who has confirmed goes from PrepFinish to PrepFinishOfferEnd. Otherwise it
        // becomes OfferEnd, from which a later confirmation still gets there through
        // MarkLetsPlayPrepared.
        Sequence = Sequence == LetsPlaySongSeq.PrepFinish ? LetsPlaySongSeq.PrepFinishOfferEnd : LetsPlaySongSeq.OfferEnd;
        footer.Hide();
        HomeRoom.InviteNotice?.StartLetsPlayCountdown(limitDt);
        await HomeRoom.GiveUpAfterAsync(limitDt, IsWaiting, parts.Home.DestroyToken);

        // Compares with this call's own limitDt, so a watcher left from an ended group does not
        // act for a newer one with another deadline.
        bool IsWaiting() => _letsPlayCountdownLimitDt == limitDt && Sequence < LetsPlaySongSeq.AllPrepFinish;
    }

    public async Task OnLetsPlayReadyToGoLiveAsync()
    {
        if (Sequence >= LetsPlaySongSeq.AllPrepFinish)
        {
            return;
        }

        // Set before any await: it turns away a repeated event, ends the deadline watch through
        // IsWaiting and makes Init's filter ignore the group's end from here on.
        Sequence = LetsPlaySongSeq.AllPrepFinish;
        HomeRoom.InviteNotice?.LetsPlayReadyToGoLive();
        // Read before the waits below, so the mission counts for the role held now even if
        // TeamManager changes meanwhile.
        var role = TeamManager.I.LetsPlayRole;
        // An entry that is still opening would otherwise set Sequence back to DeckEdit.
        CancelLetsPlayMemberEntryTokenSource();
        // Started here and awaited only after the screens have closed, so both run side by side:
        // if closing takes 1 second, about 2 of the 3 remain.
        var countdown = Wait.Milliseconds(LetsPlayReadyToGoLiveCountdown, parts.Home.DestroyToken);
        // Null or a negative number fails the pattern and leaves ConsumeBoostNum as it was; 0 is a
        // valid choice and is stored.
        if (parts.Screens.Current == ZRNGrandMenuEnum.SongSelect && parts.Screens.SongSelect?.OnLetsPlayReadyToGoLive() is >= 0 and var boost)
        {
            VolatileContext.Instance.ConsumeBoostNum = boost;
        }

        if (SceneUtils.TryGetProfileScene(out var profile))
        {
            profile.OnCloseController = null;
            await SceneSystem.Instance!.UnloadSubSceneAsync(profile);
        }

        await parts.Screens.ClosePartedSceneAsObservable().LastOrDefaultAsync(cancellationToken: parts.Home.DestroyToken);
        await countdown;
        await GoLiveLetsPlayAsync(role);
    }

    /// <summary>A group that is on its way into the live does without this.</summary>
    private void OnGroupEnded(GroupEnd end)
    {
        // The shared reset comes first for each kind of end; the cases add only the message and
        // the closing of the screens.
        OnLetsPlayGroupDeleteForPlayer();
        switch (end)
        {
            case GroupEnd.Left:
                OnLetsPlayMemberLeaveForMemberSelf();
                break;
            case GroupEnd.GivenUp:
                OnLetsPlayGroupDeleteForMember();
                break;
            case GroupEnd.RoomLost:
                OnHomeServerDisconnectedForLetsPlay();
                break;
        }
    }

    private void OnLetsPlayGroupDeleteForPlayer()
    {
        (Sequence, _letsPlayCountdownLimitDt) = (LetsPlaySongSeq.Idle, 0);
        // With the deadline back at 0 and Sequence at Idle, the next group's entry and offer end
        // are accepted again.
        footer.Hide();
        CancelLetsPlayMemberEntryTokenSource();
        HomeRoom.InviteNotice?.OnLetsPlayMemberJoinCancel();
    }

    private void OnLetsPlayMemberLeaveForMemberSelf() => parts.Screens.ClosePartedSceneAsObservable().Subscribe();

    private void OnLetsPlayGroupDeleteForMember()
    {
        Toast.Show(MasterManager.GetText("TXT_GEN@LiveGroupEntryResult_ErrGroupNotfound"));
        parts.Screens.ClosePartedSceneAsObservable().Subscribe();
    }

    private void OnHomeServerDisconnectedForLetsPlay()
    {
        Toast.Show(MasterManager.GetText("TXT_GEN@HomeWebSocket_OnDisconnect_OutGame_NoReconnect"));
        parts.Screens.ClosePartedSceneAsObservable().Subscribe();
    }

    private async Task LetsPlayMemberOpenDeckEditAsync(int liveGroupIndex, CancellationToken cancellationToken)
    {
        await parts.Screens.ClosePartedSceneAsObservable().LastOrDefaultAsync(cancellationToken: cancellationToken);
        // Looked up only after the screens have closed, since the group can vanish during that
        // wait.
        if (TeamManager.I.GetLetsPlayGroup(liveGroupIndex) is not { } group)
        {
            return;
        }

        Sequence = LetsPlaySongSeq.DeckEditOpening;
        SongAvailability.FetchAhead(group.SongInfoId);
        var config = await SongRequests.GetSongConfigAsync(group.SongInfoId, parts.InputGuard, cancellationToken);
        await Wait.While(() => TransitionManager.LastTransition != null, cancellationToken);
        var openParam = new ZRNSongSelectSceneController.OpenParam
        {
            SongInfoId = group.SongInfoId,
            VocalIndex = group.VocalIndex,
            IsCardEditNg = ZRNCardDetailSceneController.CantEditCard.FROM_LETSPLAY,
        };
        await parts.MainMenu.OpenSongSelectAsync(ZRNSongSelectSceneController.ViewMode.LetsPlayMember, openParam, config);
        // Opening the screen takes no token, so a cancellation during it shows only here. The
        // screen is then closed again, unless the home itself is gone.
        if (cancellationToken.IsCancellationRequested)
        {
            // The group ended while its preparation was opening.
            if (parts.Home.IsAlive())
            {
                parts.Screens.ClosePartedSceneAsObservable().Subscribe();
            }

            return;
        }

        HomeRoom.InviteNotice?.LetsPlayMemberJoin(TeamManager.I.GetTeamPlayerName(group.OwnerPlayerId));
        // Set only once the screen is open, because the offer's end passes its deadline to
        // SongSelect in this state.
        Sequence = LetsPlaySongSeq.DeckEdit;
    }

    public void OnLetsPlayMemberCheckConfirmed()
    {
        // Must come before the checks, which read the new state: OfferEnd has become
        // PrepFinishOfferEnd, while DeckEdit has become PrepFinish and brings up the guest footer.
        MarkLetsPlayPrepared();
        if (Sequence == LetsPlaySongSeq.PrepFinishOfferEnd)
        {
            HomeRoom.InviteNotice?.StartLetsPlayCountdown(_letsPlayCountdownLimitDt);
        }
        else
        {
            HomeRoom.InviteNotice?.OnLetsPlayMemberJoinPrepFinish();
            if (Sequence == LetsPlaySongSeq.PrepFinish)
            {
                // The host may never begin, and the home is locked until then.
                footer.Show(isGuest: true);
            }
        }
    }

    /// <param name="role">The player's part in the group, which a lost home server forgets.</param>
    private async Task GoLiveLetsPlayAsync(TeamManager.RoomRole role)
    {
        Sequence = LetsPlaySongSeq.StartingLive;
        var context = VolatileContext.Instance;
        var hasDeck = await SongRequests.FetchUnknownDeckAsync(context.SelectedSongInfoId, parts.InputGuard, parts.Home.DestroyToken);
        // The music check is skipped without a deck, and the notification below appears only when
        // the deck was there but the music was not.
        if (!hasDeck || !await SongAvailability.CanStartWithMusicAsync(context.SelectedSongInfoId, context.SelectedVocalIndex, context.Is2DMode))
        {
            // The others play without this player.
            HomeRoom.InviteNotice?.Hide();
            if (hasDeck)
            {
                await parts.Home.NotifyAsync("TXT_UI@General_Title_Information", "TXT_UI@SongSelect_CannotStart");
            }

            (Sequence, _letsPlayCountdownLimitDt) = (LetsPlaySongSeq.Idle, 0);
            HomeRoom.ReturnToSquare();
            return;
        }

        context.Terms = context.Terms.Anew();
        if (await GameInstance.Instance!.StartLiveMatchingAsync(context.ConsumeBoostNum, isBuyBoostPoint: false, isAutoLive: false, parts.Home.DestroyToken))
        {
            // Runs only after matching has succeeded, and before the change of scene.
            onPreToInGame();
            GameInstance.Instance!.GotoLiveSceneAsync(parts.InputGuard, CountMission);
        }

        // Handed over as a callback; a role that is neither Host nor Member counts nothing.
        void CountMission()
        {
            if (role == TeamManager.RoomRole.Host)
            {
                ZRNMissionCountUp.SendAsobouCreate(1);
            }
            else if (role == TeamManager.RoomRole.Member)
            {
                ZRNMissionCountUp.SendAsobouEntry(1);
            }
        }
    }
}
