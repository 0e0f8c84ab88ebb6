/*
 * Draws the score on a bar and reports the rank borders it passes. SetRankBorder sets the scale
 * and places the marks, SetScoreValue then takes the rising score and raises OnRankChanged, and
 * SetGaugeImage shows the picture of a rank and animates its mark.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>The score on a bar that has a mark at the border of each rank.</summary>
public sealed class ResultRewardGauge : Component
{
    private const float MarkWidth = 48;

    [FromScene] private UISimpleMaskGauge _gauge;
    [FromScene] private List<ResultRewardGaugeRank> _rankBorderObject;
    [FromScene] private List<SceneObject> _rankGaugeImages;

    private float[] _borders = [];
    private int _lastRankIndex;

    public Action<int>? OnRankChanged { get; set; }

    public void SetRankBorder(ResultScoreData scoreData)
    {
        _borders = scoreData.RankBorder ?? [];
        _gauge.SetMaxValue((int)scoreData.TopBorder);
        _gauge.SetValue(0);
        // Each place is a share of the bar: on a gauge of size 600 with a top border of 1,000,000,
        // a border of 250,000 lies at 150. A top border of 0 puts them all at 0 instead of
        // dividing by it.
        var places = Array.ConvertAll(_borders, border => scoreData.TopBorder > 0 ? _gauge.GaugeSize * border / scoreData.TopBorder : 0);
        CloseMarks.Separate(places, MarkWidth);
        foreach (var (mark, place) in _rankBorderObject.Zip(places))
        {
            mark.SetRankBorderObject(place);
        }
    }

    /// <summary>Passes one rank a call at most, so that each is announced.</summary>
    public void SetScoreValue(int currentScore, bool useCallback)
    {
        _gauge.SetValue(currentScore);
        // Only the next border is checked, so the borders must rise. With 0, 100 and 300, a first
        // call with 150 reports rank 1 and a second one rank 2. Reaching a border exactly counts.
        if (_lastRankIndex < _borders.Length && _borders[_lastRankIndex] <= currentScore)
        {
            _lastRankIndex++;
            if (useCallback)
            {
                OnRankChanged?.Invoke(_lastRankIndex);
            }
        }
    }

    public void SetGaugeImage(int rankId)
    {
        foreach (var (i, image) in _rankGaugeImages.Index())
        {
            image.SetActive(rankId == i + 1);
        }

        _rankBorderObject.ElementAtOrDefault(rankId - 1)?.StartRankAnimation();
    }
}

/// <summary>The mark of one rank on the gauge.</summary>
public sealed class ResultRewardGaugeRank : Component
{
    [FromScene] private Animator _animator;

    public void SetRankBorderObject(float x) => Rect.AnchoredPosition = Rect.AnchoredPosition with { X = x };

    public void StartRankAnimation() => _animator.Play("Result_GaugeRank_In_Ani");
}
