using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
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
    public const string CharaTrackNamePrefix = "Chara";
    public const string CharaLookAtTrackNamePrefix = "CharaLookAt";
    public const string CharaRandomBlinkTrackNamePrefix = "CharaRandomBlink";
    public const string DofTrackName = "DofTrack";

    /// <summary>How far a hero without a dance stands behind the one before.</summary>
    private const float IdleStep = -0.25f;

    private readonly List<CharaLightPositionTrack> _cacheCLPTrack = [];

    [GeneratedRegex("^" + CharaRandomBlinkTrackNamePrefix + "([0-9]+)$")]
    private static partial Regex CharaRandomBlinkTrackNamePrefixMatch { get; }

    private static IEnumerable<TimelineTrack> TracksOf(TimelinePlayer? player) => player?.Asset?.Tracks ?? [];

    private static List<TimelineTrack> TracksOfHero(TimelinePlayer? player, string prefix, int index)
    {
        var name = prefix + (index + 1).ToString(CultureInfo.InvariantCulture);
        return [.. TracksOf(player).Where(track => track.Name.Contains(name, StringComparison.Ordinal))];
    }

    /// <returns>Whether any track names the hero.</returns>
    private static bool BindHero(TimelinePlayer? player, string prefix, int index, Animator? animator)
    {
        var tracks = TracksOfHero(player, prefix, index);
        tracks.ForEach(track => player!.Bind(track, animator));
        return tracks.Count > 0;
    }

    private static void SetupTimeline(TimelinePlayer? player, TimelineAsset? timeline, List<(int Index, Animator? Animator)> characters)
    {
        if (player == null || timeline == null)
        {
            return;
        }

        player.Asset = timeline;
        foreach (var (index, animator) in characters)
        {
            if (!BindHero(player, CharaTrackNamePrefix, index, animator) && animator != null)
            {
                animator.Transform.LocalPosition = new Vector3(0, 0, index * IdleStep);
                OverrideAnim(animator);
            }
        }
    }

    /// <summary>An animator that no track drives stays in its states, so it only has to show them.</summary>
    private static void OverrideAnim(Animator animator) => animator.Evaluate();

    private void SetupColorDirectorBindings()
    {
        _cacheCLPTrack.AddRange(TracksOf(_lightingDirector).OfType<CharaLightPositionTrack>());
        foreach (var track in TracksOf(_lightingDirector))
        {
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
        if (timeline == null || _cameraDirector == null || _cameraTarget == null)
        {
            return;
        }

        _cameraDirector.Asset = timeline;
        foreach (var track in timeline.Tracks)
        {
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

        _charaAnims.ForEach(hero => BindHero(_cameraDirector, CharaLookAtTrackNamePrefix, hero.Index, hero.Animator));
    }

    private void SetupRandomBlinkTracks()
    {
        foreach (var track in TracksOf(_motionDirector).OfType<RandomBlinkSettingsTrack>())
        {
            if (int.TryParse(CharaRandomBlinkTrackNamePrefixMatch.Match(track.Name).Groups[1].Value, CultureInfo.InvariantCulture, out var number))
            {
                CharacterList.FindAll(character => character.charaIndex + 1 == number).ForEach(character => character.controller?.RandomBlinkController.SetupTrack(track));
            }
        }
    }

    /// <summary>The dances find the bones of both models of a hero before the song, not at the change in its fever.</summary>
    private void PrepareCostumeChanges()
    {
        foreach (var character in CharacterList.Where(character => character.controller != null).GroupBy(character => character.charaIndex).Where(models => models.Count() > 1).SelectMany(models => models))
        {
            foreach (var (player, prefix) in new[] { (_motionDirector, CharaTrackNamePrefix), (_cameraDirector, CharaLookAtTrackNamePrefix) })
            {
                foreach (var track in TracksOfHero(player, prefix, character.charaIndex).OfType<AnimationTrack>())
                {
                    player!.Prepare(track, character.controller!.Animator.Object);
                }
            }
        }
    }

    /// <summary>Switches a model on and gives it the tracks of its stage position.</summary>
    private void BindShownCharacter(CharacterSortData character)
    {
        character.modelObj!.SetActive(true);
        BindHero(_motionDirector, CharaTrackNamePrefix, character.charaIndex, character.controller?.Animator);
        BindHero(_cameraDirector, CharaLookAtTrackNamePrefix, character.charaIndex, character.controller?.Animator);
        foreach (var track in _cacheCLPTrack.Where(track => track.CharacterIndex == character.charaIndex))
        {
            _lightingDirector?.Bind(track, character.controller);
        }
    }
}
