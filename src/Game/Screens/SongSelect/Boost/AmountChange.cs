using Tempolane.Engine;

namespace Vay;

/// <summary>An amount before and after something is paid. The second is coloured when it dropped, or dropped below zero.</summary>
public sealed class AmountChange : Component
{
    [FromScene] private RichText _before;
    [FromScene] private RichText _after;
    [FromScene] private Color _normalTextColor;
    [FromScene] private Color _reduceTextColor;
    [FromScene] private Color _shortageTextColor;

    public void Show(int before, int after, Func<long, string> write)
    {
        (_before.Text, _after.Text) = (write(before), write(after));
        _after.Color = after < 0 ? _shortageTextColor : after < before ? _reduceTextColor : _normalTextColor;
    }
}
