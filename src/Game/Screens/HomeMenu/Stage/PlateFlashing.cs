namespace Vay;

/// <summary>Lets the names and the labels on the avatars' frames fade in turn: each rises, holds and falls.</summary>
/// <param name="cycle">Seconds from one peak to the next.</param>
/// <param name="wait">How long a peak holds.</param>
internal sealed class PlateFlashing(float cycle, float wait)
{
    private float _time;
    private float _previousAlpha = 1;

    /// <summary>1 while the opacity rises, -1 while it falls.</summary>
    private int _upDwenFlg;

    /// <summary>A peak was passed, and holds until then.</summary>
    private double? _heldUntil;
    private bool _waitFlg;

    /// <summary>Opacity of what is shown.</summary>
    public float Alpha => _previousAlpha;

    /// <summary>True shows the names, false the labels.</summary>
    public bool ShowsNames { get; private set; }

    /// <param name="now">Game time in seconds, which also passes while nobody calls.</param>
    /// <returns>Whether anything has changed.</returns>
    public bool FlashingMove(double now, float delta)
    {
        if (_heldUntil is { } end)
        {
            if (now < end)
            {
                return false;
            }

            FlashingReMove();
        }

        if (_waitFlg)
        {
            _previousAlpha = 1;
            _heldUntil = now + wait;
            return true;
        }

        _time = (_time + delta) % cycle;
        var alpha = (0.5f * MathF.Cos(MathF.Tau * _time / cycle)) + 0.5f;
        var isFalling = _previousAlpha > alpha;
        _waitFlg = isFalling && _upDwenFlg > 0;
        ShowsNames ^= !isFalling && _upDwenFlg < 0;
        _upDwenFlg = isFalling ? -1 : 1;
        _previousAlpha = alpha;
        return true;
    }

    /// <summary>Begins with the names again.</summary>
    public void Stop() => ShowsNames = true;

    /// <summary>The hold is over.</summary>
    private void FlashingReMove() => (_heldUntil, _waitFlg) = (null, false);
}
