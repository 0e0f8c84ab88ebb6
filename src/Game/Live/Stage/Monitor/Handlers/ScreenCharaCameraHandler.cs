using Tempolane.Engine;
using Vay.BeatSync;

namespace Vay.Ingame;

/// <summary>The singer, as a camera films them, before the song's emblem. The camera draws only while it is on the monitor.</summary>
public sealed class ScreenCharaCameraHandler : ScreenSimpleSwicherMTHandlerBase
{
    private readonly Camera? _screenCharaCamera;

    public ScreenCharaCameraHandler(Renderer? screen, Material switcher, Camera? camera, RenderTarget? picture) : base(screen, switcher)
    {
        _screenCharaCamera = camera;
        camera?.Target = picture;
        switcher.SetTexture(PropId_ScreenCameraTex, picture);
    }

    public void Initialize() => _screenCharaCamera?.Enabled = false;

    public void SetEmblem(SideGraphicData? emblem, Color ground)
    {
        var sheet = new SideScreenController.GraphicParams.ST_102();
        sheet.SetupNameId();
        sheet.Write(ScreenSimpleSwicherMT, emblem?.stage102 ?? new());
        ScreenSimpleSwicherMT.SetColor(SideScreenController.Ground, ground);
    }

    public override void Activate()
    {
        base.Activate();
        SetMaterial();
        ScreenSimpleSwicherMT.SetFloat(PropId_ScreenCameraSwitch, 1);
        _screenCharaCamera?.Enabled = true;
    }

    public override void Deactivate()
    {
        base.Deactivate();
        UnsetMaterial();
        _screenCharaCamera?.Enabled = false;
    }

    /// <summary>The camera may outlive the picture that it draws into.</summary>
    public override void Dispose()
    {
        _screenCharaCamera.Alive()?.Enabled = false;
        base.Dispose();
    }
}
