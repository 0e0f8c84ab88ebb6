/*
 * Paints the text and translates between shown characters, places in the tagged source and points
 * seen from the pivot. Draw lets Arrange bring the layout up to date, then runs up to three passes
 * through DrawPass: shadow, outline, letters. A pass either replays the lines kept in _blobs,
 * built on first need, or goes glyph by glyph through DrawLoose. Arrange drops the blobs whenever
 * it breaks the lines anew, so it has to run before blobs or line positions are used. The layout
 * counts y downwards, places given to callers count upwards, hence the minus signs.
 */
using System.Numerics;
using SkiaSharp;

namespace Tempolane.Engine;

/// <summary>Drawing: whole lines are kept ready; texts that change all the time are drawn glyph by glyph.</summary>
public partial class RichText
{
    /// <summary>
    /// Builder, Glyphs and Places are scratch space shared by all texts: BuildBlobs empties the
    /// lists before each run, so nothing may be kept in them, and two threads must not build at
    /// once.
    /// </summary>
    private static readonly SKTextBlobBuilder Builder = new();
    private static readonly List<ushort> Glyphs = [];
    private static readonly List<SKPoint> Places = [];
    /// <summary>
    /// Colours lie beside the blobs, not in them, so a pass can swap or fade them without building
    /// again.
    /// </summary>
    private readonly List<(SKTextBlob Blob, Color Color, bool HasColor)> _blobs = [];
    private float _outline;
    private Color _outlineColor = new(0.09f, 0.05f, 0.2f);
    private float _shadow;

    /// <summary>Width of a line around the letters, for texts over pictures.</summary>
    [FromScene(Optional = true)]
    public float Outline { get => _outline; set => Change(ref _outline, value); }

    /// <summary>
    /// The shadow takes this colour too, at 60% of its alpha.
    /// </summary>
    [FromScene(Optional = true)]
    public Color OutlineColor { get => _outlineColor; set => Change(ref _outlineColor, value); }

    /// <summary>How far below the text its shadow lies; 0 is none.</summary>
    [FromScene(Optional = true)]
    public float Shadow { get => _shadow; set => Change(ref _shadow, value); }

    protected internal override void Draw(Painter painter)
    {
        Arrange();
        if (_layout.Count == 0)
        {
            return;
        }

        // Kept blobs hold whole runs, so anything that hides, fades or cuts off single characters
        // needs the loose way, as does text that would outdate them at once.
        var loose = _isDynamic || _alphas != null || _visibleCharacters < _layout.Count || NeedsDots();
        if (_shadow > 0)
        {
            painter.Target.Translate(0, _shadow);
            DrawPass(painter, loose, _outlineColor with { A = _outlineColor.A * 0.6f });
            painter.Target.Translate(0, -_shadow);
        }

        // A stroke lies half inside the letter's edge, so it is twice as wide as the outline; the
        // letters, drawn last, cover the inner half. The style must return to Fill, or they would
        // be stroked too.
        if (_outline > 0)
        {
            painter.Paint.Style = SKPaintStyle.Stroke;
            painter.Paint.StrokeWidth = _outline * 2;
            painter.Paint.StrokeJoin = SKStrokeJoin.Round;
            DrawPass(painter, loose, _outlineColor);
            painter.Paint.Style = SKPaintStyle.Fill;
        }

        DrawPass(painter, loose, null);
    }

    protected override void OnDestroy() => DropBlobs();

    /// <summary>Where a character stands, seen from the pivot: left end of its base line.</summary>
    public Vector2 PlaceOf(int index)
    {
        Arrange();
        var origin = Origin();
        if (index >= _layout.Count)
        {
            // An index at or past the end gives the place behind the last character, where a caret
            // would stand.
            var last = _layout.Lines[^1];
            return new Vector2(StartOf(last) + WidthWithSpaces(last), -(origin + last.Baseline));
        }

        ref readonly var character = ref _layout.Characters[index];
        var line = _layout.Lines[character.Line];
        return new Vector2(StartOf(line) + character.X, -(origin + line.Baseline));
    }

