namespace Tempolane.Engine;

/// <summary>
/// On the content of a scroll view: keeps the panel around the view as high as the content needs, and never higher than the panel's file says.
/// The panel is the nearest rectangle above that has a height of its own.
/// </summary>
public sealed class PanelFitter : Component
{
    private RectTransform _view = null!;
    private RectTransform _panel = null!;
    private float _highest;

    protected override void OnWake()
    {
        _view = _panel = (RectTransform)Rect.Parent!;
        while (_panel.AnchorMin.Y != _panel.AnchorMax.Y && _panel.Parent is RectTransform above)
        {
            _panel = above;
        }

        _highest = _panel.Height;
    }

    protected override void OnEnable() => Fit();

    protected internal override void OnRectChanged() => Fit();

    private void Fit() => _panel.Height = MathF.Min(_highest, _panel.Height - _view.Height + Rect.Height);
}
