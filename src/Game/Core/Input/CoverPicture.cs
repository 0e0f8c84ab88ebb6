using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Lets the player go on looking at the last picture while a cover is closed and the next screen loads. It leaves with the cover.</summary>
public sealed partial class CoverPicture : Component
{
    [FromScene] private FadeTransition _fade;
    [FromScene] private Graphic _cover;
    [FromScene] private RawImage _picture;
    private bool _isCoverClosed;

    /// <summary>Keeps the present frame before the cover, which must close right after this.</summary>
    public async Task HoldAsync(CancellationToken cancellationToken)
    {
        if (ZRNUIScreenCapture.Instance is { } capture)
        {
            await capture.CaptureAsObservable().FirstAsync(cancellationToken);
            (_picture.Texture, _picture.Alpha, _isCoverClosed) = (capture.CaptureRT, 1, false);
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
        _picture.Alpha = _isCoverClosed ? _cover.Alpha : 1;
        _picture.Object.SetActive(_fade.IsActive);
    }
}
