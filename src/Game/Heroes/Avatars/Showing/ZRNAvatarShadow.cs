using Tempolane.Engine;

namespace Vay;

/// <summary>Darkens the ground on which an avatar stands: its image becomes a shadow of itself.</summary>
public sealed class ZRNAvatarShadow : Component
{
    [FromScene(Optional = true)] private Color _color = new(0.05f, 0.03f, 0.16f, 0.45f);

    protected override void OnFirstFrame()
    {
        if (Get<UIImage>() is { } image)
        {
            image.Color = _color;
        }
    }
}
