using System.Globalization;
using System.Text;

namespace Vay;

/// <summary>Writes fields as words, a line for each record, so that changes of a chart can be read in its history.</summary>
public sealed class RecordWriter : RecordStream
{
    private readonly StringBuilder _text = new();

    public override void Field(ref int value) => Add(value.ToString(CultureInfo.InvariantCulture));

    public override void Field(ref float value) => Add(value.ToString("R", CultureInfo.InvariantCulture));

    /// <summary>The mark in front keeps an empty text a word.</summary>
    public override void Field(ref string value) => Add("=" + Uri.EscapeDataString(value ?? ""));

    public override string ToString() => _text.ToString();

    protected override int Count(int count)
    {
        Field(ref count);
        return count;
    }

    protected override void Begin() => _text.Append('\n');

    private void Add(string word)
    {
        if (_text.Length > 0 && _text[^1] != '\n')
        {
            _text.Append(' ');
        }

        _text.Append(word);
    }
}
