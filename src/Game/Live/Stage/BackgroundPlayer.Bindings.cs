using Tempolane.Engine;
using Vay.Timeline;

namespace Vay.BeatSync;

// Gives the tracks of the stage's timelines the objects that they drive.
public sealed partial class BackgroundPlayer
{
    private const string CameraTargetTrackName = "CameraTarget";
    private const string MainCameraTrackName = "MainCamera";
    private const string ScreenCharaCameraTrackName = "ScreenCharaCamera";

    private static void SetupTimeline(TimelinePlayer? player, TimelineAsset? timeline)
    {
        if (player != null && timeline != null)
        {
            player.Asset = timeline;
        }
    }

    private void SetupColorDirectorBindings()
    {
        foreach (var track in TracksOf(_lightingDirector).OfType<DlightColorIndexTrack>())
        {
            _lightingDirector!.Bind(track, _colorIndexController);
        }
    }

    private void SetupResultDirectorBindings()
    {
        foreach (var track in TracksOf(_resultDirector).OfType<DlightColorIndexTrack>())
        {
            _resultDirector!.Bind(track, _colorIndexController);
        }
    }

    /// <summary>The first track moves the camera's stand, the others the camera itself.</summary>
    private void SetupMatchingDirectorBindings()
    {
        foreach (var (place, track) in TracksOf(_matchingDirector).OfType<AnimationTrack>().Index())
        {
            _matchingDirector!.Bind(track, place == 0 ? _mainCamera.Transform.Parent?.Object : _mainCamera.Object);
        }
    }

    private void SetupCameraTimeline(TimelineAsset? timeline)
    {
        if (timeline == null || _cameraDirector == null)
        {
            return;
        }

        _cameraDirector.Asset = timeline;
        foreach (var track in timeline.Tracks.OfType<AnimationTrack>())
        {
            var target = track.Name switch
            {
                CameraTargetTrackName => _cameraTarget?.Object,
                MainCameraTrackName => _mainCamera.Object,
                ScreenCharaCameraTrackName => _screenCharaCamera?.Object,
                _ => null,
            };
            if (target != null)
            {
                _cameraDirector.Bind(track, target);
            }
        }
    }

    private static IEnumerable<TimelineTrack> TracksOf(TimelinePlayer? player) => player?.Asset?.Tracks ?? [];
}
