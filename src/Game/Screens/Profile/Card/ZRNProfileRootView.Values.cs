/*
 * Puts a profile on the card and remembers the values that the card's actions work with, such as
 * _playerId and SocialStatus. SetPlayerData is the full path: it first switches the controls for
 * the own or another player's card, then fills in the values and shows the avatar. SetProfileInfo
 * refreshes the values alone. Offline, the likes come from saved data and are also written back
 * into the profile. SetEmpty blanks the card and forgets the name that the official mark depends
 * on.
 */
using System.Globalization;
using PBCommonFollow;
using PBCommonProfile;
using Tempolane.Engine;

namespace Vay;

// Fills the card from a profile.
public sealed partial class ZRNProfileRootView
{
    private const int LargestShownFavo = 99999;

    [FromScene] private RichText _playerName;
    [FromScene] private RichText _levelValue;
    [FromScene] private RichText _followCount;
    [FromScene] private RichText _followerCount;
    [FromScene] private UITextPro _favoCaption;
    [FromScene] private RichText _weeklyFavoValue;
    [FromScene] private RichText _comment;
    [FromScene] private SceneObject _logins;
    [FromScene] private RichText _loginTotal;
    [FromScene] private RichText _loginContinue;
    [FromScene] private List<ZRNProfileLabelItem> _labels;
    [FromScene] private SceneObject _officialIcon;
    [FromScene] private SceneObject _mutualsIcon;
    [FromScene] private SceneObject _favoriteIcon;
    [FromScene] private UIImage _favoriteStar;
    [FromScene] private ZRNHomeMenuAvatar _avatar;

    private long _playerId;
    private string _twitterScreenName = "";
    private string _oldPlayerName = "";

    /// <summary>
    /// Starts with an empty FollowInfo, so that it can be read before a profile has arrived.
    /// </summary>
    public ZRNProfileController.SocialStatus SocialStatus { get; private set; } = new(new FollowInfo(), 0);
    private static PlayerInfoUseCase PlayerInfo => PlayerController.Player.PlayerInfoUseCase;

    public void SetPlayerData(ProfileInfo profileInfo)
    {
        var isOwn = profileInfo.PlayerId == PlayerController.PlayerId;
        _selfButtonRoot.SetActive(isOwn);
        _avatarEditButton.SetActive(isOwn);
        _eventTypeTab.Object.SetActive(isOwn);
        // Both birthday parts start hidden; on the own card SetBirthday then shows one of them.
        _birthdayInfo.SetActive(false);
        _birthdayEditButton.SetActive(false);
        if (isOwn)
        {
            SetBirthday(profileInfo.AvatarInfo.AvBirthday);
        }

        _otherButtonRoot.SetActive(!isOwn);
        _optionButton.SetActive(!isOwn);
        _favoriteButton.SetActive(!isOwn);
        // Stays locked until ShowFollowButtons finds that the player is followed. That call is
        // left out for the own card.
        _favoriteButton.Interactable = false;
        if (DebugSettingsAsset.IsOffline)
        {
            _rankingButton.SetActive(isOwn);
            // These stay hidden offline, because ShowFollowButtons does not touch them there.
            _followButton.SetActive(false);
            _unfollowButton.SetActive(false);
        }

        SetTotalProfileInfo(profileInfo, isOwn);
    }

    public void SetProfileInfo(ProfileInfo profileInfo)
    {
        // Set before anything else, because SetOfflineFavo looks up the likes by this id.
        _playerId = profileInfo.PlayerId;
        SetSocialStatus(profileInfo.FollowInfo, profileInfo.FollowerCount);
        _playerName.Text = profileInfo.PlayerName;
        _levelValue.SetText(profileInfo.PlayerLevel);
        _followCount.SetText(profileInfo.FollowCount);
        _weeklyFavoValue.SetText(profileInfo.FavoInfo.FavoPoint);
        _comment.Text = profileInfo.SelfMessage;
        // The official mark vouches for a name, so a rename ends it.
        profileInfo.IsOfficial &= _oldPlayerName == "" || _oldPlayerName == profileInfo.PlayerName;
        // With an empty old name the mark stands. If a card showing "A" then gets "B", IsOfficial
        // becomes false in the passed profile itself, so the avatar below is given the same answer
        // as the icon.
        _oldPlayerName = profileInfo.PlayerName;
        _officialIcon.SetActive(profileInfo.IsOfficial);
        SocialControls.ShowLabels(_labels, profileInfo);
        // Reads which label objects are active, so it has to come after ShowLabels.
        _noLabels.SetActive(!_labels.Exists(label => label.Object.ActiveSelf));
        _twitterScreenName = profileInfo.TwitterScreenName;
        // Needs both a screen name and a usable web address from the master data.
        _twitterLinkButton.SetActive(_twitterScreenName != "" && WebLinks.IsWebAddress(MasterManager.GetUrl("TWITTER_URL")));
        // Nobody has been here on no day at all: offline the days are not counted.
        _logins.SetActive(profileInfo.LoginInfo.TotalLoginCount > 0);
        _loginTotal.Text = TextFormat.Of("TXT_UI@ProfileCard_Login_TotalDaysFormat", profileInfo.LoginInfo.TotalLoginCount);
        _loginContinue.Text = TextFormat.Of("TXT_UI@ProfileCard_Login_SerialDaysFormat", profileInfo.LoginInfo.SerialLoginCount);
        if (DebugSettingsAsset.IsOffline)
        {
            // Has to come after the weekly value above, which it overwrites, and before the
            // avatar, which is handed the changed profile.
            SetOfflineFavo(profileInfo);
        }

        _avatar.SetPlayerData(profileInfo);
    }

