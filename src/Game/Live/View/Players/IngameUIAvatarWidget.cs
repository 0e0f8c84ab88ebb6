/*
 * Fills one place in the row of players from several sources: the live room, the player's own
 * profile, the saved list of followed players, the table of random avatars, or a recording. Apart
 * from the recording, these paths set PlayerId and show the avatar through SetPlayer, then put on
 * its look through Dress. Initialize hides avatar and labels, so it belongs before the call that
 * fills the place. Parts of the scene that are absent are passed over.
 */
using PBCommonAvatar;
using PBCommonProfile;
using Tempolane.Engine;
using Vay.Ingame;
using Vay.ZRNAvatar;

namespace Vay;

/// <summary>One player of a live: the avatar, the name, two labels, and the light around them.</summary>
public sealed partial class IngameUIAvatarWidget : Component
{
    [FromScene(Optional = true)] private ZRNAvatarController? _controller;
    [FromScene(Optional = true)] private RichText? _playerName;
    [FromScene(Optional = true)] private SceneObject? _namePlate;
    [FromScene(Optional = true)] private SceneObject? _standbyEffect;
    [FromScene(Optional = true)] private SceneObject? _feverEffect;
    [FromScene(Optional = true)] private ZRNProfileLabelItem? _mainProfileLabel;
    [FromScene(Optional = true)] private ZRNProfileLabelItem? _subProfileLabel;
    [FromScene(Optional = true)] private ZRNAvatarFrame? _avatarFrame;

    /// <summary>Who is shown; 0 for nobody.</summary>
    public long PlayerId { get; private set; }

    public void Initialize()
    {
        // Hidden even when PlayerId is already set, so a player placed earlier has to be set
        // again; IngameUIAvatarController does this right after opening the place.
        _controller.Alive()?.Object.SetActive(false);

        // A room's players may be known, and named, before this.
        _namePlate.Alive()?.SetActive(PlayerId != 0);
        HideProfileLabel();
    }

    public void SetPlayerName(string playerName)
    {
        // A name is enough to show the plate, even while PlayerId is still 0.
        _namePlate.Alive()?.SetActive(true);
        if (_playerName.IsAlive())
        {
            _playerName.Text = RichText.Literal(playerName);
        }
    }

    /// <summary>Shows a player of this live.</summary>
    public void SetPlayerAvatar(long playerId)
    {
        // Comes before the lookup, so the id is kept and the avatar object shown even when the
        // room does not know the player.
        SetPlayer(playerId);
        if (playerId != PlayerController.PlayerId)
        {
            if (LiveRoomPlayers.Find(playerId)?.AvatarInfo is { } others)
            {
                Dress(others);
            }

            // The labels of others are not set here; SetPlayerProfileLabel does that.
            return;
        }

        if (PlayerInfoModel.Get().Profile.Avatar.AvatarInfo is { } own)
        {
            Dress(own);
        }
        else
        {
            // The own avatar falls back to the default look, whereas another player without avatar
            // info is left undressed.
            _controller.Alive()?.SetDefaultContext(loadFromPool: false);
        }

        SetLabels(ServerDataSave.Read<JsonUserProfile>("UserProfile").profileInfo.profileLabelSettingInfoList);
    }

    /// <summary>Shows a player as a recording remembers them.</summary>
    public void SetPlayerAvatar(ReplayDataManager.AvatarInfo? avatarInfo)
    {
        // PlayerId is not touched, so the place cannot be found by the recorded player's id.
        // Without recorded info the avatar appears in the look it already has.
        _controller.Alive()?.Object.SetActive(true);
        if (avatarInfo is { } recorded)
        {
            _controller.Alive()?.SetContextByIds(
                recorded.SkinColor, recorded.HairAvPartsColor, recorded.FaceAvPartsColor, recorded.FaceAvPartsInfoId, recorded.HairAvPartsInfoId,
                recorded.TopsAvPartsInfoId, recorded.BottomsAvPartsInfoId, recorded.ItemAvPartsInfoIdList, loadFromPool: false);
        }
    }

