using Tempolane.Engine;

namespace Vay;

/// <summary>A group to choose, with a button for its details. No guild panel lists groups yet.</summary>
public sealed class GroupSelectItem : Component
{
    [FromScene] private Image _icon;
    [FromScene] private RichText _name;
    [FromScene] private RichText _activeMenber;
    [FromScene] private UIButton _onSelectButton;
    [FromScene] private UIButton _toDetailButton;

    public void Init(Action? onSelect, Action? toDetail)
    {
        _onSelectButton.WhenClicked(() => onSelect?.Invoke());
        _toDetailButton.WhenClicked(() => toDetail?.Invoke());
    }
}
