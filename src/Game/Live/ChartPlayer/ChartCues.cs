/*
 * Turns the current music second into part changes, hero lines, the screen's character camera and
 * the fade colour. Parts and voices are walked with indexes that only move forward until Rewind,
 * so their lists must be in time order. Camera windows and fades are searched afresh on each call
 * and therefore also follow a jump back in time.
 */
using Tempolane.Engine;
using Vay.BeatSync;

namespace Vay.Ingame;

/// <summary>What the chart wants on the stage and over the screen as the song goes on: parts, calls of heroes, cameras, fades.</summary>
internal sealed class ChartCues
{
    private TempoCodeAsset.PartData[] _partDataList = [];
    /// <summary>
    /// Index of the next part to begin, one past the part that plays.
    /// </summary>
    private int _currentPartIndex;
    private int _playVoiceIndex;
    /// <summary>
    /// Starts as true so that the first update outside the windows counts as a change and switches
    /// the camera off.
    /// </summary>
    private bool _isScreenCharaCameraActive = true;
    private bool _playableHeroVoiceByPlayerConfig = true;

    /// <summary>The part of the song that plays.</summary>
    public TempoCodeAsset.Part CurrentPart { get; private set; }

    /// <summary>Chooses what heroes say, by how well the live goes.</summary>
    public static string CheckPlayChartVoice(PlayVoiceData playVoiceData, int inScore, float inJudgeSuccessRate)
    {
        var cues = playVoiceData.playVoiceCondition switch
        {
            PlayVoiceCondition.Score => FindReached(playVoiceData, inScore),
            PlayVoiceCondition.JudgeSuccessRate => FindReached(playVoiceData, inJudgeSuccessRate),
            _ => playVoiceData.defaultCueIdList,
        };
        // Picks one cue at random. An empty or missing list gives an empty string, which
        // UpdatePlayVoice takes as silence.
        return cues is { Length: > 0 } ? cues[Chance.Shared.Next(cues.Length)] : "";
    }

    /// <summary>
    /// Leaves the index where it is; only Rewind sets it back.
    /// </summary>
    public void Begin(TempoCodeAsset.PartData[] parts) => _partDataList = parts;

    /// <param name="isWanted">The player's setting.</param>
    public void LetHeroesSpeak(bool isWanted) => _playableHeroVoiceByPlayerConfig = isWanted;

    /// <summary>The song begins again.</summary>
    public void Rewind() => _currentPartIndex = _playVoiceIndex = 0;

    public void UpdateMusicPart(float second)
    {
        // Takes at most one part per call, so after a jump over several parts CurrentPart catches
        // up call by call.
        if (_currentPartIndex < _partDataList.Length && _partDataList[_currentPartIndex].second <= second)
        {
            CurrentPart = _partDataList[_currentPartIndex++].part;
        }
    }

    public void UpdatePlayVoice(float second, List<PlayVoiceData>? voices, IngameScoreManager scores, BackgroundPlayer? stage)
    {
        // Works off every line that is due, even several in one call. With no list the comparison
        // with null is false and the loop ends.
        for (; _playVoiceIndex < voices?.Count && voices[_playVoiceIndex].second <= second; _playVoiceIndex++)
        {
            var voice = voices[_playVoiceIndex];
            // Muted lines only move the lips, so they run even when the player has turned voices
            // off. A skipped line still advances the index and is not made up later.
            if (!voice.mute && !_playableHeroVoiceByPlayerConfig)
            {
                continue;
            }

            var cue = CheckPlayChartVoice(voice, scores.Score, scores.CurrentJudgeSuccessRate);
            if (cue.Length > 0)
            {
                stage?.PlayCharaVoiceWithLipSync(cue, voice.charaIndexes, voice.mute);
            }
        }
    }

    public void UpdateScreenCharaCamera(float second, List<ScreenCharaCameraSetting>? windows, BackgroundPlayer? stage)
    {
        var isActive = false;
        for (var i = 0; i < windows?.Count && !isActive; i++)
        {
            isActive = windows[i].startTime <= second && second <= windows[i].endTime;
        }

        if (isActive != _isScreenCharaCameraActive)
        {
            stage?.SetScreenCharaCameraActive(isActive);
            _isScreenCharaCameraActive = isActive;
        }
    }

    /// <summary>Covers the screen with a colour where the chart wants it.</summary>
    public static void UpdateFade(float second, List<FadeSetting>? fades, Graphic? cover)
    {
        if (cover.Alive() is not { } image)
        {
            return;
        }

        for (var i = 0; i < fades?.Count; i++)
        {
            var fade = fades[i];
            if (fade.endTime < second)
            {
                // A finished fade leaves its end colour until a later one replaces it. With fades
                // at 10 to 12 and 20 to 22, second 15 shows the first one's end colour and second
                // 21 is halfway through the second.
                image.Color = fade.endColor;
            }
            else if (fade.startTime <= second)
            {
                var length = fade.endTime - fade.startTime;
                // A fade without length goes straight to its end colour instead of dividing by
                // zero.
                image.Color = Color.Lerp(fade.startColor, fade.endColor, length > 0 ? (second - fade.startTime) / length : 1);
                break;
            }
        }

        // A canvas between two cameras costs time even when nothing on it is seen.
        image.Object.SetActive(image.Color.A > 0);
    }

    /// <summary>
    /// The first threshold reached wins, so the highest must come first: with 90 before 50, a value
    /// of 70 takes the cues of 50. If none is reached, the default cues apply.
    /// </summary>
    private static string[] FindReached(PlayVoiceData voice, float value)
    {
        foreach (var threshold in voice.thresholds)
        {
            if (threshold.value <= value)
            {
                return threshold.cueIdList;
            }
        }

        return voice.defaultCueIdList;
    }
}