    public void SetPlayerProfileLabel(long playerId)
    {
        // For a player whom the room does not know the list is empty, and the labels stay as they
        // are.
        foreach (var setting in LiveRoomPlayers.Find(playerId)?.ProfileLabelSettingInfoList ?? [])
        {
            SetLabel((int)setting.SettingNo, setting.ProfileLabelInfoId);
        }
    }

    public void SetOfflineFollowAvatar(long playerId)
    {
        // The search comes before any change, so an id that is not in the saved list leaves the
        // place untouched.
        if (ServerDataSave.ReadItem<JsonProfileInfo>("FollowProfileList", "profileInfoList", "playerId", playerId) is not { } followed)
        {
            return;
        }

        SetPlayer(playerId);
        Dress(followed.avatarInfo.ToAvatarInfo());
        SetLabels(followed.profileLabelSettingInfoList);
    }

    public void SetOfflineRandomAvatar(int randomAvatarId)
    {
        if (!MasterManager.RandomAvatarMaster.Records.TryGetValue(randomAvatarId, out var stranger))
        {
            return;
        }

        // The table's id serves as the player id. SetPlayer shows the avatar for any number but 0,
        // and the place can be looked up by that number.
        SetPlayer(randomAvatarId);
        Dress(stranger.ToAvatarInfo());
        SetLabel((int)ProfileLabelSettingNo.Main, stranger.MainLabelInfoId);
        SetLabel((int)ProfileLabelSettingNo.Sub, stranger.SubLabelInfoId);
    }

    public void SetPlayerFlame(long playerId, string playerName, int favoValue, int frameId, bool isSelf) =>
        _avatarFrame.Alive()?.SetPlayerData(playerId, playerName, favoValue, frameId, null, isSelf);

    public void HideProfileLabel()
    {
        _mainProfileLabel.Alive()?.Object.SetActive(false);
        _subProfileLabel.Alive()?.Object.SetActive(false);
    }

    /// <summary>
    /// Clears just the id: avatar, name and labels remain visible until something else hides them,
    /// such as Initialize, which also hides the plate when the id is 0.
    /// </summary>
    public void UnsetPlayerData() => PlayerId = 0;

    public void SetStandbyEffectState(bool isOn) => _standbyEffect.Alive()?.SetActive(isOn);

    /// <summary>The fever's light takes the place of the other one.</summary>
    public void SetFeverEffectState(bool isOn)
    {
        _feverEffect.Alive()?.SetActive(isOn);
        // Ending the fever switches the standby light on, whether or not it was on before.
        _standbyEffect.Alive()?.SetActive(!isOn);
    }

    private void Dress(AvatarInfo info)
    {
        if (_controller.IsAlive())
        {
            _controller.SetContext(info, loadFromPool: false);

            // An expression that is seen for the first time in the middle of the song must not make it stutter.
            FrameDrawing.Prepare(_controller.Object, isSmall: true);
        }
    }

    private void SetPlayer(long playerId)
    {
        PlayerId = playerId;
        // An id of 0 empties the place by hiding the avatar.
        _controller.Alive()?.Object.SetActive(playerId != 0);
    }

    /// <summary>The first label of each kind counts.</summary>
    private void SetLabels(List<JsonProfileLabelSettingInfo> settings)
    {
        // Main 5, Main 7, Sub 3 shows 5 and 3. Without the filter the second Main would overwrite
        // the first, since both go to the same label.
        foreach (var setting in settings.DistinctBy(setting => setting.settingNo))
        {
            SetLabel(setting.settingNo, setting.profileLabelInfoId);
        }
    }

    private void SetLabel(int settingNo, int profileLabelInfoId)
    {
        // A number that is neither Main nor Sub gives null, which the check below passes over.
        var label = (ProfileLabelSettingNo)settingNo switch
        {
            ProfileLabelSettingNo.Main => _mainProfileLabel,
            ProfileLabelSettingNo.Sub => _subProfileLabel,
            _ => null,
        };
        if (label.IsAlive())
        {
            label.Object.SetActive(true);
            label.Setup(profileLabelInfoId);
        }
    }
}
