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
        foreach (var (rank, mark) in _marks.Index())
        {
            // The lowest rank begins at nothing.
            var isShown = rank > 0 && rank < _borders.Length && top > 0;
            mark.Object.SetActive(isShown);
            if (isShown)
            {
                mark.Rect.AnchorMin = mark.Rect.AnchorMax = new Vector2(_borders[rank] / top, 0.5f);
                MoveLetter(rank, 0);
                var overlap = rank > 1 ? LetterWidth - (_borders[rank] - _borders[rank - 1]) / top * Object.Rect!.Width : 0;
                if (overlap > 0)
                {
                    MoveLetter(rank - 1, -overlap / 2);
                    MoveLetter(rank, overlap / 2);
                }
            }
        }

        Reach(0);
    }

    /// <summary>Letters of borders that lie close together step aside; the lines stay where the ranks begin.</summary>
    private void MoveLetter(int rank, float aside)
    {
        var letter = _marks[rank].Object.Find("Letter")!.Rect!;
        letter.AnchoredPosition = letter.AnchoredPosition with { X = aside };
    }

    public void Reach(int score)
    {
        for (var rank = 0; rank < Math.Min(_marks.Count, _borders.Length); rank++)
        {
            _marks[rank].Alpha = score >= _borders[rank] ? 1 : UnreachedAlpha;
        }
    }
}
