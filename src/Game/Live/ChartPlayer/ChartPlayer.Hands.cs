using IInputInfo = Vay.Ingame.IngameInputManager.IInputInfo;

namespace Vay.Ingame;

/// <summary>Gives the notes what the hands do.</summary>
public sealed partial class ChartPlayer
{
    /// <summary>Seconds without a press after which an input may also reach the notes behind the first one.</summary>
    private const float Rest = 1;

    private readonly IngameInputManager.InputInfo _recordedInfo = new();

    /// <summary>Music second of the last press.</summary>
    private float lastTapSecond;

    private bool IsPlayedByHand => IsPlayingState && CurrentPlayMode is PlayMode.Casual or PlayMode.UpDown;

    private void InputEvent(IInputInfo inputInfo) => OnHands(inputInfo, isRecorded: false);

    private void ReplayInputEvent(ReplayDataManager.InputInfo replayInputInfo, float replaySecond)
    {
        if (IsPlayingState)
        {
            _recordedInfo.Reset();
            replayInputInfo.Export(_recordedInfo);
            JudgeWithHands(replaySecond, _recordedInfo);
        }
    }

    /// <summary>Lets this chart be played by the hands of a recorded live, whose notes are judged anew.</summary>
    internal void PlayWith(IngameReplayManager record)
    {
        RecordToJudge = record;
        record.InputEvent += ReplayInputEvent;
    }

    private void OnHands(IInputInfo inputInfo, bool isRecorded)
    {
        _uiController?.OnGestureEffect(inputInfo);
        var (left, right) = (inputInfo.LeftStatus, inputInfo.RightStatus);
        if (IsPlayedByHand)
        {
            var hitsAnyNote = GiveToNotes(inputInfo);
            if (!hitsAnyNote)
            {
                GiveToAdLibs(inputInfo, goesOnUntilHit: !PlaysRecord);
            }

            if (!PlaysRecord)
            {
                _replayManager?.RecordInput(inputInfo, _judgedSecond);
            }
        }
        else if (isRecorded)
        {
            return;
        }

        if (left.OnPressed || right.OnPressed)
        {
            lastTapSecond = _judgedSecond;
            NoteMarker?.Flash();
        }

        if (!left.Pressing && !right.Pressing)
        {
            ShouldFlickPressedGestured = true;
        }
    }

    /// <summary>The earliest note takes it. On the two very hard charts, after a rest, near ones behind it do so as well.</summary>
    /// <returns>Whether any note in play has its grade.</returns>
    private bool GiveToNotes(IInputInfo inputInfo)
    {
        var second = _judgedSecond;
        var reachesFurther = VolatileContext.Instance.SelectedDifficulty is Difficulty.VeryHard or Difficulty.VeryHardPlus && second >= lastTapSecond + Rest;
        var (isGiven, isGraded) = (false, false);
        for (var i = 0; i < _currentNoteList.Count; i++)
        {
            var controller = _currentNoteList[i];
            if (controller.CurrentState == NoteControllerBase.State.Active
                && (!isGiven || (reachesFurther && Math.Abs(second - controller.MyNoteData.second) <= CurrentNoteBorder.ExtensionSecond)))
            {
                isGiven = true;
                controller.OnGesture(second, inputInfo);
            }

            isGraded |= controller.CurrentGrade != NoteControllerBase.Grade.None;
        }

        return isGraded;
    }

    private void GiveToAdLibs(IInputInfo inputInfo, bool goesOnUntilHit)
    {
        for (var i = 0; i < _currentSecretNoteList.Count; i++)
        {
            var controller = _currentSecretNoteList[i];
            if (controller.CurrentState == NoteControllerBase.State.Active)
            {
                controller.OnGesture(_judgedSecond, inputInfo);
                if (!goesOnUntilHit || controller.CurrentGrade == NoteControllerBase.Grade.Perfect)
                {
                    return;
                }
            }
        }
    }
}
