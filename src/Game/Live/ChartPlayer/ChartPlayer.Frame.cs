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
        JudgeFrame(second);
        ShowNotes(clock);
        UpdateLaneObjects(clock);
        UpdateMusicPart(second);
        UpdatePlayVoice(second);
        UpdateChangeCostume(second);
        UpdateScreenCharaCamera(second);
        UpdateFever(second);
        UpdateTension(second);
        UpdateFade(second);
        Screen?.TimeCheck(second);
        UpdateRecordDisplay(second);
        UpdateVariableNoteSEVolume();
        SkillManager.UpdateDisplay();
    }

    private void ShowNotes(MusicTimeInfo clock)
    {
        foreach (var controller in _currentNoteList)
        {
            controller.UpdateAsset(clock, IsFeverModeNow);
        }

        foreach (var controller in _currentSecretNoteList)
        {
            controller.UpdateAsset(clock, IsFeverModeNow);
        }
    }

    private void UpdateRecordDisplay(float second)
    {
        if (_uiController == null || _replayManager == null || !PlaysRecord)
        {
            return;
        }

        if (VolatileContext.Instance.IsReplayMode)
        {
            _uiController.UpdateReplayPlayTime(BeatSyncManager.Instance!.GetSequenceProgress());
        }

        _uiController.UpdateReplayUserAutoState(_replayManager.GetUserAutoState(second));
    }
}
