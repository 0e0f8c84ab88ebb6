/*
 * Uncovers the screen by drawing the last frame through a mask material into a render target,
 * which the inherited cross-fade shows in that frame's place. In picks the mask and enables the
 * image while the base class's steps run. Show keeps the real frame, and Step repaints the target
 * from it for a given part of the wipe.
 */
using System.Collections;
using Tempolane.Engine;

namespace Vay;

/// <summary>Wipes the last frame away along the shades of a mask.</summary>
public sealed partial class WipeTransition : CrossFadeTransition
{
    private readonly Material _material = new("Wipe");
    private readonly RenderTarget _wiped = new("Wipe", 1, 1, depth: false);
    private Texture? _lastFrame;
    [FromScene(Optional = true)] private Texture[] _maskTextures = [];

    /// <summary>Which of the masks is used.</summary>
    public int Direction { get; set; }

    public override IEnumerator In()
    {
        Image.Enabled = true;
        // Direction is used as an index unchecked, so it must be below the number of masks.
        _material.SetTexture("_MaskTex", _maskTextures[Direction]);
        var steps = base.In();
        while (steps.MoveNext())
        {
            yield return steps.Current;
        }

        Image.Enabled = false;
    }

    private protected override void Show(Texture lastFrame)
    {
        _lastFrame = lastFrame;
        base.Show(_wiped);
    }

    private protected override void Step(float part)
    {
        if (_lastFrame == null || GraphicsDevice.Current is not { } device)
        {
            return;
        }

        _wiped.Resize(_lastFrame.Width, _lastFrame.Height);
        _material.SetFloat("_MaskValue", part);
        device.Copy(_lastFrame, _wiped, _material);
        Image.Rect.Canvas?.Redraw();
    }

    protected override void OnFirstFrame() => Image.Enabled = false;

    protected override void OnDestroy() => _wiped.Dispose();
}
