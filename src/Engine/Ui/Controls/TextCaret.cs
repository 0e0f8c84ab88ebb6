/*
 * Draws the marked range and the caret of its Field, measured by the field's label. TextField sets
 * Field right after creating the caret, and calls Restart whenever its text or caret is shown
 * anew, so the caret stays visible while the player types.
 */
using SkiaSharp;

namespace Tempolane.Engine;

/// <summary>The blinking caret of a text field, with the selection and the line below what an input method composes.</summary>
internal sealed class TextCaret : Graphic
{
    private const double BlinkSeconds = 0.53;
    private double _since;
    private bool _isShown = true;

    public TextField Field { get; set; } = null!;

    public void Restart()
    {
        _since = GameTime.RealNow;
        _isShown = true;
        Redraw();
    }

    protected override void OnWake() => TakesTouches = false;

    protected internal override void OnUpdate()
    {
        // Even spans are shown, odd ones hidden: 0.4 seconds gives 0, 0.6 gives 1, 1.1 gives 2.
        var shown = (int)((GameTime.RealNow - _since) / BlinkSeconds) % 2 == 0;
        if (shown != _isShown)
        {
            _isShown = shown;
            Redraw();
        }
    }

    protected internal override void Draw(Painter painter)
    {
        var text = Field.Label;
        var size = text.ShownSize;
        var (start, end) = Field.Marked;
        var paint = painter.Paint;
        for (var i = text.CharacterAt(start); i < text.CharacterAt(end); i++)
        {
            var from = text.PlaceOf(i);
            var to = text.PlaceOf(i + 1);
            // At a line's end the next place is on another line, and a box between the two would
            // be wrong.
            if (to.Y == from.Y)
            {
                paint.ColorF = painter.Shade(text.Color with { A = Field.IsComposing ? 0.9f : 0.3f });
                // Places grow upwards and the canvas downwards, hence the minus before each Y.
                painter.Target.DrawRect(Field.IsComposing
                    ? new SKRect(from.X, -from.Y + size * 0.16f, to.X, -from.Y + size * 0.22f)
                    : new SKRect(from.X, -from.Y - size * 0.95f, to.X, -from.Y + size * 0.25f), paint);
            }
        }

        if (_isShown)
        {
            var place = text.PlaceOf(text.CharacterAt(Field.CaretPlace));
            paint.ColorF = painter.Shade(text.Color);
            painter.Target.DrawRect(new SKRect(place.X - size * 0.03f, -place.Y - size * 0.9f, place.X + size * 0.04f, -place.Y + size * 0.22f), paint);
        }
    }
}
