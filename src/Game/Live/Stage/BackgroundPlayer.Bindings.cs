/*
 * Connects the tracks of the lighting, result, matching and camera timelines with the stage
 * objects they move or colour. Each method walks one director's tracks, picks a target by track
 * type, name or position, and binds it. In the lighting and camera timelines a track without a
 * target is left as it is.
 */
using Tempolane.Engine;
using Vay.Timeline;

namespace Vay.BeatSync;

// Gives the tracks of the stage's timelines the objects that they drive. Track names count heroes from 1.
public sealed partial class BackgroundPlayer
{
    public const string CameraTargetTrackName = "CameraTarget";
    public const string MainCameraTrackName = "MainCamera";
    public const string ScreenCharaCameraTargetTrackName = "ScreenCharaCameraTarget";
    public const string ScreenCharaCameraTrackName = "ScreenCharaCamera";
    /// <summary>
    /// The two following prefixes begin with this one too, so a plain prefix test for it would also
    /// match their tracks.
    /// </summary>
    public const string CharaTrackNamePrefix = "Chara";
    public const string CharaLookAtTrackNamePrefix = "CharaLookAt";
    public const string CharaRandomBlinkTrackNamePrefix = "CharaRandomBlink";
    public const string DofTrackName = "DofTrack";

    /// <summary>
    /// Created on first use with the directors of that moment, so these must be set before anything
    /// asks for it.
    /// </summary>
    private HeroTracks Tracks => field ??= new HeroTracks(_motionDirector, _lightingDirector, _cameraDirector);

    private void SetupColorDirectorBindings()
    {
        Tracks.FindLightTracks();
        foreach (var track in HeroTracks.TracksOf(_lightingDirector))
        {
            // Light positions follow the hero's normal model, found by character index; a fever
            // model is not considered here.
            object? target = track switch
            {
                ColorIndexControlTrack or DlightColorIndexTrack => _colorIndexController,
                StageFogControlTrack => _stageFogSet,
                SharedPostProcessingAnimationTrack => PostProcessProfile,
                CharaLightPositionTrack light => CharacterList.Find(character => character.isNormal && character.charaIndex == light.CharacterIndex)?.controller,
                CharaSpotLightColorTrack or CharaSpotLightScaleTrack => _charaSpotLightController,
                ArtSpotControlTrack spot => _artSpotWidgetController?.Widget(spot.Index),
                _ => null,
            };
            if (target != null)
            {
                _lightingDirector!.Bind(track, target);
            }
        }
    }

    private void SetupResultDirectorBindings()
    {
        foreach (var track in HeroTracks.TracksOf(_resultDirector).OfType<DlightColorIndexTrack>())
        {
            _resultDirector!.Bind(track, _colorIndexController);
        }
    }

    /// <summary>The first track moves the camera's stand, the others the camera itself.</summary>
    private void SetupMatchingDirectorBindings()
    {
        // Positions count animation tracks only. With an audio track followed by two animation
        // tracks, the first animation track gets the camera's parent and the second the camera.
        foreach (var (place, track) in HeroTracks.TracksOf(_matchingDirector).OfType<AnimationTrack>().Index())
        {
            _matchingDirector!.Bind(track, place == 0 ? _mainCamera.Transform.Parent?.Object : _mainCamera.Object);
        }
    }

    private void SetupCameraTimeline(TimelineAsset? timeline)
    {
        // Without a timeline, director or camera target nothing is changed, and the look-at tracks
        // below stay unbound as well.
        if (timeline == null || _cameraDirector == null || _cameraTarget == null)
        {
            return;
        }

        _cameraDirector.Asset = timeline;
        foreach (var track in timeline.Tracks)
        {
            // Type and name must both fit; an animation track called DofTrack gets no target.
            object? target = (track, track.Name) switch
            {
                (AnimationTrack, CameraTargetTrackName) => _cameraTarget.Object,
                (AnimationTrack, MainCameraTrackName) => _mainCamera.Object,
                (AnimationTrack, ScreenCharaCameraTargetTrackName) => _screenCharaCameraTarget?.Object,
                (AnimationTrack, ScreenCharaCameraTrackName) => _screenCharaCamera?.Object,
                (SharedPostProcessingAnimationTrack, DofTrackName) => PostProcessProfile,
                _ => null,
            };
            if (target != null)
            {
                _cameraDirector.Bind(track, target);
            }
        }

        _charaAnims.ForEach(hero => HeroTracks.BindHero(_cameraDirector, CharaLookAtTrackNamePrefix, hero.Index, hero.Animator));
    }
}
