/*
 * Keeps decorations in step with a toggle in two ways. The on and off sides follow a subscription
 * made on the first frame, while the tint of the disabled pictures follows a check of Interactable
 * in each update.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Shows some decorations while the toggle beside it is on, others while it is off, and greys pictures while it is deaf.</summary>
public sealed class UIToggleOnOff : Component
{
    public static readonly string DisableldButtonColorCode = "#A7AEB0";

    [FromScene(Optional = true)] public List<Graphic> ObjectAtOn = [];
    [FromScene(Optional = true)] public List<Graphic> ObjectAtOff = [];
    [FromScene(Optional = true)] public List<AlphaGroup> CanvasGroupOn = [];
    [FromScene(Optional = true)] public List<AlphaGroup> CanvasGroupOff = [];
    [FromScene(Optional = true)] private Image[] _disabledImages = [];
    [FromScene(Optional = true)] private Color _disabledColor = Color.Parse(DisableldButtonColorCode);
    private Color[] _disabledImageDefaultColors = [];
    /// <summary>
    /// Null equals neither true nor false, so the first update applies a tint whatever the toggle's
    /// state.
    /// </summary>
    private bool? _isShownInteractable;

    public Toggle Toggle { get; private set; } = null!;

    public void OnToggleValueChanged(bool isOn)
    {
        // The toggle itself is asked, not the argument, so a direct call shows the real state. On
        // gives alpha 1 to the on lists and 0 to the off lists.
        var on = Toggle.IsOn ? 1f : 0f;
        ObjectAtOn.ForEach(graphic => graphic.Alpha = on);
        ObjectAtOff.ForEach(graphic => graphic.Alpha = 1 - on);
        CanvasGroupOn.ForEach(group => group.Alpha = on);
        CanvasGroupOff.ForEach(group => group.Alpha = 1 - on);
    }

    protected override void OnWake() => Toggle = Get<Toggle>()!;

    protected override void OnFirstFrame()
    {
        Toggle.Values().Subscribe(OnToggleValueChanged).AddTo(this);
        // The colours must be taken before OnUpdate first tints the pictures; later they could be
        // the disabled colour, and an unfilled array would fail on its index.
        _disabledImageDefaultColors = [.. _disabledImages.Select(image => image.Color)];
    }

    protected override void OnUpdate()
    {
        if (_isShownInteractable == Toggle.Interactable)
        {
            return;
        }

        _isShownInteractable = Toggle.Interactable;
        for (var i = 0; i < _disabledImages.Length; i++)
        {
            // A picture that the toggle hides now stays hidden.
            var tint = Toggle.Interactable ? _disabledImageDefaultColors[i] : _disabledColor;
            _disabledImages[i].Color = tint with { A = _disabledImages[i].Alpha };
        }
    }
}
