namespace Tempolane.Engine;

/// <summary>
/// Walks through comma-separated text without copying it. A cell in quotes may hold commas, line breaks and doubled
/// quotes. Empty lines do not count.
/// </summary>
public ref struct CsvReader(ReadOnlySpan<char> text)
{
    private const char ByteOrderMark = '\uFEFF';

    private ReadOnlySpan<char> _rest = text.TrimStart(ByteOrderMark);
    private bool _isInLine;
    private int _next = 1;

    /// <summary>Number of the present line, as an editor counts.</summary>
    public int Line { get; private set; }

    /// <summary>The last cell begins with quotes that do not end where it does. They are part of its text then, and spoil no other cell.</summary>
    public bool HasLooseQuotes { get; private set; }

    public bool NextLine()
    {
        while (_isInLine)
        {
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

        var hasQuotes = !_rest.IsEmpty && _rest[0] == '"';
        HasLooseQuotes = hasQuotes && !TakeQuoted(out cell);
        if (HasLooseQuotes || !hasQuotes)
        {
            cell = Plain();
        }

        _isInLine = !_rest.IsEmpty && _rest[0] == ',';
        if (_isInLine)
        {
            Skip(1);
        }

        return true;
    }

    /// <summary>The texts of the cells that are left in the present line.</summary>
    public List<string> RestOfLine()
    {
        var cells = new List<string>();
        while (NextCell(out var cell))
        {
            cells.Add(cell.ToString());
        }

        return cells;
    }

    private ReadOnlySpan<char> Plain()
    {
        var end = _rest.IndexOfAny(',', '\r', '\n');
        var cell = end < 0 ? _rest : _rest[..end];
        _rest = _rest[cell.Length..];
        return cell;
    }

    private bool TakeQuoted(out ReadOnlySpan<char> cell)
    {
        cell = default;
        var end = 1;
        var hasQuotes = false;
        while (true)
        {
            var quote = _rest[end..].IndexOf('"');
            if (quote < 0)
            {
                return false;
            }

            end += quote + 1;
            if (end >= _rest.Length || _rest[end] != '"')
            {
                break;
            }

            hasQuotes = true;
            end++;
        }

        if (end < _rest.Length && _rest[end] is not (',' or '\r' or '\n'))
        {
            return false;
        }

        cell = _rest[1..(end - 1)];
        Skip(end);
        cell = hasQuotes ? cell.ToString().Replace("\"\"", "\"") : cell;
        return true;
    }

    private void Skip(int count)
    {
        _next += _rest[..count].Count('\n');
        _rest = _rest[count..];
    }
}
