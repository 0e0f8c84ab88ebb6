/*
 * Draws one jacket of the carousel, using the shared context's song id for the image and the
 * wheel's position as the clip's normalized time.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>A jacket of the carousel, placed by a clip that is sampled at its position.</summary>
public sealed class ZRNSongSelectSongInfoVariationListCell : WheelCell<int, ZRNSongSelectSongInfoVariationContext>
{
    private static readonly int ScrollState = Animator.Hash("Scroll");

    [FromScene] private Animator _animator;
    [FromScene] private UIImage _jacket;

    private float _currentPosition;

    public override void UpdateContent(int itemData) => _jacket.LoadImage(SongModel.Get(Context.SongId).JacketImageAsset);

    public override void UpdatePosition(float position)
    {
        _currentPosition = position;
        // With speed 0 the clip holds the sampled pose instead of running on.
        _animator.Speed = 0;
        _animator.Play(ScrollState, 0, position);
    }

    /// <summary>
    /// Samples the clip again at the last position, or at 0 before the first one.
    /// </summary>
    protected override void OnEnable() => UpdatePosition(_currentPosition);
}
