using Tempolane.Engine;

namespace Vay;

/// <summary>A short form of a post, with a button for its details. No list uses it yet.</summary>
public sealed class TimelineItem : Component
{
    [FromScene] private Image _icon;
    [FromScene] private RichText _name;
    [FromScene] private RichText _text;
    [FromScene] private RectTransform _replyRoot;
    [FromScene] private UIButton _detailButton;

    public void Init(Action? onDetail) => _detailButton.WhenClicked(() => onDetail?.Invoke());
}
