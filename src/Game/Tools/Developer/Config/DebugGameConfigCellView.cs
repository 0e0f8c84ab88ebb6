/*
 * Wraps the widgets of a setting's cell so that a presenter needs no access to them. Data comes in
 * through the setters, and clicks go out as plain events. The view decides nothing: even a pressed
 * graphic level button changes its text only when the presenter answers.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>The widgets of one debug setting.</summary>
public sealed class DebugGameConfigCellView : Component
{
    [FromScene] private RichText _descriptionText;
    [FromScene] private RichText _valueText;
    [FromScene] private Button _downButton;
    [FromScene] private Button _upButton;
    [FromScene] private Toggle _priorityToggle;
    [FromScene] private Button _graphicLevelButton;
    [FromScene] private RichText _graphicLevelText;

    /// <summary>
    /// The presenter subscribes in its Init; with no subscriber a press does nothing.
    /// </summary>
    public event Action? Event_OnDownButtonClicked;
    public event Action? Event_OnUpButtonClicked;
    public event Action<bool>? Event_OnPriorityConfigToggleClicked;
    public event Action? Event_OnGraphicLevelButtonClicked;

    public void SetDescriptionText(string text) => _descriptionText.Text = text;

    public void SetValueText(string text) => _valueText.Text = text;

    public void SetPriorityConfigToggle(bool isOn) => _priorityToggle.IsOn = isOn;

    /// <summary>
    /// Hides the whole widget, for cells whose owner has no priority callback.
    /// </summary>
    public void ShowPriorityToggle(bool isShown) => _priorityToggle.Object.SetActive(isShown);

    public void ShowGraphicLevelButton(bool isShown) => _graphicLevelButton.Object.SetActive(isShown);

    public void SetGraphicLevelText(string text) => _graphicLevelText.Text = text;

    protected override void OnWake()
    {
        // Each lambda reads the event when the click happens, so presenters that subscribe after
        // OnWake are still heard.
        _downButton.Clicked.Add(() => Event_OnDownButtonClicked?.Invoke());
        _upButton.Clicked.Add(() => Event_OnUpButtonClicked?.Invoke());
        _graphicLevelButton.Clicked.Add(() => Event_OnGraphicLevelButtonClicked?.Invoke());
        _priorityToggle.Changed.Add(isOn => Event_OnPriorityConfigToggleClicked?.Invoke(isOn));
    }
}
