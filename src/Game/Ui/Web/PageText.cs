/*
 * Converts HTML into rich text plus a list of links with their ranges in it. Read parses the page
 * and walks its tree: WriteChildren sends text to WriteWords and elements to Write, which adds
 * marks and recurses. Blanks are not written where they occur but noted in shared fields, and
 * WritePending puts them out before the next word or opening mark. The order of these calls
 * therefore decides on which side of a mark a blank lands.
 */
using System.Text;
using AngleSharp.Dom;
using AngleSharp.Html.Parser;
using Tempolane.Engine;

namespace Vay;

/// <summary>Turns a simple page (headings, paragraphs, lists, links, keys, bold text) into rich text. Any other element gives its plain text.</summary>
public sealed class PageText
{
    /// <summary>
    /// Used for the marks in the text and, parsed, for the underlines of PageLinks, so both have
    /// one colour.
    /// </summary>
    private const string LinkColorCode = "#FFB3A0";
    private static readonly char[] Blanks = [' ', '\t', '\n', '\r', '\f'];

    private readonly StringBuilder _text = new();
    private readonly List<Link> _links = [];
    private readonly Uri? _base;

    // Spaces and line breaks are held back until a word follows, so that none doubles or ends a line.
    private int _pendingBreaks;
    private bool _isSpacePending;
    /// <summary>
    /// True when words were written since the last blank; while false, pending blanks are dropped,
    /// as at the start of the page.
    /// </summary>
    private bool _hasWords;

    private PageText(string baseUrl) => _ = Uri.TryCreate(baseUrl, UriKind.Absolute, out _base);

    /// <summary>A link, with its range in the rich text, marks included.</summary>
    public sealed record Link(string Text, string Address, int Start, int End);

    internal static Color LinkColor => Color.TryParse(LinkColorCode, out var color) ? color : Color.White;

    public static (string Text, IReadOnlyList<Link> Links) Read(string html, string baseUrl = "")
    {
        using var document = new HtmlParser().ParseDocument(html);
        var page = new PageText(baseUrl);
        page.WriteChildren(document.DocumentElement, depth: 0);
        return (page._text.ToString(), page._links);
    }

    private void WriteChildren(INode parent, int depth)
    {
        // Pages come from outside: their nesting must not exhaust the stack.
        const int deepest = 64;
        // At depth 64 the remaining text nodes are taken as one flat list: their words stay, but
        // marks, breaks and links are lost.
        foreach (var node in depth < deepest ? parent.ChildNodes : parent.GetDescendants().OfType<IText>().Cast<INode>())
        {
            if (node is IText text)
            {
                WriteWords(text.Data);
            }
            else if (node is IElement element)
            {
                Write(element, depth + 1);
            }
        }
    }

    private void Write(IElement element, int depth)
    {
        switch (element.LocalName)
        {
            case "head" or "script" or "style" or "template":
                break;
            case "br":
                _pendingBreaks++;
                break;
            case "h1":
                WriteBlock(2, "<size=130%><b>", "</b></size>", 1);
                break;
            case "h2" or "h3" or "h4" or "h5" or "h6":
                WriteBlock(2, "<size=115%><b>", "</b></size>", 1);
                break;
            // Directly inside a list item these go to the default case, so a paragraph stays on
            // its bullet's line.
            case "p" or "div" or "ul" or "ol" or "section" or "table" when element.ParentElement?.LocalName != "li":
                WriteBlock(2, "", "", 2);
                break;
            case "li":
                // Counts from the position among the list's elements: the third item of an "ol"
                // gets 3, while 0 stands for a bullet.
                var number = element.ParentElement is { LocalName: "ol" } list ? list.Children.Index(element) + 1 : 0;
                WriteBlock(1, number > 0 ? $"{number}.  " : "•  ", "", 1);
                break;
            case "tr":
                WriteBlock(1, "", "", 1);
                break;
            case "td" or "th":
                // Parts the cells of a row by one space; before the first cell the row's line
                // break wins.
                _isSpacePending = true;
                WriteChildren(element, depth);
                break;
            case "b" or "strong":
                WriteBlock(0, "<b>", "</b>", 0);
                break;
            case "kbd":
                WriteWords(KeyPlaces.Label(element.TextContent));
                break;
            case "a" when element.GetAttribute("href") is { } href:
                var start = _text.Length;
                WriteBlock(0, $"<color={LinkColorCode}>", "</color>", 0);
                // Without a usable base address, the link keeps its href as written.
                _links.Add(new Link(element.TextContent.Trim(), _base != null && Uri.TryCreate(_base, href, out var joined) ? joined.AbsoluteUri : href, start, _text.Length));
                break;
            default:
                WriteChildren(element, depth);
                break;
        }

        void WriteBlock(int breaksBefore, string open, string close, int breaksAfter)
        {
            // The larger request wins instead of the sum: a heading asks for 1 break after it, a
            // paragraph for 2 before, and 2 are written.
            _pendingBreaks = Math.Max(_pendingBreaks, breaksBefore);
            if (open.Length > 0)
            {
                // The blank must precede the mark: "a<b> b</b>" notes its space too late for this
                // call, whereas "a <b>b</b>" has it written here.
                WritePending();
                _text.Append(open);
            }

            WriteChildren(element, depth);
            // Pending blanks are not written first, so "<b>a </b>b" becomes "<b>a</b> b".
            _text.Append(close);
            _pendingBreaks = Math.Max(_pendingBreaks, breaksAfter);
        }
    }

    private void WriteWords(string plain)
    {
        var words = string.Join(' ', plain.Split(Blanks, StringSplitOptions.RemoveEmptyEntries));
        _isSpacePending |= plain.IndexOfAny(Blanks) == 0;
        if (words.Length > 0)
        {
            WritePending();
            _text.Append(RichText.Literal(words));
            _hasWords = true;
            // Plain assignment is enough, since WritePending has just cleared the flag.
            _isSpacePending = Blanks.Contains(plain[^1]);
        }
    }

    private void WritePending()
    {
        if (_hasWords && (_pendingBreaks > 0 || _isSpacePending))
        {
            _text.Append(_pendingBreaks > 0 ? new string('\n', _pendingBreaks) : " ");
            _hasWords = false;
        }

        (_pendingBreaks, _isSpacePending) = (0, false);
    }
}
