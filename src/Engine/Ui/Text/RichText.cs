using System.Numerics;
using System.Text;

namespace Tempolane.Engine;

public enum TextAlign { Left, Center, Right }

public enum VerticalAlign { Top, Middle, Bottom }

public enum TextOverflow
{
    /// <summary>Runs on over the edge.</summary>
    Show,

    /// <summary>Ends in dots where the rectangle ends.</summary>
    Dots,
}

/// <summary>
/// Text with tags for colour, size and weight. It is measured once for each text, font and width,
/// and can be shown character by character.
/// </summary>
public partial class RichText : Graphic, ILayoutSize
{
    private static readonly TextLook PlainLook = new();
    private readonly TextLayout _layout = new();
    private char[] _characters = new char[32];
    private int _length;
    private string? _text = "";
    private Font? _font;
    private string _style = "Body";
    private string _fontName = "";
    private float _size;
    private float _smallest;
    private float _spacing;
    private float _lineSpacing;
    private bool _rich = true;
    private bool _wrap = true;
    private TextAlign _align;
    private VerticalAlign _verticalAlign = VerticalAlign.Middle;
    private TextOverflow _overflow;
    private bool _isRead;
    private Area? _brokenFor;
    private (float Width, Vector2 Size)? _measured;

    /// <summary>A text lets presses through to what lies below, unless it says otherwise.</summary>
    public RichText() => TakesTouches = false;

    /// <summary>The text with its tags.</summary>
    [FromScene(Optional = true)]
    public string Text
    {
        get => _text ??= new string(_characters, 0, _length);
        set
        {
            if (value == _text)
            {
                return;
            }

            SetCharacters(value);
            _text = value ?? "";
            _isDynamic = false;
        }
    }

    /// <summary>False shows every character as it stands: for texts that players wrote.</summary>
    [FromScene(Optional = true)]
    public bool Rich { get => _rich; set => Change(ref _rich, value); }

    /// <summary>The kind of text, by its name in the theme. It gives font and size where the text names none of its own.</summary>
    [FromScene(Optional = true)]
    public string Style
    {
        get => _style;
        set
        {
            _font = null;
            Change(ref _style, value);
        }
    }

    /// <summary>"Regular", "SemiBold", "Bold" or "ExtraBold".</summary>
    [FromScene(Optional = true)]
    public string Font
    {
        get => _fontName.Length > 0 ? _fontName : Look.Font;
        set
        {
            _font = null;
            Change(ref _fontName, value == Look.Font ? "" : value);
        }
    }

    /// <summary>Like the font, a size that equals the style's keeps following the style, so that a copy can be given another style.</summary>
    [FromScene(Optional = true)]
    public float Size { get => _size > 0 ? _size : Look.Size; set => Change(ref _size, value == Look.Size ? 0 : value); }

    /// <summary>The text may shrink down to this size to fit its rectangle, but never below the theme's smallest; 0 keeps its size.</summary>
    [FromScene(Optional = true)]
    public float SmallestSize { get => _smallest; set => Change(ref _smallest, value); }

    /// <summary>Added between characters.</summary>
    [FromScene(Optional = true)]
    public float Spacing { get => _spacing; set => Change(ref _spacing, value); }

    /// <summary>Added between lines.</summary>
    [FromScene(Optional = true)]
    public float LineSpacing { get => _lineSpacing; set => Change(ref _lineSpacing, value); }

    /// <summary>Breaks lines at the rectangle's edge.</summary>
    [FromScene(Optional = true)]
    public bool Wrap { get => _wrap; set => Change(ref _wrap, value); }

    [FromScene(Optional = true)]
    public TextAlign Align { get => _align; set => Change(ref _align, value); }

    [FromScene(Optional = true)]
    public VerticalAlign VerticalAlign { get => _verticalAlign; set => Change(ref _verticalAlign, value); }

    [FromScene(Optional = true)]
    public TextOverflow Overflow { get => _overflow; set => Change(ref _overflow, value); }

    /// <summary>Number of shown characters, spaces and line ends included, tags not.</summary>
    public int CharacterCount => Read().Count;

    /// <summary>The lines as the rectangle breaks them.</summary>
    public ReadOnlySpan<TextLine> Lines => Arrange().Lines;

    /// <summary>Width that the text would take on unbroken lines.</summary>
    public float PreferredWidth => Read().NaturalWidth;

    /// <summary>Height that the text takes in a rectangle of the current width.</summary>
    public float PreferredHeight => Measure(Rect.Width).Y;

    /// <summary>The size that the text is set in, after shrinking.</summary>
    public float ShownSize => Size * Arrange().Scale;

