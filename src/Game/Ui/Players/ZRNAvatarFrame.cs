/*
 * Fills a player's plate and alternates its name with up to two labels. SetPlayerData first
 * settles whether the plate is marked as the player's own, then passes each value to its setter;
 * the setters also work alone. Two flags carry over between calls: _isSelf keeps
 * SetParticipateStatus from touching the player's own marker, and _flashingFlg makes Flashing do
 * nothing while there is no label. Flashing keeps no time itself, so its caller supplies the alpha
 * and the side for each step.
 */
using System.Numerics;
using PBCommonProfile;
using Tempolane.Engine;

namespace Vay;

/// <summary>The plate that goes with a player's avatar: name, likes, frame picture and two labels, which alternate with the name.</summary>
public sealed partial class ZRNAvatarFrame : Component
{
    private const string TextIdYou = "TXT_UI@General_You";
    private const string TextIdLetsPlayMember = "TXT_UI@General_Participating";

    [FromScene] private UITextPro _playerNameText;
    [FromScene] private UITextPro _playerNameShadow;
    [FromScene] private RichText _favoValueText;
    [FromScene] private RichText _favoValueShadow;
    [FromScene] private UIImage _frameImage;
    [FromScene] private SceneObject _selfIcon;
    [FromScene] private UITextPro _playerYouText;
    [FromScene] private Canvas _canvas;
    [FromScene] private AlphaGroup _canvasName;
    [FromScene] private AlphaGroup _canvasLabel;
    [FromScene] private List<ZRNProfileLabelItem> _labels = [];
    [FromScene] private SceneObject _sheet;
    private bool _isSelf;

    /// <summary>There is no label to alternate with: the name stays.</summary>
    private bool _flashingFlg;

    /// <summary>0 for an empty frame or a dummy.</summary>
    public long PlayerId { get; set; }

    public int FavoPoint { get; private set; }

    public string PlayerName { get; private set; } = "";

    public void SetEmpty()
    {
        SetPlayerData(0, "", 0, 0, null, showIconIfSelf: false);
        // Null labels make SetLabel return before it reaches the flag or the alphas, so both are
        // reset here.
        FlashinStop();
        _flashingFlg = false;
    }

    public void SetPlayerInfo(long playerId, string playerName)
    {
        PlayerId = playerId;
        SetPlayerName(playerName);
    }

    public void SetPlayerData(ProfileInfo profile, bool showLabel, bool showIconIfSelf) => SetPlayerData(
        profile.PlayerId, profile.PlayerName, profile.FavoInfo?.FavoPoint ?? 0, profile.FavoInfo?.FrameItemInfoId ?? 0,
        showLabel ? profile.ProfileLabelSettingInfoList : null, showIconIfSelf);

    public void SetPlayerData(long playerId, string playerName, int favoValue, int frameId, IReadOnlyList<ProfileLabelSettingInfo>? labels, bool showIconIfSelf)
    {
        // Also false for the player's own plate when the icon is not wanted; SetParticipateStatus
        // may then mark that plate like any other.
        _isSelf = showIconIfSelf && playerId == PlayerInfoModel.Get().PlayerId;
        ShowMarker(_isSelf, TextIdYou);
        SetPlayerInfo(playerId, playerName);
        SetFavoPoint(favoValue);
        SetFrame(frameId);
        SetLabel(labels);
    }

    public void SetPlayerName(string playerName)
    {
        PlayerName = playerName;
        // Turned off before the text is set, so that markup within a name appears as typed instead
        // of being applied.
        _playerNameText.RichText.Rich = _playerNameShadow.RichText.Rich = false;
        _playerNameText.Text = _playerNameShadow.Text = playerName;
    }

    public void SetFavoPoint(int favo)
    {
        FavoPoint = favo;
        _favoValueText.SetText(favo);
        _favoValueShadow.SetText(favo);
    }

    /// <summary>An unknown item leaves the picture as it is and is no error, whatever <paramref name="suppressError"/> says.</summary>
    public void SetFrame(int frameId, bool suppressError = false)
    {
        if (MasterManager.ItemInfoMaster.Records.TryGetValue(frameId, out var item))
        {
            _frameImage.LoadImage(item.ImageAsset, isClear: false);
        }
    }

    public void SetLabel(IReadOnlyList<ProfileLabelSettingInfo>? labels)
    {
        _labels.ForEach(label => label.Object.SetActive(false));
        // Null only hides the labels and leaves flag and alphas alone. An empty list goes on, sets
        // the flag and brings the name back to full alpha.
        if (labels == null)
        {
            return;
        }

        // Assumes that there is no label until the loop shows one.
        _flashingFlg = true;
        // Take counts before the filter, so with two label items a third setting is not looked at
        // even if the first is skipped. SettingNo, not the order in the list, picks the item: 1 is
        // the first, 2 the second, which must then exist.
        foreach (var setting in labels.Take(_labels.Count).Where(setting => setting is { SettingNo: 1 or 2, ProfileLabelInfoId: not 0 }))
        {
            var label = _labels[setting.SettingNo - 1];
            var model = ProfileLabelModel.Get(setting.ProfileLabelInfoId);
            // A label that was never set up has no Model; its null id differs from the new one, so
            // the second comparison is not reached. An unchanged label skips its setup.
            if (label.Model?.Id != model.Id || label.Model.IconImageAsset != model.IconImageAsset)
            {
                label.Setup(model);
            }

            label.Object.SetActive(true);
            _flashingFlg = false;
        }

        if (_flashingFlg)
        {
            FlashinStop();
        }
    }

    /// <summary>Marks another player who is in a group; the player's own marker stays.</summary>
    public void SetParticipateStatus(bool isParticipant)
    {
        if (!_isSelf)
        {
            ShowMarker(isParticipant, TextIdLetsPlayMember);
        }
    }

    /// <summary>Hides everything but the marker, which then stands where the plate begins.</summary>
    public void SetPlateShown(bool isShown)
    {
        if (_sheet.ActiveSelf != isShown)
        {
            _sheet.SetActive(isShown);
            // With a height of 40, hiding adds 40 to Y and showing takes it off again. The check
            // above keeps a repeated call from adding the shift twice; the height must be the same
            // both times for the marker to return to its place.
            _selfIcon.Rect.AnchoredPosition += new Vector2(0, isShown ? -Rect.Height : Rect.Height);
        }
    }

    public void SetCanvasOverride(bool active) => _canvas.OverrideSorting = active;

    /// <summary>One step of the alternation: shows the name when <paramref name="canvas"/> is set, else the labels.</summary>
    public void Flashing(float alpha, bool canvas)
    {
        if (!_flashingFlg)
        {
            // The other side is set to 0 in the same step, so name and labels do not overlap.
            _canvasName.Alpha = canvas ? alpha : 0;
            _canvasLabel.Alpha = canvas ? 0 : alpha;
        }
    }

    public void FlashinStop()
    {
        _canvasName.Alpha = 1;
        _canvasLabel.Alpha = 0;
    }

    /// <summary>
    /// One marker serves both the player's own plate and group members, so the latest call that
    /// shows it decides the text.
    /// </summary>
    private void ShowMarker(bool isShown, string textId)
    {
        _selfIcon.SetActive(isShown);
        if (isShown)
        {
            _playerYouText.TextId = textId;
        }
    }
}
