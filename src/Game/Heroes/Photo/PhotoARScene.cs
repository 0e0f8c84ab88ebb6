/*
 * Runs the photo mode from entry to exit. The first frame registers the back key and subscribes to
 * the AR bootstrap; a report of working tracking leads to StartPlacingAsync, which enables the
 * spawner. The back key and the back button both leave through OnPressBackKey.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The photo mode: readies the AR service, starts the placement of the room, and leaves.</summary>
public sealed class PhotoARScene : VaySceneBase, PlatformEvent.IBackKeyHandler
{
    [FromScene] private UIButton _backButton;

    private bool _isEnded;

    public override string SceneKey => "PhotoAR";

    public void OnPressBackKey()
    {
        if (_isEnded)
        {
            return;
        }

        // Set before the scene change starts, so that a second press during the change does not
        // request another.
        _isEnded = true;
        SceneSystem.Instance?.ChangeMainSceneAsync<UIMenuControllerBase>(SceneKeyDef.BootMenu, new UIMenuEntryParamBase()).Forget("Leaving the photo mode");
    }

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        PlatformEvent.PushBackKeyHandler(this);
        Get<Sandbox.TryAR_ARSessionBootstrap>()!.OnCompletedAsObservable().Where(isTracking => isTracking)
            .Subscribe(_ => StartPlacingAsync().Forget("Starting the placement of the room")).AddTo(this);
        _backButton.OnAcceptedClickAsObservable().Subscribe(_ => OnPressBackKey()).AddTo(this);
    }

    protected override void StartMe() => Uncover();

    protected override void OnDestroy() => PlatformEvent.RemoveBackKeyHandler(this);

    [Sample("PhotoAR")]
    private static async Task Sample(Preview preview) => await preview.MainAsync<PhotoARScene>(new VaySceneEntryParamBase());

    private async Task StartPlacingAsync()
    {
        // Tracking can be ready before the scene has been entered, so placement waits for both.
        // Destroying the scene cancels the wait.
        await Wait.Until(() => Entered, DestroyToken);
        Get<PhotoAR_ARObjectSpawner>()!.Enabled = true;
    }
}
