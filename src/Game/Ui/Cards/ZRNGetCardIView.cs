/*
 * Switches between two scene objects so that exactly one shows; Setup starts dark, and
 * ChangeCardOn lights it until the next Setup.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>One light in a card's row of copies.</summary>
public sealed partial class ZRNGetCardIView : Component
{
    [FromScene] private SceneObject _onObject;
    [FromScene] private SceneObject _offObject;

    public void Setup() => Show(isOn: false);

    public void ChangeCardOn() => Show(isOn: true);

    private void Show(bool isOn)
    {
        _onObject.SetActive(isOn);
        _offObject.SetActive(!isOn);
    }
}
