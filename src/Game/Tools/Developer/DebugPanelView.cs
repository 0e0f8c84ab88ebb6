using Tempolane.Engine;

namespace Vay;

/// <summary>A developer's panel that starts hidden, with a button that shows it and one that hides it.</summary>
public abstract class DebugPanelView : Component
{
    [FromScene] private SceneObject _screen;
    [FromScene] private Button _showButton;
    [FromScene] private Button _closeButton;

    protected virtual void OnShowButtonClicked() => _screen.SetActive(true);

    protected virtual void OnCloseButtonClicked() => _screen.SetActive(false);

    protected override void OnWake() => _screen.SetActive(false);

    protected override void OnFirstFrame()
    {
        _showButton.Clicked.Add(OnShowButtonClicked);
        _closeButton.Clicked.Add(OnCloseButtonClicked);
    }
}
