using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>
/// Stands between two main scenes, and beside a scene that needs content. The game ships with its content:
/// without a host there is nothing to fetch, and the screen leaves at once.
/// </summary>
public sealed partial class ZRNLoadingController : UIMenuControllerBase
{
    private const double _loadingIconShowThreshold = 3.0;

    [FromScene(Optional = true)] private SceneObject? _loadingIconRoot;
    private double _startSec;

    /// <summary>Set by whoever opened the screen beside a scene; called once when it has closed.</summary>
    public Action? OnSceneClosed { get; set; }

    public override void OnPressBackKey() { }

    protected override void StartMe()
    {
        if (!IsMainScene)
        {
            // Between two main scenes it is no place that a way back could lead to.
            base.StartMe();
        }

        _loadingIconRoot?.SetActive(false);
        _startSec = GameTime.Now;
        GlobalCanvasManager.Instance.Alive()?.InputGuard.Deactivate();
        ProcessDownload().Forget("Loading content");
    }

    protected override void OnUpdate()
    {
        if (_loadingIconRoot is { ActiveSelf: false } && GameTime.Now >= _startSec + _loadingIconShowThreshold)
        {
            _loadingIconRoot.SetActive(true);
        }
    }

    private async Task ProcessDownload()
    {
        await Wait.Frame(DestroyToken);
        if (IsMainScene)
        {
            Messages.Publish(new Gpf.LoadingAssetsMessage());
            return;
        }

        await Wait.Until(() => OnSceneClosed != null, DestroyToken);
        BackToPreviousScene(dontpop: false, changeInputGuard: false);
        OnSceneClosed!();
    }
}
