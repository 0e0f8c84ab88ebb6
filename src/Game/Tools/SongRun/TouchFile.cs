using System.Globalization;
using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>Touches on a song, from a file: what a player did becomes something that can be looked into.</summary>
internal sealed class TouchFile
{
    private static readonly char[] Separators = [' ', '\t', ',', ';'];
    private readonly List<Entry> _touches;
    private int _next;

    private TouchFile(List<Entry> touches) => _touches = touches;

    /// <summary>A line that cannot be read is a <see cref="FormatException"/> with its number.</summary>
    public static TouchFile Read(string path)
    {
        var touches = new List<Entry>();
        foreach (var (index, line) in File.ReadLines(path).Index())
        {
            var words = line.Split('#')[0].Split(Separators, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length > 0)
            {
                touches.Add(ReadLine(words) ?? throw new FormatException($"{path}, line {index + 1}: \"{line}\" is no touch such as \"12.5 1 began 0.4 0.25\""));
            }
        }

        return new TouchFile([.. touches.OrderBy(touch => touch.Second)]);
    }

    /// <summary>Does what the hands do up to a second of the song, each touch at its own moment.</summary>
    public void PlayUpTo(double second)
    {
        for (; _next < _touches.Count && _touches[_next].Second <= second; _next++)
        {
            var touch = _touches[_next];
            var late = Math.Min(second - touch.Second, GameTime.RealDelta);
            Input.Add(new InputEvent(touch.Kind, GameTime.RealNow - late) { Finger = touch.Finger, Position = touch.Place * Canvas.ScreenSize });
        }
    }

    private static Entry? ReadLine(string[] words)
    {
        InputKind? kind = words.ElementAtOrDefault(2)?.ToLowerInvariant() switch
        {
            "began" => InputKind.PointerDown,
            "moved" => InputKind.PointerMove,
            "ended" => InputKind.PointerUp,
            _ => null,
        };
        return kind != null && words.Length == 5 && TryRead(words[0], out var second) && TryRead(words[3], out var x) && TryRead(words[4], out var y)
            && int.TryParse(words[1], NumberStyles.None, CultureInfo.InvariantCulture, out var finger)
            ? new Entry(second, finger, kind.Value, new Vector2((float)x, (float)y))
            : null;
    }

    private static bool TryRead(string word, out double number) => double.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out number) && double.IsFinite(number);

    private readonly record struct Entry(double Second, int Finger, InputKind Kind, Vector2 Place);
}
