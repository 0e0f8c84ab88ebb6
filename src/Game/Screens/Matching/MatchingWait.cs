using Tempolane.Engine;

namespace Vay;

/// <summary>Tells whom a starting live waits for, and offers to stop waiting. It shows itself only meanwhile.</summary>
public sealed class MatchingWait : Component, PlatformEvent.IBackKeyHandler
{
    [FromScene] private SceneObject _panel;

    public void OnPressBackKey() => GameInstance.Instance!.StopMatching();

    protected override void OnUpdate()
    {
        var isWaiting = GameInstance.Instance.Alive()?.CanStopMatching == true;
        if (isWaiting != _panel.ActiveSelf)
        {
            Show(isWaiting);
        }
    }

    protected override void OnDisable() => Show(false);

    private void Show(bool isShown)
    {
        _panel.SetActive(isShown);
        if (isShown)
        {
            PlatformEvent.PushBackKeyHandler(this);
        }
        else
        {
            PlatformEvent.RemoveBackKeyHandler(this);
        }
    }
}
