/*
 * Flips the active state of the overlay's object on a click and reads it back for the label, which
 * thus names what the next click will do. Without a living drawer, neither the click nor the label
 * changes anything.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>The button that shows and hides the touch overlay.</summary>
public sealed class ToggleDebugTapEffect : Component
{
    [FromScene] private Button _toggleButton;
    [FromScene] private RichText _label;

    protected override void OnFirstFrame()
    {
        _toggleButton.Clicked.Add(OnButtonClicked);
        UpdateLabel();
    }

    private void OnButtonClicked()
    {
        if (DebugEffectDrawer.Instance is { } drawer)
        {
            drawer.Object.SetActive(!drawer.Object.ActiveSelf);
            UpdateLabel();
        }
    }

    private void UpdateLabel()
    {
        if (DebugEffectDrawer.Instance is { } drawer)
        {
            _label.Text = (drawer.Object.ActiveSelf ? "Hide" : "Show") + " DebugTapEffect";
        }
    }
}
