using Tempolane.Engine;

namespace Vay;

/// <summary>Shows the neutral graphic on its object while another image has no picture.</summary>
public sealed partial class PicturePlaceholder : Component
{
    // Longer than an ordinary load, so that the placeholder does not flash before every picture.
    private const float PatienceSeconds = 0.25f;

    [FromScene] private Image _picture;
    private Graphic _neutral = null!;
    private float _missingFor;

    protected override void OnWake()
    {
        _neutral = Get<Graphic>()!;
        _neutral.Enabled = false;
    }

    protected override void OnLateUpdate()
    {
        var isMissing = _picture.Object.ActiveSelf && (!_picture.Enabled || _picture.Sprite == null);
        _missingFor = isMissing ? _missingFor + GameTime.Delta : 0;
        _neutral.Enabled = _missingFor > PatienceSeconds;
    }
}
