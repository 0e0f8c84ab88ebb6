/*
 * Counts the player's place in a score ranking as a percentage, then uses the base class for the
 * rewards. Setup looks up the player's entry by the ranking's id and skips the count when there is
 * none. Rewards are split over the two rows by their position alone.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>The result of a score ranking: the player's place counts down as a percentage.</summary>
public sealed class ZRNScoreRankingResultMainView : RankingResultView
{
    [FromScene(Optional = true)] private int _rewardColumnCount = 6;

    public async Task Setup(ScoreRankingEventModel model)
    {
        Begin(model.EventName, model.Banner, model.DeliveredRankingRewards.Get());
        if (ScoreRankingEventModel.HighScoreRankingDataList.Find(data => data.ScoreRankingId == model.Id) is not { } entry)
        {
            await ShowRewardsAsync();
            return;
        }

        RankingVisibled = true;
        _point.Text = CountText.Of(entry.Score);
        await Pause(_rankingPanelWaitTime);
        _currentSe = Play("SE_ranking_counter");
        foreach (var shown in RankCount.Percentages(Math.Max(0, entry.Rank)))
        {
            _rankingNormal.Text = RankCount.PercentText(shown);
            // Slows down near the goal. For a rank of 20, by default 30 to 24 wait 0.25 seconds
            // each and 23 to 21 wait 0.5; anything higher, and 20 itself, takes about a frame.
            await Pause((shown - entry.Rank) switch { >= 1 and <= 3 => _countDownWaitTimeTop3, >= 4 and <= 10 => _countDownWaitTimeTop10, _ => 0 });
        }

        _currentSe?.Stop();
        // Lifts the input guard before FinishCount shows the button that needs it.
        AnimatorEvent_Opened();
        FinishCount();
    }

    protected override void CloseScene() => _mainScene.CloseScoreRankingScene();

    /// <summary>
    /// With 6 columns, indexes 0 to 5 fill the first row and index 6 starts the second.
    /// </summary>
    protected override bool IsBelow(RewardModel reward, int index) => index >= _rewardColumnCount;

    protected override void Reveal(RewardModel reward, int index)
    {
        AddCell(reward, IsBelow(reward, index) ? _rewardLavelContent : _rewardItemContent).PlayParticleHaloSlver();
        _currentSe = Play(LabelCue);
    }
}
