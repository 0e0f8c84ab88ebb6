/*
 * Holds the favourite state together with the sprite that shows it. A press flips both and then
 * tells the listener, while the Apply methods set them without a sound or a report.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>The heart of a favourite song. It flips at most once a second, since every flip is saved or sent.</summary>
public sealed partial class ZRNSongSelectFavoriteImage : Component
{
    private const int favoriteSendStopTime = 1;

    [FromScene] private Image _image;
    [FromScene] private Sprite _activeImage;
    [FromScene] private Sprite _disactiveImage;
    [FromScene] private Sprite _lockImage;

    /// <summary>
    /// Negative infinity lets the first press through, however early it comes.
    /// </summary>
    private double favoriteSend = double.NegativeInfinity;

    public Action<bool>? OnStatusChanged { get; set; }

    public bool IsFavoriteActive { get; private set; }

    public void FlipFavoriteActivityStatus()
    {
        // After a flip at 10.0 seconds, a press at 11.0 is still ignored and one at 11.1 is
        // accepted.
        if (GameTime.RealNow - favoriteSend <= favoriteSendStopTime)
        {
            return;
        }

        favoriteSend = GameTime.RealNow;
        SoundManager.Instance.Alive()?.PlayByCueId("SE_System_Tap");
        ApplyFavoriteActivityStatus(!IsFavoriteActive);
        OnStatusChanged?.Invoke(IsFavoriteActive);
    }

    public void ApplyFavoriteActivityStatus(bool isActive) => (IsFavoriteActive, _image.Sprite) = (isActive, isActive ? _activeImage : _disactiveImage);

    public void SetupFavoriteActivityStatus(bool isActive) => ApplyFavoriteActivityStatus(isActive);

    /// <summary>
    /// Keeps the real favourite state, although the lock sprite looks the same for both.
    /// </summary>
    public void ApplyFavoriteLock(bool isActive) => (IsFavoriteActive, _image.Sprite) = (isActive, _lockImage);
}
