/*
 * Redirects its camera into a render target and shows that on a copied image under the global
 * transition canvas, from waking until it is destroyed.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Draws the greeting effect of the first home into a picture that lies above the screen transitions.</summary>
public sealed partial class ZRNHomeFirstEffectCamera : Component
{
    [FromScene] private RawImage _imageTemplate;

    private Camera? _camera;
    private RenderTarget? _renderTexture;
    private RawImage? _image;

    protected override void OnWake()
    {
        // A window of zero width or height still yields a target of at least 1 by 1.
        _renderTexture = new RenderTarget("First home", Math.Max(1, (int)Canvas.ScreenSize.X), Math.Max(1, (int)Canvas.ScreenSize.Y), depth: false);
        _camera = Get<Camera>()!;
        _camera.Target = _renderTexture;
        _image = _imageTemplate.Copy(GlobalCanvasManager.Instance!.TransitionCanvas.Transform);
        _image.Object.Name = "firstEffectTexture";
        _image.Texture = _renderTexture;
        _image.Color = Color.White;
    }

    protected override void OnDestroy()
    {
        _camera?.Target = null;
        // The copy hangs under the global canvas and would outlive this object.
        _image.Alive()?.Object.DestroyNow();
        _renderTexture?.Dispose();
    }
}