    /// <summary>The text runs over its rectangle, even after shrinking. One that ends in dots does not.</summary>
    public bool IsOverflowing
    {
        get
        {
            // A single line may be taller than its box: much of a line's height is empty space.
            var layout = Arrange();
            return !NeedsDots() && (layout.Width > Rect.Width + 0.5f || (layout.Lines.Length > 1 && !Fits(Rect.Size)));
        }
    }

    /// <summary>The characters that the player reads, without tags.</summary>
    public string PlainText => string.Concat(Enumerable.Range(0, CharacterCount).Select(i => Rune.TryCreate(CodeAt(i), out var rune) ? rune : Rune.ReplacementChar));

    /// <summary>How often the layout was worked out: a reveal must not do so again for every character.</summary>
    internal int LayoutPasses => _layout.Passes;

    private Font Face => _font ??= Fonts.Get(Font);

    private TextLook Look => Theme.Current.Texts.GetValueOrDefault(_style) ?? PlainLook;

    /// <summary>Text that another player wrote, ready to stand inside a text with tags.</summary>
    public static string Literal(string text) =>
        // A closing tag inside would end the literal stretch; an invisible character spoils it.
        "<noparse>" + text.Replace("</noparse>", "<\u200B/noparse>", StringComparison.OrdinalIgnoreCase) + "</noparse>";

    /// <summary>Size that the text would take if its lines were broken at this width.</summary>
    public Vector2 Measure(float width)
    {
        Read();
        if (_measured?.Width == width)
        {
            return _measured.Value.Size;
        }

        if (_brokenFor?.Width != width || _layout.Scale != 1)
        {
            _brokenFor = null;
            _layout.Break(_wrap ? width : float.PositiveInfinity, _lineSpacing, Face, Size);
        }

        var size = new Vector2(_layout.Width, _layout.Height);
        _measured = (width, size);
        return size;
    }

    /// <summary>Shows characters from a buffer, which is copied.</summary>
    public void SetCharacters(ReadOnlySpan<char> text)
    {
        if (text.SequenceEqual(_characters.AsSpan(0, _length)))
        {
            return;
        }

        if (text.Length > _characters.Length)
        {
            _characters = new char[Math.Max(text.Length, _characters.Length * 2)];
        }

        text.CopyTo(_characters);
        _length = text.Length;
        _text = null;
        Reread();
    }

    protected internal override void OnRectChanged() => Redraw();

    float ILayoutSize.MinWidth => 0;

    float ILayoutSize.MinHeight => 0;

    float ILayoutSize.WantedWidth => MathF.Ceiling(PreferredWidth);

    float ILayoutSize.WantedHeight => MathF.Ceiling(PreferredHeight);

    private TextLayout Read()
    {
        if (!_isRead)
        {
            _isRead = true;
            _brokenFor = null;
            _measured = null;
            _layout.Read(_characters.AsSpan(0, _length), _rich, Face, Size, Color.White, _spacing);
        }

        return _layout;
    }

    private TextLayout Arrange()
    {
        Read();
        var area = Rect.Area;
        if (_brokenFor == area)
        {
            return _layout;
        }

        var size = area.Size;
        _brokenFor = area;
        DropBlobs();
        _layout.Break(_wrap ? size.X : float.PositiveInfinity, _lineSpacing, Face, Size);
        if (_smallest > 0 && !Fits(size))
        {
            Shrink(size);
        }

        if (_wrap && _align == TextAlign.Center)
        {
            _layout.Balance(size.X, _lineSpacing, Face, Size);
        }

        return _layout;
    }

    private bool Fits(Vector2 size) => _layout.Width <= size.X + 0.5f && _layout.Height <= size.Y + 0.5f;

    private void Shrink(Vector2 size)
    {
        // Whole sizes only, so that all texts share a few fonts.
        var low = (int)MathF.Min(MathF.Max(_smallest, Theme.Current.SmallestText), Size);
        var high = (int)Size;
        while (low < high)
        {
            var middle = (low + high + 1) / 2;
            _layout.Break(_wrap ? size.X : float.PositiveInfinity, _lineSpacing, Face, Size, middle / Size);
            if (Fits(size))
            {
                low = middle;
            }
            else
            {
                high = middle - 1;
            }
        }

        _layout.Break(_wrap ? size.X : float.PositiveInfinity, _lineSpacing, Face, Size, low / Size);
    }

    private protected override void LookChanged() => Reread();

    private void Reread()
    {
        _isRead = false;
        Redraw();
        LayoutPass.ContentChanged(this);
    }
}
