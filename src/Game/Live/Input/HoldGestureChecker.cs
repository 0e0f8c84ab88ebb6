using IInputInfo = Vay.Ingame.IngameInputManager.IInputInfo;

namespace Vay.Ingame;

/// <summary>Finds press and release of a note that is held. Any hand holds it, and it is released when both are free.</summary>
public sealed class HoldGestureChecker
{
    public void TappedExecute(float second, InputType noteDataInputType, IInputInfo inputInfo, OnGestured? onTapped)
    {
        if (inputInfo.RightStatus.OnPressed || inputInfo.LeftStatus.OnPressed)
        {
            onTapped?.Invoke(second, second);
        }
    }

    public void ReleaseExecute(float second, InputType noteDataInputType, IInputInfo inputInfo, Action<float>? onReleased)
    {
        if (!inputInfo.RightStatus.Pressing && !inputInfo.LeftStatus.Pressing)
        {
            onReleased?.Invoke(second);
        }
    }
}
