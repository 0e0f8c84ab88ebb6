using Tempolane.Engine;

namespace Vay;

/// <summary>Shows how dark the stage is at each step of the setting.</summary>
public sealed class ZRNConfigBlackModeImage : Component
{
    [FromScene] private Image _image;
    [FromScene] private List<Sprite> _sprites;

    public void ChangeImage(int index) => _image.Sprite = _sprites.ElementAtOrDefault(index);
}
