/*
 * Plays the unlock animation on a copy of the jacket while the one in the frame is hidden. Open
 * loads the image, activates the object and starts the clip; OnAnimationEnd releases the input
 * guard, signals the stream and deactivates the object. OnDisable then restores the frame's jacket
 * and ends the stream, also when the run is cut short.
 */
using R3;
using Tempolane.Engine;
using static Vay.SongSelect.Utils;

namespace Vay;

/// <summary>A copy of the jacket that leaps out of its frame when a song or vocal has been opened.</summary>
public sealed partial class ZRNSongSelectUnlockJacket : Component
{
    private const string SongUnlockSeCueId = "SE_SongSelect_Unlock";
    private const string VersionUnlockSeCueId = "SE_SongSelect_UnlockVersion";

    [FromScene] private UIImage _jacketImage;
    [FromScene] private SceneObject _jacketImageOriginal;
    [FromScene] private Animator _animator;

    private Subject<Unit>? _onCompletedSubject;
    private OpenTarget _target;

    public void Open(int songId, OpenTarget target)
    {
        _target = target;
        _jacketImage.LoadImage(SongModel.Get(songId).JacketImageAsset);
        Object.SetActive(true);
        After(0, () =>
        {
            // The object may have been deactivated before this deferred step; the frame's jacket
            // then stays visible.
            _jacketImageOriginal.SetActive(!Object.IsActive);
            _animator.Play("Unlock");
        });
    }

    /// <summary>The end of the current run. Each call replaces the previous stream.</summary>
    public Observable<Unit> OnCompletedSubject()
    {
        _onCompletedSubject?.Dispose();
        return _onCompletedSubject = new Subject<Unit>();
    }

    public void PlaySE() => SoundManager.Instance.Alive()?.PlayByCueId(_target == OpenTarget.Vocal ? VersionUnlockSeCueId : SongUnlockSeCueId);

    public void OnAnimationEnd()
    {
        GlobalCanvasManager.Instance!.InputGuard.Deactivate();
        _onCompletedSubject?.OnNext(Unit.Default);
        Object.SetActive(false);
    }

    protected override void OnDisable()
    {
        _jacketImageOriginal.Alive()?.SetActive(true);
        _jacketImage.CancelAndReleaseImage();
        // The field is emptied before Dispose completes the stream, so a new stream requested
        // during completion is not overwritten.
        var completed = _onCompletedSubject;
        _onCompletedSubject = null;
        completed?.Dispose();
    }
}
