/*
 * Asks for the size of the packages under one label, downloads them and can then change to a
 * scene. The download starts from the size callback, so the total is on screen before any
 * progress. Both subscriptions are tied to this component by AddTo and end with it.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Tries the download of content packages, and a scene that comes with them.</summary>
public sealed class RemoteLoadingTestController : ToolSceneBase
{
    private const string Label = "default";

    [FromScene] private UIText _TotalSize;
    [FromScene] private UIText _Progress;

    public void OnPressButton() => ResourceManager.RequestGetDownloadSize(Label).Subscribe(size =>
    {
        _TotalSize.Text = $"Total: {size}";
        StartLoading();
    }).AddTo(this);

    public void StartLoading() => ResourceManager.RequestDownloadAssetsStart(Label, TimeSpan.FromSeconds(0.1))
        .Subscribe(progress => _Progress.Text = FormattableString.Invariant($"Progress: {progress}")).AddTo(this);

    public void OnCasheClear() => AskThenAsync(ResourceManager.ClearDownloadCache).Forget("Clearing the download cache");

    public void OnNextScene() => SceneSystem.Instance!.ChangeMainScene<Gpf.SceneBase>("RemoteLoadingLoadScene", new UIMenuEntryParamBase());
}
