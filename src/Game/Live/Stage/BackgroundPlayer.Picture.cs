using System.Numerics;
using Tempolane.Engine;
using Vay.Ingame;

namespace Vay.BeatSync;

// What the graphic level decides, and the parts of the picture that belong to no timeline: fog, floor, monitors.
public sealed partial class BackgroundPlayer
{
    private const int BlackModeOfWatching = 4;

    [FromScene(Optional = true)] private StageFogSet? _stageFogSet;
    [FromScene(Optional = true)] private GraphicLevelController? _graphicLevelController;

    private readonly FloorReflections _floor = new();
    private PenLightVideoPlayerController? _penLightScreenCtrl;

    public StageFogSet? StageFogSet => _stageFogSet;

    public PostProfile? PostProcessProfile => _graphicLevelController?.CharaPostProcessProfile;

    public GraphicLevelController? GraphicLevelController => _graphicLevelController;

    public SideScreenController? SideScreenController => _sideScreenController;

    public RenderTargetScaler? RenderTargetScaler => _mainCamera.Get<RenderTargetScaler>();

    /// <param name="isForce">Ignores what the graphic level allows.</param>
    /// <param name="graphicLevelControl">The value is what the graphic level allows from now on.</param>
    public void ShowPlaneReflection(bool value, bool isForce, bool graphicLevelControl) => _floor.Show(IsCountDownEnded, value, isForce, graphicLevelControl);

    /// <summary>Darkens the stage behind the notes as far as the player's settings say.</summary>
    private void ApplyDimming()
    {
        if (PlayerController.Instance.IsAlive() && PlayerController.Player?.ConfigDataUseCase.Model is { } config)
        {
            var alpha = ZRNConfigSceneAsset.Instance?.BlackModeAlphaList.ElementAtOrDefault(_terms.IsWatched ? BlackModeOfWatching : config.BlackMode) ?? 0;
            PostProcessProfile?.Find<ColorFilter>()?.FilterColor.Override(new Vector4(0, 0, 0, alpha));
        }
    }

    /// <summary>The scales come first, because the scaler and the monitor read them when they are set up.</summary>
    private async Task SetupPictureAsync()
    {
        _floor.Find((Transform.Parent?.Parent ?? Transform.Parent ?? Transform).Object);
        _graphicLevelController?.ReflectScreenRenderTextureScale();
        RenderTargetScaler?.Setup();
        if (_screenContentsController is { } monitor)
        {
            await monitor.Initialize(_songInfoId, _vocalIndex, _screenCharaCamera, this);
        }

        _graphicLevelController?.Initialize();
    }

    private void SetupPenLightVideo()
    {
        _penLightScreenCtrl = Object.GetInChildren<PenLightVideoPlayerController>();
        _penLightScreenCtrl?.Setup(null);
    }
}
