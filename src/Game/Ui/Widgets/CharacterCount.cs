using System.Globalization;
using Tempolane.Engine;

namespace Vay;

/// <summary>Says how much of a text field's room is used, in another colour when it is full.</summary>
public sealed class CharacterCount : Component
{
    [FromScene] private TextField _field;
    [FromScene] private RichText _text;
    [FromScene] private Color _fullColor;
    private Color _usualColor;
    private (int Used, int Room) _shown = (-1, 0);

    protected override void OnWake() => _usualColor = _text.Color;

    // The text also changes silently.
    protected override void OnLateUpdate()
    {
        var now = (_field.Text.Length, _field.MaxLength);
        if (now != _shown)
        {
            _shown = now;
            _text.Text = string.Create(CultureInfo.InvariantCulture, $"{now.Length}/{now.MaxLength}");
            _text.Color = now.Length >= now.MaxLength ? _fullColor : _usualColor;
        }
    }
}
