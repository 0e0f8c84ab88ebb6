using System.Globalization;

namespace Tempolane.Songs.Charts;

/// <summary>A stretch of the lane: straight ahead or a turn, and how far it rises.</summary>
public readonly record struct LaneMove(double Turn, double Rise)
{
    /// <summary>"ahead 0.5 left 60 right 90 -1": degrees for a turn, then the rise; turns to the right count positive.</summary>
    public static LaneMove[] Parse(string text)
    {
        var moves = new List<LaneMove>();
        var numbers = new List<double>();
        var kind = "";
        foreach (var word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Append("end"))
        {
            if (double.TryParse(word, CultureInfo.InvariantCulture, out var number))
            {
                numbers.Add(number);
                continue;
            }

            if (kind.Length > 0)
            {
                moves.Add(kind switch
                {
                    "ahead" => new LaneMove(0, numbers.ElementAtOrDefault(0)),
                    "left" => new LaneMove(-numbers[0], numbers.ElementAtOrDefault(1)),
                    "right" => new LaneMove(numbers[0], numbers.ElementAtOrDefault(1)),
                    _ => throw new FormatException($"a lane goes ahead, left or right, not \"{kind}\""),
                });
            }

            kind = word;
            numbers.Clear();
        }

        return [.. moves];
    }
}
