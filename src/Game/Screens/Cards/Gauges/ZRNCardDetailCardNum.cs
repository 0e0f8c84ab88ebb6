/*
 * Shows how many copies of a card are owned beside the number required, and tints the whole row by
 * whether that number is reached.
 */
using System.Globalization;
using Tempolane.Engine;

namespace Vay;

/// <summary>The copies owned against those that the next limit break needs.</summary>
public sealed class ZRNCardDetailCardNum : Component
{
    [FromScene] private RichText _description;
    [FromScene] private RichText _current;
    [FromScene] private RichText _separator;
    [FromScene] private RichText _required;
    [FromScene(Optional = true)] private Graphic? _lineImage;
    [FromScene] private Color _defaultColor;
    [FromScene] private Color _limitBreakEnable;

    public void UpdateViewState(CardModel card)
    {
        var required = card.LimitBreakCardCountSum;
        _current.SetText(card.count);
        _required.Text = required == 0 ? "-" : required.ToString(CultureInfo.InvariantCulture);
        // Any count would satisfy a requirement of zero, so zero is ruled out first: 5 owned with
        // 0 required keeps the default colour, 3 owned with 3 required takes the other.
        var color = required != 0 && card.count >= required ? _limitBreakEnable : _defaultColor;
        _description.Color = _current.Color = _separator.Color = _required.Color = color;
        _lineImage?.Color = color;
    }
}
