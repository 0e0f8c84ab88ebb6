using Tempolane.Engine;

namespace Vay;

/// <summary>Hides an object when this one is clicked, such as a bubble whose present answer is confirmed.</summary>
public sealed class HideOnClick : Component, IPointerClick
{
    [FromScene] private SceneObject _hidden;

    public void OnPointerClick(PointerEvent pointer) => _hidden.SetActive(false);
}
