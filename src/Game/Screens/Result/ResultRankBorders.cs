using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>Marks on the score's gauge where each rank begins; they light up as the score reaches them.</summary>
public sealed class ResultRankBorders : Component
{
    private const float UnreachedAlpha = 0.65f;
    private const float LetterWidth = 42;

    /// <summary>One for each rank, from the lowest.</summary>
    [FromScene] private List<AlphaGroup> _marks;
    private float[] _borders = [];

    public void SetUp(float[]? borders)
    {
        _borders = borders ?? [];
        var top = _borders.LastOrDefault();
        var places = Array.ConvertAll(_borders, border => top > 0 ? Rect.Width * border / top : 0);
        var letters = places.ToArray();

        // The lowest rank begins at nothing and has no mark.
        CloseMarks.Separate(letters.AsSpan(Math.Min(1, letters.Length)), LetterWidth);
        foreach (var (rank, mark) in _marks.Index())
        {
            var isShown = rank > 0 && rank < _borders.Length && top > 0;
            mark.Object.SetActive(isShown);
            if (isShown)
            {
                mark.Rect.AnchorMin = mark.Rect.AnchorMax = new Vector2(_borders[rank] / top, 0.5f);

                // The line stays where the rank begins.
                var letter = mark.Object.Find("Letter")!.Rect!;
                letter.AnchoredPosition = letter.AnchoredPosition with { X = letters[rank] - places[rank] };
            }
        }

        Reach(0);
    }

    public void Reach(int score)
    {
        for (var rank = 0; rank < Math.Min(_marks.Count, _borders.Length); rank++)
        {
            _marks[rank].Alpha = score >= _borders[rank] ? 1 : UnreachedAlpha;
        }
    }
}
