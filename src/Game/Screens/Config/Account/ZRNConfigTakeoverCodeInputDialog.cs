/*
 * Moves another device's account here from a typed name and code. A run checks the location
 * permission, waits for the location service, sends the request and hands the returned ids to
 * AccountSwitch. _isRunning blocks both the takeover and the close button meanwhile, and a finally
 * block clears it, so a failed run leaves the dialog usable. The location service is started when
 * the dialog has opened and stopped when it starts to close.
 */
using R3;
using Tempolane.Engine;
using Vay.Net;

namespace Vay;

/// <summary>Takes the name and code of another device's account and moves it here.</summary>
public sealed class ZRNConfigTakeoverCodeInputDialog : BaseDialog
{
    /// <summary>
    /// Limit in real seconds for the location service to start running. It counts from after the
    /// first half second, so the whole wait can take about 10.5 seconds.
    /// </summary>
    private const double LocationSeconds = 10;

    [FromScene] private TextField _nameInput;
    [FromScene] private TextField _codeInput;
    [FromScene] private UIButton _takeoverButton;
    private bool _isRunning;

    private static ZRNLocationService Location => ZRNLocationService.Instance!;

    public override void Init()
    {
        base.Init();
        Observable.Merge(_nameInput.Changed.AsObservable(), _codeInput.Changed.AsObservable()).Subscribe(_ => UpdateTakeoverButtonInteractable()).AddTo(this);
    }

    public void UpdateTakeoverButtonInteractable() => _takeoverButton.Interactable = !_isRunning && _nameInput.Text.Length > 0 && _codeInput.Text.Length > 0;

    public async Task TakeoverAsync()
    {
        // Set before the first await, so that a second press cannot start another run.
        SetRunning(true);
        try
        {
            // Without permission the wait is skipped. Both failures lead to the same message, and
            // the finally block still frees the buttons.
            if (!await ZRNConfigTakeoverDialogsController.IsLocationAllowedAsync(this) || !await WaitForLocationAsync())
            {
                ZRNConfigTakeoverDialogsController.OpenErrorDialog(ZRNConfigTakeoverDialogsController.NoLocationText);
                return;
            }

            // This device's present ids go along with the request. They must be read before
            // AccountSwitch, which writes the new ids into the same model.
            var account = SavedAccountInfoModel.Get();
            var response = await ZRNConfigTakeoverDialogsController.DeviceChangeAsync(
                Location.Info.Latitude, Location.Info.Longitude, Location.IsNotSupported, _codeInput.Text, _nameInput.Text,
                VayServerManager.DeviceName, VayServerManager.OsVersion, account.PlayerId, account.DeviceId);
            if (response != null)
            {
                await AccountSwitch.RunAsync(response.PlayerId, response.DeviceId);
                // Reached only after RunAsync has saved the new ids and asked for the restart,
                // since it keeps retrying until the save succeeds.
                VolatileContext.IsDeviceChange = true;
            }
        }
        finally
        {
            SetRunning(false);
        }
    }

    protected override void InitButtons()
    {
        base.InitButtons();
        // Nothing has been typed yet, so no change event has set the state of the button.
        _takeoverButton.Interactable = false;
        _codeInput.SubmitsWith(_takeoverButton);
        _takeoverButton.OnAcceptedClickAsObservable().Subscribe(_ => TakeoverAsync().Forget("The account takeover")).AddTo(this);
    }

    protected override void OnOpenEndInternal() => Location.StartService();

    protected override void OnCloseStartInternal() => ZRNLocationService.Instance.Alive()?.StopService();

    // The dialog cannot be closed during a run: the response holds the only key to the moved account.
    private void SetRunning(bool isRunning)
    {
        _isRunning = isRunning;
        // The restart after a switch can remove the dialog before the finally block runs, so the
        // buttons are touched only while it is alive.
        if (this.IsAlive())
        {
            _closeButton!.Interactable = !isRunning;
            UpdateTakeoverButtonInteractable();
        }
    }

    private async Task<bool> WaitForLocationAsync()
    {
        GlobalCanvasManager.Instance!.InputGuard.Activate();
        try
        {
            await Wait.RealSeconds(0.5, DestroyToken);
            var deadline = GameTime.RealNow + LocationSeconds;
            await Wait.Until(() => Location.IsNotSupported || Location.IsRunning || GameTime.RealNow > deadline, DestroyToken);
            // The wait also ends at the deadline, so the state is read again: a service that is
            // still not running by then gives false.
            return Location.IsNotSupported || Location.IsRunning;
        }
        finally
        {
            LowerInputGuard();
        }
    }
}
