/*
 * Cuts text into lines and cells on demand, from one span that shrinks from the front. Call
 * NextLine first, then NextCell until it gives false, and repeat both until NextLine gives false.
 * NextCell leaves the line break for NextLine to pass, and line feeds are counted on the way so
 * that errors can name a line.
 */
namespace Vay;

/// <summary>
/// Walks through comma-separated text without copying it. A cell in quotes may hold commas, line breaks and doubled
/// quotes. Empty lines do not count.
/// </summary>
internal ref struct CsvReader(ReadOnlySpan<char> text)
{
    private const char ByteOrderMark = '\uFEFF';

    private ReadOnlySpan<char> _rest = text.TrimStart(ByteOrderMark);
    private bool _isInLine;
    private int _next = 1;

    /// <summary>Number of the present line, as an editor counts.</summary>
    public int Line { get; private set; }

    public bool NextLine()
    {
        while (_isInLine)
        {
            // Cells the caller left unread are still parsed, since only that shows whether a line
            // break stands inside quotes.
            NextCell(out _);
        }

        while (!_rest.IsEmpty && _rest[0] is '\r' or '\n')
        {
            Skip(1);
        }

        Line = _next;
        _isInLine = !_rest.IsEmpty;
        return _isInLine;
    }

    public bool NextCell(out ReadOnlySpan<char> cell)
    {
        cell = default;
        if (!_isInLine)
        {
            return false;
        }

        cell = !_rest.IsEmpty && _rest[0] == '"' ? Quoted() : Plain();
        if (!_rest.IsEmpty && _rest[0] is not (',' or '\r' or '\n'))
        {
            throw new FormatException($"something follows the quotes in line {_next}");
        }

        // Only a comma keeps the line open, so "a," gives two cells, the second one empty.
        _isInLine = !_rest.IsEmpty && _rest[0] == ',';
        if (_isInLine)
        {
            Skip(1);
        }

        return true;
    }

    private ReadOnlySpan<char> Plain()
    {
        var end = _rest.IndexOfAny(',', '\r', '\n');
        var cell = end < 0 ? _rest : _rest[..end];
        // A plain cell ends before any line feed, so the line count stays right without Skip.
        _rest = _rest[cell.Length..];
        return cell;
    }

    private ReadOnlySpan<char> Quoted()
    {
        var end = 1;
        var hasQuotes = false;
        while (true)
        {
            var quote = _rest[end..].IndexOf('"');
            if (quote < 0)
            {
                throw new FormatException($"the quotes of line {_next} do not end");
            }

            end += quote + 1;
            // Two quotes in a row stand for one and do not end the cell: for "a""b" end goes from
            // 1 to 3, 4 and 6, and the cell becomes a"b.
            if (end >= _rest.Length || _rest[end] != '"')
            {
                break;
            }

            hasQuotes = true;
            end++;
        }

        var cell = _rest[1..(end - 1)];
        Skip(end);
        return hasQuotes ? cell.ToString().Replace("\"\"", "\"") : cell;
    }

    private void Skip(int count)
    {
        _next += _rest[..count].Count('\n');
        _rest = _rest[count..];
    }
}
