/*
 * Shows the total score, the gauge that empties towards the highest rank, and the sign of the rank
 * reached. InitBorder has to run first: it stores the borders, places their marks along the gauge
 * and lights the first sign. Each UpdateScoreText then sets the number and the gauge, moves up at
 * most one rank, and changes the gauge's picture only if the rank changed.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay.Ingame;

// The score and the gauge on which the ranks stand.
public partial class IngameUIControllerBase
{
    private const string ScoreState = "scoreAni";
    private const string RankUpState = "InGameHUD_RankUp";
    private const float MarkerOffset = 50;

    [FromScene(Optional = true)] private RichText? _scoreText;
    [FromScene(Optional = true)] private RichText? _scoreRankingScoreText;

    /// <summary>Full at 0 points, empty at the highest rank: it covers what is still to be won.</summary>
    [FromScene(Optional = true)] private Slider? _scoreGauge;
    [FromScene(Optional = true)] private RectTransform[] _borderObj = [];
    [FromScene(Optional = true)] private SceneObject[] _rankSign = [];
    [FromScene(Optional = true)] private Graphic[] _gaugeImages = [];
    [FromScene(Optional = true)] private Animator? _rankupEffect;
    [FromScene(Optional = true)] private float _scoreGaugeWidth = 317;
    [FromScene(Optional = true)] private float _borderOffset = -41.6f;

    private Animator? _scoreTextAnimator;
    private float[] _rankBorder = [];
    private float _top_Border;
    private int _currentRank;
    private int _prevRank;

    public void InitBorder(float[] border)
    {
        // Stored before the check, so ranks still advance in a scene with too few marks or signs.
        _rankBorder = border;
        if (border.Length == 0 || _borderObj.Length < border.Length || _rankSign.Length < border.Length)
        {
            return;
        }

        // The last border counts as the highest, so the array has to be in rising order.
        _top_Border = border[^1];
        for (var i = 0; i < border.Length; i++)
        {
            var place = _borderObj[i].LocalPosition;
            // A top border of 0 would make this a division by zero, so the marks then all stand at
            // the start.
            var share = _top_Border > 0 ? border[i] / _top_Border : 0;
            // With a width of 317 and an offset of -41.6, a border at half the top score stands at
            // 158.5 - 41.6 - 50 = 66.9.
            _borderObj[i].LocalPosition = new Vector3(share * _scoreGaugeWidth + _borderOffset - MarkerOffset, place.Y, place.Z);
            _rankSign[i].SetActive(false);
        }

        // Matches the current rank, which starts at 0.
        _rankSign[0].SetActive(true);
    }

    public void UpdateScoreText(int totalScore)
    {
        // The score text decides for the whole method: without it, gauge and rank stay as they are
        // too.
        if (!_scoreText.IsAlive())
        {
            return;
        }

        _scoreText.SetNumber(totalScore, "#,0");
        _scoreTextAnimator.Alive()?.Play(ScoreState);
        if (_rankBorder.Length == 0)
        {
            return;
        }

        if (_top_Border > 0)
        {
            // The gauge runs backwards: with a top border of 1,000,000, a score of 250,000 gives
            // 0.75.
            SetGauge(1 - totalScore / _top_Border);
        }

        ReachNextRank(totalScore);
        if (_currentRank != _prevRank)
        {
            ShowGaugeOfRank();
        }

        _prevRank = _currentRank;
    }

    public void UpdateScoreRankingScoreText(int totalScore) => _scoreRankingScoreText.Alive()?.SetNumber(totalScore, "#,0");

    /// <summary>Lets the points that were just won rise beside the score.</summary>
    public void PlayAddScoreAnimation(bool isFeverNow, int addScore, float scoreUpAmount) =>
        _scoreMessagePooler.Alive()?.GetObject(
            isFeverNow ? ScoreMessagePooler.MessageType.Fever : ScoreMessagePooler.MessageType.Normal, addScore, scoreUpAmount, isFeverNow);

    /// <summary>One rank a call: the next one follows with the next points.</summary>
    private void ReachNextRank(int totalScore)
    {
        // With borders 0, 100 and 200 and a score jumping from 50 to 250, this call reaches rank 1
        // and the next one rank 2, so each rank has its own effect.
        for (var rank = _currentRank + 1; rank < _rankBorder.Length; rank++)
        {
            if (_rankBorder[rank] > totalScore)
            {
                continue;
            }

            Show(_rankSign.ElementAtOrDefault(_currentRank), false);
            Show(_rankSign.ElementAtOrDefault(rank), true);
            _rankupEffect.Alive()?.Play(RankUpState);
            _currentRank = rank;
            return;
        }
    }

    private void ShowGaugeOfRank()
    {
        for (var i = 0; i < _gaugeImages.Length; i++)
        {
            // One picture for each rank, and only that of the current rank is enabled.
            SetEnabled(_gaugeImages[i], i == _currentRank);
        }
    }

    private void SetGauge(float value)
    {
        if (_scoreGauge.IsAlive())
        {
            _scoreGauge.Value = value;
        }
    }
}
