/*
 * Views of the account link flow, which fill their texts from a response or from the player on
 * this device and report presses as ButtonKind values. They send no requests: the link controller
 * opens a dialog, then calls its Setup or text method, and acts on the kind that comes back. The
 * player cell is shared by the release, select and overwrite dialogs, so a player is described the
 * same way in each. Dialogs whose Ok button starts a run stay open until the controller closes
 * them.
 */
using System.Globalization;
using PBApiPlatformAuth;
using Tempolane.Engine;

namespace Vay;

/// <summary>A player as the link dialogs compare them: level, name and last login.</summary>
public sealed class ZRNConfigDataLinkPlayerCell : Component
{
    [FromScene] private UITextPro _levelText;
    [FromScene] private UIText _nameText;
    [FromScene] private UIText _descriptionText;
    /// <summary>
    /// Optional because the release and overwrite dialogs use the cell without reading a button.
    /// The data select dialog does need it, in both of its cells.
    /// </summary>
    [FromScene(Optional = true)] private UIButton? _dataLinkButton;

    public UIButton? DataLinkButton => _dataLinkButton;

    /// <param name="lastLogin">Null for the player on this device.</param>
    public void Setup(int level, string name, string? lastLogin)
    {
        _levelText.Text = level.ToString(CultureInfo.InvariantCulture);
        _nameText.Text = name;
        // A null lastLogin selects a fixed text instead of a date. The label is trimmed at its end
        // so that its own trailing spaces do not add to the one placed before the date.
        _descriptionText.Text = lastLogin == null ? MasterManager.GetText("TXT_UI@platform_save_desc_12") : $"{MasterManager.GetText("TXT_UI@General_LastLogin").TrimEnd()} {lastLogin}";
    }

    internal static string LastLoginOf(PBApiPlatformAuthResp linked) => ServerDateTime.ToLocalDateTimeStringDayMonthYear(linked.LastLoginDt);

    internal void ShowOwnPlayer() => Setup(PlayerInfoModel.Get().Level, PlayerController.PlayerName, null);
}

/// <summary>Explains the link and starts the sign-in. It stays open while that runs.</summary>
public sealed class ZRNConfigDataLinkHowToDialog : BaseDialog
{
    [FromScene] private UIText _messageHeaderText;
    [FromScene] private UITextPro _messageBodyText;
    [FromScene] private UIButton _googleButton;
    [FromScene(Optional = true)] private UIButton? _appleButton;

    public void SetText(ZRNConfigDataLinkDialogsController.Mode mode)
    {
        var isLoad = mode == ZRNConfigDataLinkDialogsController.Mode.LoadOnly;
        SetText(_messageHeaderText, MasterManager.GetText(isLoad ? "TXT_UI@platform_save_desc_15" : "TXT_UI@platform_save_desc_01"));
        SetTextById(_messageBodyText, isLoad ? "TXT_UI@platform_save_desc_16_android" : "TXT_UI@platform_save_desc_02_android");
    }

    protected override void InitButtons()
    {
        base.InitButtons();
        _googleButton.SetActive(true);
        _appleButton?.SetActive(false);
        // With AutoClose.No the dialog outlives the press, so after a failed sign-in the player
        // can press again. The controller closes it once the run has succeeded.
        SetButtonEventToDefault(_googleButton, ButtonKind.Ok, AutoClose.No);
    }
}

/// <summary>Asks before the link is removed.</summary>
public sealed class ZRNConfigDataLinkReleaseDialog : BaseDialog2Buttons
{
    [FromScene] private ZRNConfigDataLinkPlayerCell _playerCell;

    protected override void InitButtons()
    {
        InitCloseAndBgButton();
        // The dialog stays open while the removal runs; a refusal is shown above it, and only a
        // success makes the controller close it.
        SetButtonEventToDefault(_okButton, ButtonKind.Ok, AutoClose.No);
    }

    protected override void OnOpenStartInternal() => _playerCell.ShowOwnPlayer();
}

/// <summary>Asks which of two players stays: the one on this device or the linked one.</summary>
public sealed class ZRNConfigDataLinkDataSelectDialog : BaseDialog
{
    [FromScene] private ZRNConfigDataLinkPlayerCell _playingDataCell;
    [FromScene] private ZRNConfigDataLinkPlayerCell _linkDataCell;

    public void Setup(PBApiPlatformAuthResp authResponse)
    {
        _playingDataCell.ShowOwnPlayer();
        _linkDataCell.Setup(authResponse.PlayerLevel, authResponse.PlayerName, ZRNConfigDataLinkPlayerCell.LastLoginOf(authResponse));
    }

    protected override void InitButtons()
    {
        base.InitButtons();
        // Option1 keeps the player on this device and Option2 takes the linked one.
        // SavePlatformDataSelectCheck switches on these kinds, so the two places must change
        // together.
        SetButtonEventToDefault(_playingDataCell.DataLinkButton!, ButtonKind.Option1);
        SetButtonEventToDefault(_linkDataCell.DataLinkButton!, ButtonKind.Option2);
    }
}

/// <summary>Shows the player that is about to be replaced, or loaded.</summary>
public sealed class ZRNConfigDataLinkOverwriteDialog : BaseDialog2Buttons
{
    [FromScene] private ZRNConfigDataLinkPlayerCell _playerCell;
    [FromScene] private SceneObject _message;

    public void Setup(int level, string name, string? lastLogin) => _playerCell.Setup(level, name, lastLogin);

    /// <summary>
    /// Used when loading, where the cell shows the player to be loaded and not one that gets
    /// replaced.
    /// </summary>
    public void HideMessage() => _message.SetActive(false);
}

/// <summary>
/// Common base of the result and error dialogs, so that ShowAsync can open either prefab and set
/// its text in the same way.
/// </summary>
public abstract class ZRNConfigDataLinkMessageDialog : BaseDialog
{
    [FromScene] private UITextPro _messageText;

    public void SetMessageById(string textId) => SetTextById(_messageText, textId);
}

public sealed class ZRNConfigDataLinkResultDialog : ZRNConfigDataLinkMessageDialog;

public sealed class ZRNConfigDataLinkErrorDialog : ZRNConfigDataLinkMessageDialog;
