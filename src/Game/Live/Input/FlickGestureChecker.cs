/*
 * Compares what the two hands do with the hands a note asks for. Execute reports flicks through a
 * callback, while the two Get methods only answer for the present moment. Only flicks for both
 * hands leave state behind, which lasts from call to call until the pair is complete or Reset is
 * called.
 */
using IInputInfo = Vay.Ingame.IngameInputManager.IInputInfo;
using IInputStatus = Vay.Ingame.IngameInputManager.IInputStatus;

namespace Vay.Ingame;

/// <summary>Finds the flicks that a note asks for. Both hands may flick one after the other.</summary>
public sealed class FlickGestureChecker
{
    private bool _leftFlicked;
    private bool _rightFlicked;

    public void Execute(bool useBeganDescriptor, float second, InputType noteDataInputType, IInputInfo inputInfo, OnGestured? onFlicked)
    {
        var (left, right) = (IsFlicked(inputInfo.LeftStatus), IsFlicked(inputInfo.RightStatus));
        switch (noteDataInputType)
        {
            case InputType.Either when left || right:
            case InputType.Left when left:
            case InputType.Right when right:
                onFlicked?.Invoke(second, second);
                break;
            case InputType.Both:
                // A flick is remembered without a time limit: left at second 10.0 and right at
                // 10.2 call the handler once, with 10.2 for both values.
                _leftFlicked |= left;
                _rightFlicked |= right;
                if (_leftFlicked && _rightFlicked)
                {
                    // Cleared before the handler runs, so that a call it makes back into this
                    // object starts a new pair.
                    Reset();
                    onFlicked?.Invoke(second, second);
                }

                break;
        }

        bool IsFlicked(IInputStatus hand) => useBeganDescriptor ? hand.OnFlicked_Began : hand.OnFlicked_NonBegan;
    }

    /// <summary>
    /// Nothing is remembered here: for Both, the two presses must show in the same inputInfo.
    /// </summary>
    public bool GetPressedGesture(InputType noteDataInputType, IInputInfo inputInfo) =>
        Matches(noteDataInputType, inputInfo.LeftStatus.OnPressed, inputInfo.RightStatus.OnPressed);

    public bool GetPressingGesture(InputType noteDataInputType, IInputInfo inputInfo) =>
        Matches(noteDataInputType, inputInfo.LeftStatus.Pressing, inputInfo.RightStatus.Pressing);

    public void Reset() => _leftFlicked = _rightFlicked = false;

    private static bool Matches(InputType type, bool left, bool right) => type switch
    {
        InputType.Either => left || right,
        InputType.Left => left,
        InputType.Right => right,
        InputType.Both => left && right,
        _ => false,
    };
}
