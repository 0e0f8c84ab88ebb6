using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using Tempolane.Engine;
using Vay.Timeline;
using CharacterSortData = Vay.BeatSync.BackgroundPlayer.CharacterSortData;
using static Vay.BeatSync.BackgroundPlayer;

namespace Vay.BeatSync;

/// <summary>Gives the tracks that are named after heroes the models that they drive. Names count heroes from 1.</summary>
internal sealed partial class HeroTracks(TimelinePlayer? motion, TimelinePlayer? lighting, TimelinePlayer? camera)
{
    /// <summary>How far a hero without a dance stands behind the one before.</summary>
    private const float IdleStep = -0.25f;

    private readonly List<CharaLightPositionTrack> _cacheCLPTrack = [];

    [GeneratedRegex("^" + CharaRandomBlinkTrackNamePrefix + "([0-9]+)$")]
    private static partial Regex CharaRandomBlinkTrackNamePrefixMatch { get; }

    public static IEnumerable<TimelineTrack> TracksOf(TimelinePlayer? player) => player?.Asset?.Tracks ?? [];

    private static List<TimelineTrack> TracksOfHero(TimelinePlayer? player, string prefix, int index)
    {
        var name = prefix + (index + 1).ToString(CultureInfo.InvariantCulture);
        return [.. TracksOf(player).Where(track => track.Name.Contains(name, StringComparison.Ordinal))];
    }

    /// <returns>Whether any track names the hero.</returns>
    public static bool BindHero(TimelinePlayer? player, string prefix, int index, Animator? animator)
    {
        var tracks = TracksOfHero(player, prefix, index);
        tracks.ForEach(track => player!.Bind(track, animator));
        return tracks.Count > 0;
    }

    public static void SetupTimeline(TimelinePlayer? player, TimelineAsset? timeline, List<(int Index, Animator? Animator)> characters)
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

    public void SetupRandomBlinkTracks(List<CharacterSortData> heroes)
    {
        foreach (var track in TracksOf(motion).OfType<RandomBlinkSettingsTrack>())
        {
            if (int.TryParse(CharaRandomBlinkTrackNamePrefixMatch.Match(track.Name).Groups[1].Value, CultureInfo.InvariantCulture, out var number))
            {
                heroes.FindAll(character => character.charaIndex + 1 == number).ForEach(character => character.controller?.RandomBlinkController.SetupTrack(track));
            }
        }
    }

    /// <summary>The dances find the bones of both models of a hero before the song, not at the change in its fever.</summary>
    public void PrepareCostumeChanges(List<CharacterSortData> heroes)
    {
        foreach (var character in heroes.Where(character => character.controller != null).GroupBy(character => character.charaIndex).Where(models => models.Count() > 1).SelectMany(models => models))
        {
            foreach (var (player, prefix) in new[] { (motion, CharaTrackNamePrefix), (camera, CharaLookAtTrackNamePrefix) })
            {
                foreach (var track in TracksOfHero(player, prefix, character.charaIndex).OfType<AnimationTrack>())
                {
                    player!.Prepare(track, character.controller!.Animator.Object);
                }
            }
        }
    }

    /// <summary>Switches a model on and gives it the tracks of its stage position.</summary>
    public void BindShownCharacter(CharacterSortData character)
    {
        character.modelObj!.SetActive(true);
        BindHero(motion, CharaTrackNamePrefix, character.charaIndex, character.controller?.Animator);
        BindHero(camera, CharaLookAtTrackNamePrefix, character.charaIndex, character.controller?.Animator);
        foreach (var track in _cacheCLPTrack.Where(track => track.CharacterIndex == character.charaIndex))
        {
            lighting?.Bind(track, character.controller);
        }
    }

    /// <summary>The lights that follow a hero, who may change models later.</summary>
    public void FindLightTracks() => _cacheCLPTrack.AddRange(TracksOf(lighting).OfType<CharaLightPositionTrack>());
}
