using Tempolane.Engine;

namespace ZRN;

/// <summary>Shows a page while the tab on its own object is chosen. The first state is the scene's.</summary>
public sealed class ResultTabPage : Component
{
    [FromScene] private SceneObject _pageObject;

    private Toggle _toggle = null!;

    protected override void OnFirstFrame()
    {
        _toggle = Get<Toggle>()!;
        _toggle.Changed.Add(_pageObject.SetActive);
    }
}
