/*
 * Walks once through a text of words parted by blanks or line breaks, with _place as the only
 * state. Fields must be asked for in the order in which they were written, since words carry no
 * names; a missing or malformed word throws FormatException.
 */
using System.Globalization;

namespace Vay;

/// <summary>Reads the fields that a <see cref="RecordWriter"/> wrote.</summary>
public sealed class RecordReader(string text) : RecordStream
{
    private int _place;

    public override void Field(ref int value) => value = int.Parse(Next(), NumberStyles.Integer, CultureInfo.InvariantCulture);

    public override void Field(ref float value) => value = float.Parse(Next(), NumberStyles.Float, CultureInfo.InvariantCulture);

    public override void Field(ref string value)
    {
        var word = Next();
        // Next never returns an empty word, so the first character exists.
        value = word[0] == '=' ? Uri.UnescapeDataString(word[1..].ToString()) : throw new FormatException($"\"{word}\" is no text");
    }

    protected override int Count(int count)
    {
        Field(ref count);
        // Bounds the count by the characters left, before the caller makes that many records: with
        // 10 characters left, a count of 11 throws.
        return count >= 0 && count <= text.Length - _place ? count : throw new FormatException($"a list of {count} records in a shorter file");
    }

    private ReadOnlySpan<char> Next()
    {
        while (_place < text.Length && text[_place] is ' ' or '\n' or '\r')
        {
            _place++;
        }

        var start = _place;
        while (_place < text.Length && text[_place] is not (' ' or '\n' or '\r'))
        {
            _place++;
        }

        return _place > start ? text.AsSpan(start, _place - start) : throw new FormatException("the file ends too early");
    }
}
