/*
 * Carries out what the player does to someone else from the card: follow, favourite, block, mute
 * and report. The actions send their requests through SocialApi and change the card and the local
 * player data once the answer is accepted. The block and mute toggles have already moved when
 * their action starts, so a refusal has to move them back. Blocking includes muting, and SetMuted
 * keeps the mute list, the toggle and the avatars in the home scene in step.
 */
using PBAApiBlockReg;
using PBAApiBlockRemove;
using PBAApiChatMute;
using PBAApiFollowFavorite;
using PBAApiFollowRemove;
using PBAApiTweetBadReputation;
using PBCommonChat;
using R3;
using Tempolane.Engine;

namespace Vay;

// Follow, favourite, block, mute and report.
public sealed partial class ZRNProfileRootView
{
    /// <summary>
    /// Must stay in the order of the _reason toggles, because the index of the one that is on
    /// selects the reason.
    /// </summary>
    private static readonly TweetBadRepReason[] ReportReasons = [TweetBadRepReason.Infelicity, TweetBadRepReason.PersonalInfo, TweetBadRepReason.Other];

    /// <summary>Results for a mute that is already as the player wants it.</summary>
    private static readonly int[] NothingToChange = [(int)ChatMuteResult.ErrMuted, (int)ChatMuteResult.ErrNoMute];

    private static IList<long> MutedIds
    {
        get
        {
            var player = PlayerController.Player;
            // If there is no chat data yet, an empty record is stored first, so that SetMuted has
            // a list to change.
            if (player.playerChatInfo == null)
            {
                player.TranslateFromServerData(new PlayerChatInfo());
            }

            return player.playerChatInfo!.MutePlayerIdList;
        }
    }

    private async Task FollowAsync()
    {
        if (await SocialApi.FollowAsync(this, _inputGuard, _playerId) is { } info)
        {
            // FollowAsync gives back only the follow info, so the new follower count is worked out
            // from the one on the card.
            SetSocialStatus(info, SocialStatus.FollowerCount + 1);
            ShowFollowButtons(isFollowing: true);
        }
    }

    private async Task UnfollowAsync()
    {
        var response = await SocialApi.SendAsync(this, _inputGuard, new PBAApiFollowRemoveReq { FollowPlayerId = _playerId }, 2, 3);
        if (SocialApi.IsAccepted((int?)response?.FollowRemoveResult, "TXT_UI@Profile_ErrorFollowRemove_NotFollow", "TXT_UI@Profile_ErrorFollowRemove_Removed"))
        {
            PlayerInfo.RemoveFollow(_playerId);
            // If the answer brings no follow info, a new one with just the id takes its place. The
            // count cannot fall below 0, even if the card already showed 0.
            SetSocialStatus(response!.FollowInfo ?? new() { PlayerId = _playerId }, Math.Max(0, SocialStatus.FollowerCount - 1));
            ShowFollowButtons(isFollowing: false);
        }
    }

    private async Task OnToggleFavoriteAsync()
    {
        var info = SocialStatus.FollowInfo!;
        var isFavorite = !info.IsFavorite;
        var response = await SocialApi.SendAsync(this, _inputGuard, new PBAApiFollowFavoriteReq { FollowPlayerId = _playerId, IsFavorite = isFavorite }, 2, 3);
        if (response?.FollowFavoriteResult == FollowFavoriteResult.Success)
        {
            PlayerInfo.ChangeIsFavorite(_playerId, isFavorite);
            // This object sits inside SocialStatus, so the next tap starts from the new value.
            // Neither it nor the star changes before the server has agreed, and nothing has to be
            // undone after a refusal.
            info.IsFavorite = isFavorite;
            ShowFavorite(isFavorite);
        }
        else if (response?.FollowFavoriteResult is FollowFavoriteResult.ErrNotFollow or FollowFavoriteResult.ErrFavorited)
        {
            OpenNetworkResultErrorDialog(SocialApi.FavoriteErrorId(response.FollowFavoriteResult, isFavorite));
        }
    }

