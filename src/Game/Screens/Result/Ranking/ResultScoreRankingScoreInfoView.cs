/*
 * Slides the gauge and the number from 100 percent to the player's share. SetUp resets the
 * display, AnimationStart begins the slide, and EndAnimation jumps to the result; IsSlideEnd turns
 * true either way.
 */
using PBCommonScoreRanking;
using Tempolane.Engine;

namespace Vay;

/// <summary>Counts down from 100 percent to the player's place in the score ranking.</summary>
public sealed class ResultScoreRankingScoreInfoView : Component
{
    private const float LastPercent = 100;
    private const double SlideSeconds = 1;

    [FromScene] private Slider _rankSlider;
    [FromScene] private RichText _rankText;

    private Tween? _slide;

    public bool IsSlideEnd { get; private set; }

    /// <summary>The last place when the server has not told one.</summary>
    public static float Percent => Place is { } place ? ZRNSongSelectDetailScoreRanking.PercentOf(place.Rank) : LastPercent;

    public static bool HasPlace => Place != null;

    private static ScoreRankingData? Place => VolatileContext.Instance.ScoreRankingResultInfo?.ScoreRankingData;

    public void SetUp()
    {
        Object.SetActive(HasPlace);
        IsSlideEnd = false;
        Show(LastPercent);
    }

    public void AnimationStart()
    {
        if (!IsSlideEnd)
        {
            // Kept in a field so that a repeated call doesn't start a second slide and
            // EndAnimation can stop this one.
            _slide ??= Tween.Float(LastPercent, Percent, SlideSeconds, Show).BoundTo(this).OnEnd(() => IsSlideEnd = true);
        }
    }

    public void EndAnimation()
    {
        // Stopped first, or the slide would go on overwriting the final value.
        _slide?.Stop();
        Show(Percent);
        IsSlideEnd = true;
    }

    private void Show(float percent)
    {
        // The gauge fills as the percentage falls: 100 gives 0, and 25 gives 0.75.
        _rankSlider.SetSilently(1 - percent / LastPercent);
        _rankText.SetNumber(percent, "F1");
    }
}
