/*
 * Fills the panel with the player's best record for a song in the current score ranking: counts,
 * rank, distance to the next rank and a slider. Init can be repeated for another song, whereas
 * SetUpButton only connects the back and reward buttons. Without a record, Init works on an empty
 * one, so the labels are still overwritten.
 */
using System.Globalization;
using PBCommonScoreRanking;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The player's record in the running score ranking. It stands in the deck's place, since all play that song with the same power.</summary>
public sealed partial class ZRNSongSelectDetailScoreRanking : Component
{
    /// <summary>
    /// The bottom of the ranking, used for a record that was not played; it puts the slider at 0.
    /// </summary>
    private const float LastPercent = 100;

    [FromScene] private RichText _hiscoreText;
    [FromScene] private RichText _rankText;
    [FromScene] private RichText _comboPerfectText;
    [FromScene] private RichText _comboGreatText;
    [FromScene] private RichText _comboGoodText;
    [FromScene] private RichText _comboMissText;
    [FromScene] private RichText _comboMaxText;
    [FromScene] private RichText _nextRankSegmentText;
    [FromScene] private Slider _scoreSlider;
    [FromScene] private UIButton _backButton;
    [FromScene] private UIButton _webButton;
    [FromScene] private SceneObject _scoreRankingIcon;
    [FromScene] private ZRNReplayDifficulty _difficulty;

    public Action? OnBack { get; set; }

    /// <summary>A rank in hundredths of a percent as the percentage that is shown; the best is 0.1.</summary>
    public static float PercentOf(int rank) => Math.Max(rank * 0.01f, 0.1f);

    /// <summary>
    /// Call once: each further call adds another subscription, and a press would then run its
    /// action several times.
    /// </summary>
    public void SetUpButton()
    {
        _backButton.OnAcceptedClickAsObservable().Subscribe(_ => OnBack?.Invoke()).AddTo(this);
        _webButton.OnAcceptedClickAsObservable().Subscribe(_ => EventNotice.Open(WebUrlHelper.ConvertToGameAbsoluteUrl(RewardPage()), Object, EventNotice.RewardsTitle)).AddTo(this);
    }

    public void SetScoreEventIconActive(bool isActive) => _scoreRankingIcon.SetActive(isActive);

    public void Init(int songId)
    {
        SetScoreEventIconActive(true);
        // Without a reward page there is nothing to open, so the button is hidden.
        _webButton.SetActive(!string.IsNullOrEmpty(RewardPage()));
        var found = ScoreRankingEventModel.FindBest(songId);
        var record = found ?? new ScoreRankingData();
        _hiscoreText.SetCount(record.Score);
        _comboPerfectText.SetCount(record.PerfectCount);
        _comboGreatText.SetCount(record.GreatCount);
        _comboGoodText.SetCount(record.GoodCount);
        _comboMissText.SetCount(record.MissCount);
        _comboMaxText.SetCount(record.MaxCombo);

        // Whoever leads has no next rank.
        _nextRankSegmentText.Text = record.PlayedFlg && record.NextRankPoint > record.Score ? CountText.Of(record.NextRankPoint - record.Score) : "-";
        // Rank 2500 becomes 25 percent. Rank 5 would be 0.05 and is raised to 0.1.
        var percent = record.PlayedFlg ? PercentOf(record.Rank) : LastPercent;
        _rankText.Text = found is { PlayedFlg: false } ? "-" : percent.ToString("F1", CultureInfo.InvariantCulture);
        // Turned round so that a better rank fills more: 25 percent gives 0.75, and the best
        // possible, 0.1 percent, gives 0.999.
        _scoreSlider.SetSilently(1 - percent / LastPercent);
        _difficulty.Object.SetActive(record.PlayedFlg);
        _difficulty.Setup(record.Difficulty);
    }

    private static string RewardPage() => ScoreRankingEventModel.GetCurrent().RewardBanner.BannerActionParam;
}