    private void OnToggleBlockPlayer(bool isOn) => (isOn ? BlockPlayerAsync() : UnblockPlayerAsync()).Forget("Changing a block");

    private void OnToggleMutePlayer(bool isOn) => SendAPI_ChatMute(isOn).Forget("Changing a mute");

    private async Task BlockPlayerAsync()
    {
        var response = await SocialApi.SendAsync(this, _inputGuard, new PBAApiBlockRegReq { BlockPlayerId = _playerId }, 2, 3);
        if (!SocialApi.IsAccepted((int?)response?.BlockRegResult, "TXT_UI@Profile_ErrorBlockReg_Registed", "TXT_UI@Profile_ErrorBlockReg_BlockCount"))
        {
            // Set silently, as the toggle's handler would otherwise send an unblock request for a
            // block that never happened.
            _blockPlayerToggle.SetSilently(false);
            return;
        }

        PlayerInfo.AddNewestBlock(_playerId);
        // Only the local mute list changes here; no mute request goes out.
        SetMuted(true);
    }

    private async Task UnblockPlayerAsync()
    {
        var response = await SocialApi.SendAsync(this, _inputGuard, new PBAApiBlockRemoveReq { BlockPlayerId = _playerId }, 2, 3);
        if (!SocialApi.IsAccepted((int?)response?.BlockRemoveResult, "TXT_UI@Profile_ErrorBlockRemove_NotBlock", "TXT_UI@Profile_ErrorBlockRemove_Removed"))
        {
            _blockPlayerToggle.SetSilently(true);
            return;
        }

        PlayerInfo.RemoveBlock(_playerId);
        // Lifts the mute whether it came with the block or had been set before it.
        SetMuted(false);
    }

    private async Task SendAPI_ChatMute(bool isOn)
    {
        // A blocked player stays muted.
        if (PlayerInfo.IsBlock(_playerId))
        {
            // No request is sent: the toggle goes back on, whichever way it was moved.
            avatarMuteStatusChange(true, _playerId);
        }
        else if (await SocialApi.SendAsync(this, _inputGuard, new PBAApiChatMuteReq { MutePlayerId = _playerId, IsMute = isOn }, NothingToChange) != null)
        {
            // The result in the answer is not read; an answer that is not null counts as done,
            // while null moves the toggle back below.
            SetMuted(isOn);
        }
        else
        {
            _mutePlayerToggle.SetSilently(!isOn);
        }
    }

    private void SetMuted(bool isMuted)
    {
        // Removing first keeps the id from being entered twice when the player is already muted,
        // as when a block follows a mute.
        MutedIds.Remove(_playerId);
        if (isMuted)
        {
            MutedIds.Add(_playerId);
        }

        avatarMuteStatusChange(isMuted, _playerId);
    }

    private void avatarMuteStatusChange(bool mute, long playerId)
    {
        _mutePlayerToggle.SetSilently(mute);
        if (SceneUtils.TryGetHomeMenuScene(out var home))
        {
            foreach (var avatar in home.getAvatars().Where(avatar => avatar.PlayerId == playerId))
            {
                avatar.SetIsMute(mute);
            }
        }
    }

    private async Task OnReportPlayerExecuteAsync()
    {
        // With no toggle on, FindIndex gives -1 and ElementAtOrDefault then yields the enum's zero
        // value instead of throwing.
        var reason = ReportReasons.ElementAtOrDefault(_reason.FindIndex(toggle => toggle.IsOn));
        var response = await SocialApi.SendAsync(this, _inputGuard, new PBAApiTweetBadReputationReq { BadRepPlayerId = _playerId, BadRepReason = reason }, 2);
        if (SocialApi.IsAccepted((int?)response?.TweetBadRepResult, "TXT_UI@ProfileCard_Report_Desc03"))
        {
            // The report dialog is hidden only when the notice has finished closing; after a
            // refusal it stays open.
            SocialApi.ShowNotice("TXT_UI@ProfileCard_Report_Desc02", SocialApi.InformationTitle).OnCloseEnd.Subscribe(_ => _reportDialog.SetActive(false)).AddTo(this);
        }
    }
}