    /// <summary>Where a range of <see cref="Text"/> is shown: one area a line, seen from the pivot.</summary>
    public List<Area> AreasOf(int start, int end)
    {
        var areas = new List<Area>();
        foreach (var line in Arrange().Lines)
        {
            // Starting inside out, a line without a hit keeps right below left and yields no area.
            // Spaces between two hits are covered, those at either end are not.
            var (left, right) = (float.MaxValue, float.MinValue);
            foreach (ref readonly var character in _layout.Characters.Slice(line.First, line.Count))
            {
                if (character.Source >= start && character.Source < end && !character.IsSpace)
                {
                    (left, right) = (MathF.Min(left, character.X), character.X + character.Advance * _layout.Scale);
                }
            }

            if (right > left)
            {
                // Seen upwards, the area starts at the line's lower edge, so Height is added
                // before the sign is turned.
                areas.Add(new Area(StartOf(line) + left, -(Origin() + line.Top + line.Height), right - left, line.Height));
            }
        }

        return areas;
    }

    /// <summary>The place between two characters that is nearest to a point seen from the pivot.</summary>
    internal int IndexAt(Vector2 local)
    {
        Arrange();
        var y = -local.Y - Origin();
        var line = _layout.Lines[0];
        // The last line that begins above the point wins: a point above the text falls to the
        // first line, one below it to the last.
        foreach (var candidate in _layout.Lines)
        {
            if (candidate.Top <= y)
            {
                line = candidate;
            }
        }

        var x = local.X - StartOf(line);
        for (var i = line.First; i < line.First + line.Count; i++)
        {
            ref readonly var character = ref _layout.Characters[i];
            // The middle of a character decides: at X 10 with a width of 8, x = 13 gives the place
            // before it, x = 15 the one behind. A line end stops the search, or the place would
            // slip to the next line.
            if (character.Code == '\n' || x < character.X + character.Advance * _layout.Scale / 2)
            {
                return i;
            }
        }

        return line.First + line.Count;
    }

    /// <summary>The place in the text, tags included, where a shown character stands.</summary>
    internal int SourceOf(int index) => index < CharacterCount ? _layout.Characters[index].Source : _length;

    /// <summary>
    /// Codes do not depend on line breaks, so Read is enough and nothing is arranged.
    /// </summary>
    internal int CodeAt(int index) => Read().Characters[index].Code;

    /// <summary>The first shown character at or behind a place in the text.</summary>
    internal int CharacterAt(int source)
    {
        // CharacterCount also reads changed text, so it comes before _layout is touched. In
        // "&lt;b&gt;Hi&lt;/b&gt;", place 1 gives character 0, and place 5 gives the count, 2.
        var count = CharacterCount;
        for (var i = 0; i < count; i++)
        {
            if (_layout.Characters[i].Source >= source)
            {
                return i;
            }
        }

        return count;
    }

    /// <summary>
    /// Goes by the last character, space or not. An empty line has none, and the index would hit
    /// the character before it.
    /// </summary>
    private float WidthWithSpaces(TextLine line)
    {
        if (line.Count == 0)
        {
            return 0;
        }

        ref readonly var last = ref _layout.Characters[line.First + line.Count - 1];
        return last.X + last.Advance * _layout.Scale;
    }

    // Top of the text block, y downwards from the pivot.
    private float Origin()
    {
        // With a height of 100, Top at 50 and a text 40 high, room is 60 and the middle gives -50
        // + 30 = -20. Text that is too high makes room negative and sticks out on both sides.
        var area = Rect.Area;
        var room = area.Height - _layout.Height;
        return -area.Top + (_verticalAlign == VerticalAlign.Top ? 0 : _verticalAlign == VerticalAlign.Middle ? room / 2 : room);
    }

    /// <summary>
    /// Text ending in dots starts at the left whatever its alignment: centred, a line of 140 in a
    /// width of 100 would begin 20 before the edge.
    /// </summary>
    private float StartOf(TextLine line)
    {
        var area = Rect.Area;
        var room = area.Width - line.Width;
        return area.X + (_align == TextAlign.Left || NeedsDots() ? 0 : _align == TextAlign.Center ? room / 2 : room);
    }

    /// <summary>
    /// A null single means the characters' own colours; shadow and outline pass one colour for all.
    /// </summary>
    private void DrawPass(Painter painter, bool loose, Color? single)
    {
        if (loose)
        {
            DrawLoose(painter, single);
            return;
        }

        if (_blobs.Count == 0)
        {
            BuildBlobs();
        }

        foreach (var (blob, color, hasColor) in _blobs)
        {
            painter.Paint.ColorF = painter.Shade(single is { } one ? one with { A = one.A * Color.A } : ColorOf(color, hasColor));
            painter.Target.DrawText(blob, 0, 0, painter.Paint);
        }
    }

