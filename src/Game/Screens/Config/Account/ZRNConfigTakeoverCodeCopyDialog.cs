/*
 * Fetches a takeover code as soon as the dialog has opened and lets the player copy the name and
 * the code. Opening starts the location service and then the run: permission check, short wait,
 * request, code text; closing stops the service. A refused permission leaves the dialog open with
 * a message in the code field, while a failed request closes it.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Fetches a one-time code and shows it beside the player's name.</summary>
public sealed class ZRNConfigTakeoverCodeCopyDialog : BaseDialog
{
    [FromScene] private UITextPro _nameText;
    [FromScene] private UITextPro _codeText;
    [FromScene] private UIButton _nameCopyButton;
    [FromScene] private UIButton _codeCopyButton;

    private static ZRNLocationService Location => ZRNLocationService.Instance!;

    public override void Init()
    {
        base.Init();
        _nameText.Text = PlayerInfoModel.Get().Name;
        // The copy button tests the length of this text, so clearing it keeps the button without
        // effect until something is shown.
        _codeText.Text = "";
    }

    public async Task CheckPermissionAsync()
    {
        if (await ZRNConfigTakeoverDialogsController.IsLocationAllowedAsync(this))
        {
            await RequestDeviceChangeCodeAsync();
            return;
        }

        ShowErrorMessageToCodeText("TXT_UI@Setting_Other_Takeover_CodeCopy_ErrorLocation");
        ZRNConfigTakeoverDialogsController.OpenErrorDialog(ZRNConfigTakeoverDialogsController.NoLocationText);
    }

    public async Task RequestDeviceChangeCodeAsync()
    {
        // Gives the service, started when the dialog opened, half a second to get going. There is
        // no further wait: if it is supported but not running by then, no request is sent and the
        // dialog closes.
        await Wait.RealSeconds(0.5, DestroyToken);
        if ((Location.IsNotSupported || Location.IsRunning)
            && await ZRNConfigTakeoverDialogsController.DeviceChangeCodeIssueAsync(Location.Info.Latitude, Location.Info.Longitude, Location.IsNotSupported, DestroyToken) is { } response)
        {
            _codeText.Text = response.DeviceChangeCode;
        }
        else
        {
            Close();
        }
    }

    /// <summary>
    /// The message takes the place of the code and has a length too, which is why the code's copy
    /// button also looks at the state of the location service.
    /// </summary>
    public void ShowErrorMessageToCodeText(string errorTextID)
    {
        _codeText.RichText.Color = new Color(1, 0, 0, 1);
        _codeText.Text = "\u3000" + MasterManager.GetText(errorTextID);
    }

    protected override void InitButtons()
    {
        base.InitButtons();
        _nameCopyButton.OnAcceptedClickAsObservable().Subscribe(_ => Toast.Copy(_nameText.Text)).AddTo(this);
        // Until a code has come there is nothing to copy, and an empty text would replace what is on the clipboard.
        _codeCopyButton.OnAcceptedClickAsObservable().Where(_ => _codeText.Text.Length > 0 && (Location.IsNotSupported || !Location.IsNotEnabledByUser))
            .Subscribe(_ => Toast.Copy(_codeText.Text)).AddTo(this);
    }

    protected override void OnOpenEndInternal()
    {
        Location.StartService();
        CheckPermissionAsync().Forget("Fetching a takeover code");
    }

    /// <summary>
    /// The service may already be gone when the dialog closes, so this goes through Alive and not
    /// through Location, which assumes an instance.
    /// </summary>
    protected override void OnCloseStartInternal() => ZRNLocationService.Instance.Alive()?.StopService();

    [Sample("TakeoverCodeCopyDialog")]
    private static async Task Sample(Preview preview)
    {
        var dialog = await preview.DialogAsync<ZRNConfigTakeoverCodeCopyDialog>();
        dialog._codeText.Text = preview.Get("code", "K7QM4XD2PW");
    }
}
