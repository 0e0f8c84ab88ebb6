/*
 * Judges a note by a flick gesture. OnGesture records the press and feeds the gesture checker,
 * which calls OnFlicked back with the time to be graded against the note's second. A grade, once
 * set, closes the note to further gestures. ShouldFlickPressedGestured lives on the ChartPlayer
 * and so is shared with its other notes; it decides which time is handed to the checker.
 */
using IInputInfo = Vay.Ingame.IngameInputManager.IInputInfo;

namespace Vay.Ingame;

/// <summary>A note that is hit by a flick.</summary>
public sealed class FlickNoteController : PointNoteControllerBase
{
    private readonly FlickGestureChecker _flickGestureChecker = new();
    private readonly OnGestured _onFlickedFunc;
    private bool _isPressed;
    private float _isPressedTime;

    /// <summary>
    /// The delegate is made once, so that OnGesture doesn't allocate one on every call.
    /// </summary>
    public FlickNoteController() => _onFlickedFunc = OnFlicked;

    public override NoteSEType NoteSEType => NoteSEType.Flick;

    public override void Setup(NoteAssetBase? asset, NoteData noteData, ChartPlayer owner)
    {
        base.Setup(asset, noteData, owner);
        // _isPressedTime needs no reset, as it is read only after a press has set both.
        _isPressed = false;
        _flickGestureChecker.Reset();
    }

    public override void OnGesture(float musicSecond, IInputInfo inputInfo)
    {
        if (_currentGrade != Grade.None)
        {
            return;
        }

        // Two hands never come down at the same instant: the first press begins the flick of both.
        var pressing = MyNoteData.InputType == InputType.Both ? InputType.Either : MyNoteData.InputType;
        if (_flickGestureChecker.GetPressedGesture(pressing, inputInfo))
        {
            (_isPressed, _isPressedTime) = (true, musicSecond);
        }

        // While the flag is unset the checker runs even without a press and gets the current
        // second; once set, a press on this note is required.
        if (!MyChartPlayer.ShouldFlickPressedGestured)
        {
            _flickGestureChecker.Execute(_isPressed, musicSecond, MyNoteData.InputType, inputInfo, _onFlickedFunc);
        }
        else if (_isPressed)
        {
            // The flick counts for the moment at which its press came down.
            _flickGestureChecker.Execute(true, _isPressedTime, MyNoteData.InputType, inputInfo, _onFlickedFunc);
        }
    }

    protected override void OnJudgemented()
    {
        ChangeState(State.WaitAnim);
        Asset?.OnJudgemented(_currentGrade == Grade.Miss);
    }

    private void OnFlicked(float inputSecond, float musicSecond)
    {
        if (CheckGrade(inputSecond, MyNoteData.second, out var grade))
        {
            _currentGrade = grade;
            MyChartPlayer.ShouldFlickPressedGestured = true;
        }
    }
}
