/*
 * Reports the presses a note asks for through a callback. One-handed notes are answered at once
 * from the present input. For both hands, the first press is kept with its second, and later calls
 * wait for the other hand within a permitted time. Reset drops a press that is still waiting.
 */
using IInputInfo = Vay.Ingame.IngameInputManager.IInputInfo;

namespace Vay.Ingame;

/// <summary>Hears a gesture: the music second that counts for it, and the present one.</summary>
public delegate void OnGestured(float inputSecond, float musicSecond);

/// <summary>Finds the presses that a note asks for. Both hands may press a moment apart.</summary>
public sealed class TapGestureChecker
{
    private bool _leftTappedForBoth;
    private bool _rightTappedForBoth;
    private float _inputSecondForBoth;
    private InputStateForBoth _inputStateForBoth;

    public enum InputStateForBoth
    {
        Neither,
        OneSide,
    }

    public void Execute(float second, InputType noteDataInputType, IInputInfo inputInfo, OnGestured? onTapped)
    {
        var (left, right) = (inputInfo.LeftStatus.OnPressed, inputInfo.RightStatus.OnPressed);
        switch (noteDataInputType)
        {
            case InputType.Either when left || right:
            case InputType.Left when left:
            case InputType.Right when right:
                onTapped?.Invoke(second, second);
                break;
            case InputType.Both:
                UpdateBothInputState(second, left, right, onTapped);
                break;
        }
    }

    public void Reset()
    {
        _leftTappedForBoth = _rightTappedForBoth = false;
        _inputSecondForBoth = 0;
        _inputStateForBoth = InputStateForBoth.Neither;
    }

    private void UpdateBothInputState(float second, bool left, bool right, OnGestured? onTapped)
    {
        if (_inputStateForBoth == InputStateForBoth.Neither)
        {
            // Two presses in one call need no waiting, so the state stays Neither.
            if (left && right)
            {
                onTapped?.Invoke(second, second);
            }
            else if (left || right)
            {
                (_leftTappedForBoth, _rightTappedForBoth) = (left, right);
                _inputSecondForBoth = second;
                _inputStateForBoth = InputStateForBoth.OneSide;
            }

            return;
        }

        // Runs on every call while one hand waits, even without a new press. The limit itself
        // still counts; without settings the window is 0, so only a call with the same second can
        // complete the pair.
        if (_inputSecondForBoth + (IngameSettingsAsset.UseAsset?.PermissibleSecondForBothInput ?? 0) < second)
        {
            Reset();
            return;
        }

        // A second press of the same hand changes nothing, and the first second is kept.
        _leftTappedForBoth |= left;
        _rightTappedForBoth |= right;
        if (_leftTappedForBoth && _rightTappedForBoth)
        {
            // Copied because Reset sets the field to 0. With a window of 0.1, presses at 10.0 and
            // 10.08 give the handler 10.0 as input and 10.08 as the present second.
            var first = _inputSecondForBoth;
            Reset();
            onTapped?.Invoke(first, second);
        }
    }
}