    private void SetTotalProfileInfo(ProfileInfo profile, bool isOwn)
    {
        // Goes first because it sets _playerId, which the block check below uses.
        SetProfileInfo(profile);
        if (!isOwn)
        {
            ShowFollowButtons(profile.FollowInfo.IsFollow);
            _blockPlayerToggle.SetSilently(PlayerInfo.IsBlock(_playerId));
        }

        _avatar.Object.SetActive(true);
        _avatar.SetAvatarIndexProfileCard();
        _avatar.ShowImmediately();
        _avatar.SetWalkAnimationEnable(false);
    }

    private void ShowFavorite(bool isFavorite)
    {
        _favoriteIcon.SetActive(isFavorite);
        _favoriteStar.Color = Color.Parse(isFavorite ? "Gold" : "CoralText");
    }

    private void ShowFollowButtons(bool isFollowing)
    {
        // Applies offline too; only the two follow buttons are left as SetPlayerData hid them.
        _favoriteButton.Interactable = isFollowing;
        if (!DebugSettingsAsset.IsOffline)
        {
            _followButton.SetActive(!isFollowing);
            _unfollowButton.SetActive(isFollowing);
        }
    }

    /// <summary>
    /// Redraws what the status decides, except the follow buttons: whoever changes the following
    /// itself also calls ShowFollowButtons.
    /// </summary>
    private void SetSocialStatus(FollowInfo followInfo, int followerCount)
    {
        SocialStatus = new(followInfo, followerCount);
        _followerCount.SetText(followerCount);
        ShowFavorite(followInfo.IsFavorite);
        _mutualsIcon.SetActive(followInfo.IsBilaterallyFollow);
    }

    /// <summary>Without a server there are no weeks: these are all likes that the heroes ever gave.</summary>
    private void SetOfflineFavo(ProfileInfo profile)
    {
        _favoCaption.TextId = "TXT_UI@PlayLog_HeroLikes";
        // The saved entries hold the id as text, so it is turned into text in a
        // culture-independent form before comparing.
        var id = _playerId.ToString(CultureInfo.InvariantCulture);
        if (_playerId == PlayerController.PlayerId)
        {
            var sum = ServerDataSave.Read<JsonPlayLog>("PlayLog").heroFavoList.Sum(hero => hero.favoPointHero);
            // A sum of 99999 is shown in full and 100000 as "99999+", while the profile receives
            // the sum itself, cast to int.
            _weeklyFavoValue.Text = sum > LargestShownFavo ? "99999+" : sum.ToString(CultureInfo.InvariantCulture);
            profile.FavoInfo.FavoPoint = unchecked((int)sum);
        }
        else if (ServerDataSave.Read<JsonFollowFavo>("FollowFavo").followFavoList.Find(entry => entry.id == id) is { } followed)
        {
            // A player without a saved entry does not get here and keeps the number that
            // SetProfileInfo has shown.
            _weeklyFavoValue.SetText(followed.favo);
            profile.FavoInfo.FavoPoint = followed.favo;
        }
    }

    private void SetEmpty()
    {
        RichText[] texts = [_playerName, _levelValue, _followCount, _followerCount, _weeklyFavoValue, _loginTotal, _loginContinue, _comment];
        foreach (var text in texts)
        {
            text.Text = "";
        }

        // Without this, the next player's name would be compared with the last one's and an
        // official mark would be lost.
        _oldPlayerName = "";
        _officialIcon.SetActive(false);
        _mutualsIcon.SetActive(false);
        ShowFavorite(false);
        _favoriteButton.Interactable = false;
        _labels.ForEach(label => label.Object.SetActive(false));
        _avatar.Object.SetActive(false);
    }
}