    /// <summary>
    /// A tag's colour replaces the text's but still fades with it: 0.5 in a text of 0.5 gives 0.25.
    /// </summary>
    private Color ColorOf(Color color, bool hasColor) => hasColor ? color with { A = color.A * Color.A } : Color;

    private void DrawLoose(Painter painter, Color? single)
    {
        var origin = Origin();
        var count = Math.Min(_visibleCharacters, _layout.Count);
        // The dots come first because they tell where the letters must end.
        var end = NeedsDots() ? DrawDots(painter, origin, single) : float.PositiveInfinity;
        foreach (var line in _layout.Lines)
        {
            var start = StartOf(line);
            for (var i = line.First; i < Math.Min(line.First + line.Count, count); i++)
            {
                ref readonly var character = ref _layout.Characters[i];
                // Characters beyond the array, as after the text grew, are fully shown.
                var alpha = _alphas != null && i < _alphas.Length ? _alphas[i] : 1;
                // The sum matches the one in DrawDots, so the last character that fits equals end
                // and stays.
                if (character.IsSpace || alpha <= 0 || start + character.X + character.Advance * _layout.Scale > end)
                {
                    continue;
                }

                var color = single is { } one ? one with { A = one.A * Color.A } : ColorOf(character.Color, character.HasColor);
                painter.Paint.ColorF = painter.Shade(color with { A = color.A * alpha });
                painter.Target.DrawText(character.Font.Single(character.Glyph, character.Size * _layout.Scale), start + character.X, origin + line.Baseline, painter.Paint);
            }
        }
    }

    /// <summary>
    /// Half a unit of tolerance, as in Fits, keeps rounding from causing dots.
    /// </summary>
    private bool NeedsDots() => _overflow == TextOverflow.Dots && !_wrap && _layout.Width > Rect.Width + 0.5f;

    // Draws the dots behind the last character that leaves them room, and returns where the text has to end.
    private float DrawDots(Painter painter, float origin, Color? single)
    {
        var dots = Face.Find('…');
        var size = Size * _layout.Scale;
        var line = _layout.Lines[0];
        // Dots 10 wide in a rectangle ending at 100 set end to 90; characters ending at 80, 88 and
        // 95 put the dots at 88. If not even the first fits, the dots stand alone at the start.
        var (start, end) = (StartOf(line), Rect.Area.Right - dots.Advance * size);
        var x = start;
        for (var i = line.First; i < line.First + line.Count; i++)
        {
            ref readonly var character = ref _layout.Characters[i];
            if (start + character.X + character.Advance * _layout.Scale is var next && next > end)
            {
                break;
            }

            x = next;
        }

        painter.Paint.ColorF = painter.Shade(single ?? Color);
        painter.Target.DrawText(dots.Font!.Single(dots.Id, size), x, origin + line.Baseline, painter.Paint);
        return x;
    }

    /// <summary>
    /// Each blob is a run of equal font, size and colour. It may span lines, since every glyph
    /// carries its own place; those places include the rectangle's offset, so DrawPass draws at 0,
    /// 0.
    /// </summary>
    private void BuildBlobs()
    {
        var origin = Origin();
        var characters = _layout.Characters;
        for (var i = 0; i < characters.Length;)
        {
            ref readonly var first = ref characters[i];
            Glyphs.Clear();
            Places.Clear();
            var next = i;
            for (; next < characters.Length; next++)
            {
                ref readonly var character = ref characters[next];
                if (character.Font != first.Font || character.Size != first.Size || character.HasColor != first.HasColor || character.Color != first.Color)
                {
                    break;
                }

                // Spaces can end a run but add no glyph, so a run of spaces alone makes no blob.
                if (!character.IsSpace)
                {
                    var line = _layout.Lines[character.Line];
                    Glyphs.Add(character.Glyph);
                    Places.Add(new SKPoint(StartOf(line) + character.X, origin + line.Baseline));
                }
            }

            if (Glyphs.Count > 0)
            {
                Builder.AddPositionedRun(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(Glyphs), first.Font.At(first.Size * _layout.Scale), System.Runtime.InteropServices.CollectionsMarshal.AsSpan(Places));
                if (Builder.Build() is { } blob)
                {
                    _blobs.Add((blob, first.Color, first.HasColor));
                }
            }

            i = next;
        }
    }

    /// <summary>
    /// These blobs belong to this text and hold native memory; those from Font.Single stay with the
    /// font and are not disposed here.
    /// </summary>
    private void DropBlobs()
    {
        foreach (var (blob, _, _) in _blobs)
        {
            blob.Dispose();
        }

        _blobs.Clear();
    }
}
