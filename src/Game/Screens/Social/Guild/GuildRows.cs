/*
 * Rows for the guild screen's lists, set up once by their owner through callbacks. A guild row
 * gets its select and action handlers in a single Init. A member row gets only its select handler
 * there, and the SetupFor methods then reveal the buttons that the list in question needs.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>A guild in a list, with an optional action.</summary>
public sealed class GuildListItem : Component
{
    [FromScene] private Image _icon;
    [FromScene] private RichText _masterName;
    [FromScene] private RichText _activeMenber;
    [FromScene] private UIButton _onSelectButton;
    [FromScene] private UIButton _onActionButton;

    public void Init(Action? onSelect, Action? buttonAction, string buttonLabel)
    {
        // The label, not buttonAction, decides whether the action button is shown.
        _onActionButton.SetActive(buttonLabel != "");
        if (buttonLabel != "")
        {
            _onActionButton.SetButtonTextById(buttonLabel);
        }

        // Null is tested at the click, so a row without a handler takes the click and does
        // nothing.
        _onSelectButton.WhenClicked(() => onSelect?.Invoke());
        _onActionButton.WhenClicked(() => buttonAction?.Invoke());
    }
}

/// <summary>A member or an applicant in a list.</summary>
public sealed class MemberItem : Component
{
    [FromScene] private Image _icon;
    [FromScene] private Image _hero;
    [FromScene] private RichText _rank;
    [FromScene] private RichText _name;
    [FromScene] private RichText _lastLogin;
    [FromScene] private RichText _comment;
    [FromScene] private SceneObject _commentTab;
    [FromScene] private UIButton _onSelectButton;
    [FromScene] private UIButton _kickButton;
    [FromScene] private UIButton _approvalButton;
    [FromScene] private UIButton _rejectButton;
    [FromScene] private UIButton _devolutionButton;

    public void Init(Action? onSelect) => _onSelectButton.WhenClicked(() => onSelect?.Invoke());

    public void SetupForKick(Action action) => Offer(_kickButton, action);

    public void SetupForDevolution(Action action) => Offer(_devolutionButton, action);

    public void SetupForApproval(Action action, Action cancel)
    {
        Offer(_approvalButton, action);
        Offer(_rejectButton, cancel);
    }

    /// <summary>
    /// Shows and wires a button in one step. Nothing here hides one, so buttons that are not
    /// offered keep their state from the scene.
    /// </summary>
    private static void Offer(UIButton button, Action action)
    {
        button.SetActive(true);
        button.WhenClicked(action);
    }
}
