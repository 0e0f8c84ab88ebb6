using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Lets the player go on looking at the last picture while a cover is closed and the next screen loads. It leaves with the cover.</summary>
public sealed partial class CoverPicture : Component
{
    [FromScene] private FadeTransition _fade;
    [FromScene] private Graphic _cover;
    [FromScene] private RawImage _picture;
    private float _alpha;
    private bool _isCoverClosed;

    /// <summary>Keeps the present frame before the cover, which must close right after this.</summary>
    /// <param name="alpha">Below one, the cover's colour shows through.</param>
    public async Task HoldAsync(CancellationToken cancellationToken, float alpha = 1)
    {
        if (ZRNUIScreenCapture.Instance is { } capture)
        {
            await capture.CaptureAsObservable().FirstAsync(cancellationToken);
            (_picture.Texture, _picture.Alpha, _alpha, _isCoverClosed) = (capture.CaptureRT, alpha, alpha, false);
            _picture.Object.SetActive(true);
        }
    }

    protected override void OnLateUpdate()
    {
        if (!_picture.Object.ActiveSelf)
        {
            return;
        }

        _isCoverClosed |= _cover.Alpha >= 1;
        _picture.Alpha = _isCoverClosed ? _alpha * _cover.Alpha : _alpha;
        _picture.Object.SetActive(_fade.IsActive);
    }
}
