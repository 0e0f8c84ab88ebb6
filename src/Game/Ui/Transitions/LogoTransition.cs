/*
 * Keeps the last frame on screen while a logo animation plays over it. Out shows the texture in
 * SpecBeforeSceneRT or, without one, starts a screen capture; In ends that capture, takes its
 * picture and triggers the animation. Both test the same property to tell the cases apart, so it
 * must not change between them.
 */
using System.Collections;
using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>Plays a logo over the last frame; the menus change their screens with it.</summary>
public sealed partial class LogoTransition : Transition
{
    private const string AnimOutTrigger = "OutTrigger";

    private bool _isPlaying;
    [FromScene] private AlphaGroup _root;
    [FromScene] private Animator _animator;
    [FromScene] private RawImage _beforeSceneImage;
    [FromScene(Optional = true)] private List<RectTransform> _logoRectTransforms = [];

    /// <summary>The last frame, when the caller has it already.</summary>
    public Texture? SpecBeforeSceneRT { get; set; }

    public void SetLogoPosition(Vector3 position)
    {
        foreach (var logo in _logoRectTransforms)
        {
            // Each logo keeps its own Z, so the given depth is ignored.
            logo.Position = new Vector3(position.X, position.Y, logo.Position.Z);
        }
    }

    public override IEnumerator Out()
    {
        if (SpecBeforeSceneRT != null)
        {
            _beforeSceneImage.Texture = SpecBeforeSceneRT;
            _root.Alpha = 1;
        }
        else
        {
            ZRNUIScreenCapture.Instance?.AddCommandBuffer();
        }

        yield return null;
    }

    public override IEnumerator In()
    {
        if (SpecBeforeSceneRT != null)
        {
            // The texture serves one change: Out has already put it on the image, and the next
            // change captures again unless the caller sets a new one.
            SpecBeforeSceneRT = null;
        }
        else if (ZRNUIScreenCapture.Instance is { } capture)
        {
            capture.RemoveCommandBuffer();
            _beforeSceneImage.Texture = capture.CaptureRT;
        }

        _root.Alpha = 1;
        _animator.SetTrigger(AnimOutTrigger);
        _isPlaying = IsDoing = true;
        // No time is counted here: the wait lasts until the animation's end event or Abort clears
        // the flag.
        while (_isPlaying)
        {
            yield return null;
        }

        IsDoing = false;
        _root.Alpha = 0;
    }

    public override void Abort()
    {
        // Otherwise every frame from now on would be captured.
        ZRNUIScreenCapture.Instance?.RemoveCommandBuffer();
        SpecBeforeSceneRT = null;
        IsDoing = _isPlaying = false;
        _root.Alpha = 0;
    }

    /// <summary>The end of the logo's animation.</summary>
    public void OnAnimEvent_InEnd() => _isPlaying = false;
}
