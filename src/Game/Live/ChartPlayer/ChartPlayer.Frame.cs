using Tempolane.Engine;
using Vay.BeatSync;

namespace Vay.Ingame;

/// <summary>What a frame of the live does for the chart.</summary>
public sealed partial class ChartPlayer
{
    private static MusicTimeInfo? Clock => BeatSyncManager.Instance.Alive()?.CurrentMusicTime;

    /// <summary>Judges all that has happened up to this frame, then shows it.</summary>
    public void UpdateChartPlayer()
    {
        if (Clock is not { } clock)
        {
            return;
        }

        var second = clock.Second;
        JudgeFrame(clock);
        if (IsPlayingState)
        {
            _notes.SoundAhead();
        }

        _notes.Show(clock, IsFeverModeNow);
        _lane.UpdateLaneObjects(clock, Lanes, _notes, _fever);

        // The place lights up by the combo. Who only watches hits nothing, and must not sit in the dark.
        NoteMarker?.Combo = Terms.IsWatched ? ScoreManager.Count_Miss : ComboManager.CurrentComboCount;
        _cues.UpdateMusicPart(second);
        _cues.UpdatePlayVoice(second, PlayVoiceDatas, ScoreManager, BgPlayer.Alive());
        _costumes.UpdateChangeCostume(second, Terms, Room, _uiController, ScoreManager.Score);
        _cues.UpdateScreenCharaCamera(second, ScreenCharaCameraSettings, BgPlayer.Alive());
        _costumes.UpdateFever(second, Terms, Room, ScoreManager.Score);
        PlayerMoods.UpdateTension(second, Terms, Room, _uiController, _replayManager, ScoreManager.CurrentTotalJudgeSuccessRateUptoFever);
        ChartCues.UpdateFade(second, FadeSettings, _uiController?.FadeImage);
        Screen?.TimeCheck(second);
        if (Terms.IsReplay)
        {
            _uiController?.UpdateReplayPlayTime(BeatSyncManager.Instance!.GetSequenceProgress());
        }

        if (NoteSEPlayMethod == NoteSEPlayMethod.AutoJust)
        {
            NoteSEController.UpdateVariableVolume(_autoVolume.UpdateVariableNoteSEVolume());
        }

        SkillManager.UpdateDisplay();
    }
}
