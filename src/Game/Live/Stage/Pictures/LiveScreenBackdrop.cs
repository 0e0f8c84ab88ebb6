using System.Numerics;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>
/// Puts the presenter's canvas on a surface of the stage. The canvas is drawn only while it changes,
/// and a chart without pictures leaves the surface switched off.
/// </summary>
public sealed class LiveScreenBackdrop : Component
{
    /// <summary>Layout and the last step of a fade show a frame or two after the change.</summary>
    private const int FramesAfterChange = 3;

    [FromScene] private LiveScreenPresenter _presenter;
    [FromScene] private Camera _camera;
    [FromScene] private Renderer _surface;

    private RenderTarget? _picture;
    private int _changes;
    private int _framesLeft;

    protected override void OnLateUpdate()
    {
        if (!_presenter.HasContent)
        {
            return;
        }

        if (_picture == null)
        {
            var size = _presenter.OriginalScreenSize;
            _surface.Material!.MainTexture = _camera.Target = _picture = new RenderTarget("Backdrop", (int)size.X, (int)size.Y, depth: false);
            _surface.Material!.SetVector("_Share", new Vector4(_presenter.PictureShare, 0, 0));
            _surface.Enabled = true;
        }

        if (_presenter.IsMoving || _changes != _presenter.Changes)
        {
            (_changes, _framesLeft) = (_presenter.Changes, FramesAfterChange);
        }

        _camera.Enabled = _framesLeft > 0;
        _framesLeft -= _framesLeft > 0 && !FrameDrawing.IsSuspended ? 1 : 0;
    }

    protected override void OnDestroy() => _picture?.Dispose();
}
