using IInputInfo = Vay.Ingame.IngameInputManager.IInputInfo;

namespace Vay.Ingame;

/// <summary>Finds the release of a press: of all hands, or of one of the two that a note asks for.</summary>
public sealed class ReleaseGestureChecker
{
    public void Execute(float second, InputType noteDataInputType, IInputInfo inputInfo, Action<float>? onReleased)
    {
        var (left, right) = (inputInfo.LeftStatus.Pressing, inputInfo.RightStatus.Pressing);
        if (noteDataInputType switch
        {
            InputType.Either or InputType.Left or InputType.Right => !left && !right,
            InputType.Both => !left || !right,
            _ => false,
        })
        {
            onReleased?.Invoke(second);
        }
    }
}
