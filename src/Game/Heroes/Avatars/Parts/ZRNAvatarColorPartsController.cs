/*
 * Keeps one colour and writes it to the living sprite renderers among its targets, whenever a
 * colour is set and once more on the first frame.
 */
using Tempolane.Engine;

namespace Vay.ZRNAvatar;

/// <summary>A part that takes a colour: hair, eyes, and the skin of the body.</summary>
public partial class ZRNAvatarColorPartsController : ZRNAvatarPartsController
{
    [FromScene(Optional = true)] private Color _color = Color.White;
    [FromScene(Optional = true)] private List<SpriteRenderer> _colorTargets = [];

    public bool IsColorChangeEnable { get; set; } = true;

    public void SetColor(Color color)
    {
        _color = color;
        ApplyColor();
    }

    public void ApplyColor()
    {
        foreach (var target in _colorTargets)
        {
            if (target.IsAlive())
            {
                target.Color = _color;
            }
        }
    }

    /// <summary>
    /// The stored colour is not applied here, so a target added after the first frame keeps its own
    /// until SetColor or ApplyColor runs.
    /// </summary>
    public void AddColorTarget(ZRNAvatarPartElement element)
    {
        if (element.SpriteRenderer is { } renderer)
        {
            _colorTargets.Add(renderer);
        }
    }

    protected override void OnFirstFrame() => ApplyColor();
}
