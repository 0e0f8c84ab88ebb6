/*
 * Shows a base value and, once there is one, a new value with a colour and an arrow. The setters
 * store the numbers and switch the new text on or off, and Apply derives everything else from the
 * two fields. SetBaseValue comes first in a comparison, because it discards the new value.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>A value before and after a change, coloured by the direction.</summary>
public sealed class ZRNDeckEditDeckParameterValues : Component
{
    [FromScene] private RichText _baseValueText;
    [FromScene] private RichText _newValueText;
    [FromScene(Optional = true)] private SceneObject? _upIcon;
    [FromScene(Optional = true)] private SceneObject? _downIcon;
    [FromScene(Optional = true)] private Color _increasing = new(0, 1, 0, 1);
    [FromScene(Optional = true)] private Color _decreasing = new(1, 0, 0, 1);
    [FromScene(Optional = true)] private Color _default = Color.White;
    [FromScene] private string _valueFormatId = "";
    [FromScene(Optional = true)] private float _baseValue;
    [FromScene(Optional = true)] private float _newValue;

    /// <summary>Also forgets the new value, so that no arrow shows without one.</summary>
    public void SetBaseValue(float value)
    {
        // Equal values give the default colour and hide both arrows in Apply.
        _baseValue = _newValue = value;
        _newValueText.Object.SetActive(false);
        Apply();
    }

    public void SetNewValue(float value)
    {
        _newValue = value;
        _newValueText.Object.SetActive(true);
        Apply();
    }

    /// <summary>
    /// Draws the values from the scene, or those set before the first frame.
    /// </summary>
    protected override void OnFirstFrame() => Apply();

    private void Apply()
    {
        // From 100 to 120 is increasing, from 100 to 80 decreasing; equal values take the default
        // colour.
        _newValueText.Color = _newValue > _baseValue ? _increasing : _newValue < _baseValue ? _decreasing : _default;
        _upIcon?.SetActive(_newValue > _baseValue);
        _downIcon?.SetActive(_newValue < _baseValue);
        // One format serves both texts, so they always show the same number of digits or signs
        // around the value.
        var format = MasterManager.GetText(_valueFormatId);
        _baseValueText.Text = TextFormat.Fill(format, _baseValue);
        _newValueText.Text = TextFormat.Fill(format, _newValue);
    }
}
