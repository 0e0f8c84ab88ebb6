using System.Globalization;

namespace Vay;

/// <summary>The words of one script line, taken from left to right. A word that does not fit throws a <see cref="FormatException"/>.</summary>
internal sealed class StoryLine(string text)
{
    private readonly Queue<string> _words = new(text.Split([' ', '\t', ','], StringSplitOptions.RemoveEmptyEntries));

    public bool IsAtEnd => _words.Count == 0;

    public string Word(string what) => _words.TryDequeue(out var word) ? word : throw new FormatException($"{what} is missing");

    /// <summary>Takes the next word if it is this one.</summary>
    public bool Take(string word) => _words.TryPeek(out var next) && next == word && _words.TryDequeue(out _);

    /// <summary>Takes the next word if it is one of these names.</summary>
    public bool Take<T>(Dictionary<string, T> names, out T value)
    {
        value = default!;
        return _words.TryPeek(out var next) && names.TryGetValue(next, out value!) && _words.TryDequeue(out _);
    }

    public T Name<T>(Dictionary<string, T> names, string what) => Take(names, out var value) ? value : throw Unknown(Word($"the {what}"), what, names.Keys);

    public int IndexIn(string[] names, string what)
    {
        var word = Word($"the {what}");
        return Array.IndexOf(names, word) is >= 0 and var index ? index : throw Unknown(word, what, names);
    }

    /// <summary>True for the first of the two words.</summary>
    public bool Either(string first, string second) => IndexIn([first, second], "option") == 0;

    public float Number()
    {
        var word = Word("a number");
        return float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && float.IsFinite(number)
            ? number
            : throw new FormatException($"\"{word}\" is not a number");
    }

    public int Integer() => Number() is var number && float.IsInteger(number) ? (int)number : throw new FormatException("a whole number is needed");

    /// <summary>Reads the seconds that may end a line.</summary>
    public int Milliseconds(float usualSeconds) => (int)MathF.Round((IsAtEnd ? usualSeconds : Number()) * 1000);

    public void End()
    {
        if (_words.TryPeek(out var word))
        {
            throw new FormatException($"\"{word}\" means nothing here");
        }
    }

    private static FormatException Unknown(string word, string what, IEnumerable<string> known) =>
        new($"there is no {what} \"{word}\"; write one of {string.Join(", ", known)}");
}
