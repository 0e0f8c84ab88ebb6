/*
 * Judges a tap note: while it has no grade, each gesture goes to the tap checker, which is given
 * OnTapped to call, and there the base class's CheckGrade turns the input's time into a grade.
 */
using IInputInfo = Vay.Ingame.IngameInputManager.IInputInfo;

namespace Vay.Ingame;

/// <summary>A note that is hit by a press.</summary>
public sealed class TapNoteController : PointNoteControllerBase
{
    private readonly TapGestureChecker _tapGestureChecker = new();
    private readonly OnGestured _onTappedFunc;

    public TapNoteController() => _onTappedFunc = OnTapped;

    public override NoteSEType NoteSEType => NoteSEType.Tap;

    public override void Setup(NoteAssetBase? asset, NoteData noteData, ChartPlayer owner)
    {
        base.Setup(asset, noteData, owner);
        _tapGestureChecker.Reset();
    }

    public override void OnGesture(float musicSecond, IInputInfo inputInfo)
    {
        if (_currentGrade == Grade.None)
        {
            _tapGestureChecker.Execute(musicSecond, MyNoteData.InputType, inputInfo, _onTappedFunc);
        }
    }

    private void OnTapped(float inputSecond, float musicSecond)
    {
        // If the check fails, the grade stays None and OnGesture goes on handing gestures over.
        if (CheckGrade(inputSecond, MyNoteData.second, out var grade))
        {
            _currentGrade = grade;
        }
    }
}
