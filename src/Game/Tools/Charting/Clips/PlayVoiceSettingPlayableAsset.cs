/*
 * Places a voice line on the timeline and previews it. UpdateClip keeps second and beat in step
 * with the clip's start, and UpdateAsset, called with the running time, picks a cue when that time
 * passes the cached second. UpdateClip has to run first after data is bound, because binding
 * leaves the cache one second early.
 */
using Tempolane.Engine;
using Vay.BeatSync;
using Vay.Ingame;

namespace Vay.ChartBuilder;

/// <summary>The clip of a line that heroes say. The preview plays it once for each forward pass.</summary>
public class PlayVoiceSettingPlayableAsset : BuilderPlayableAsset<BuilderPlayVoiceData>, ISnapableBeat
{
    private BuilderPlayVoiceData _playVoiceData = new();
    private double _cachedSecond;
    private double _cachedBeat;
    private float _prevTime;

    public override BuilderPlayVoiceData BuilderAssetData => _playVoiceData;

    public override TimelineBehaviour CreatePlayable(TimelinePlayer player) => new PlayVoiceSettingPlayableBehaviour();

    public override void InitCachedParams(float offset) => (_cachedSecond, _cachedBeat) = (_playVoiceData.second + offset, _playVoiceData.beat + offset);

    public override void SetBuilderAssetData(BuilderPlayVoiceData data)
    {
        _playVoiceData = data;
        LetDataWin();
    }

    public void UpdateClip(TimelineClip clip)
    {
        CheckCalledOnCreated(clip);
        // Only the start is followed; the clip's length has no counterpart in the data.
        BuilderPlayableAssetUtils.UpdateClipParams(clip, ref _cachedSecond, ref _cachedBeat, ref _playVoiceData.second, ref _playVoiceData.beat);
        clip.DisplayName = _playVoiceData.playVoiceCondition.ToString();
    }

    /// <returns>The cue that was chosen in this step; empty when there is none.</returns>
    public string UpdateAsset(float currentTime, PreviewPlayState playState, BackgroundPlayer? backgroundPlayer)
    {
        var (voice, cue) = (_playVoiceData, "");
        // Open on the left and closed on the right, so a line at second 5 fires on the step from
        // 4.9 to 5.0 and not on the one from 5.0 to 5.1.
        if (_prevTime < _cachedSecond && _cachedSecond <= currentTime)
        {
            // The choice below depends on the order of the thresholds, which the author may have
            // edited since the last pass.
            voice.SortThresholds();
            if (playState == PreviewPlayState.Playing)
            {
                // The author's debug values take the place of those a real play would supply.
                cue = ChartPlayer.CheckPlayChartVoice(voice, (int)voice.debugValue, voice.debugValue, voice.debugForceCueIdListIndex ? 1 : 0, voice.debugCueIdListIndex);
            }
        }

        if (cue.Length > 0)
        {
            backgroundPlayer?.PlayCharaVoiceWithLipSync(cue, voice.charaIndexes, voice.mute);
        }

        // Stored on steps back as well, which is what lets the line fire again on the next forward
        // pass.
        _prevTime = currentTime;
        return cue;
    }

    public void SnapBeat(int snapBeatInterval, int allowableBeat) => BuilderPlayableAssetUtils.SnapBeat(ref _playVoiceData.beat, snapBeatInterval, allowableBeat);
}
