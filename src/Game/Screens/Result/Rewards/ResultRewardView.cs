/*
 * Runs the reward screen on top of ResultRewardViewBase. SetScoreData fills the gauge, the luck
 * slots and the reward strip. OnOpenAnimationEnd then counts the score up, with the gauge
 * reporting ranks to ShowRank, and the end of the count plays the reward clip, which calls
 * SetLuckItemEffect. A skip or a close can lead to ShowFinalState before these steps are through,
 * so it sets the final score and reveals the luck itself.
 */
using PBCommonObject;
using Tempolane.Engine;

namespace Vay;

/// <summary>After a live with others: the score runs up a gauge, then its rewards and the players' luck appear.</summary>
public sealed class ResultRewardView : ResultRewardViewBase
{
    private const int HighRank = 4;

    [FromScene] private List<SceneObject> _rankObject;
    [FromScene] private List<string> _rankSEQueName;
    [FromScene] private float _timeToMaximizeGauge = 5;
    [FromScene] private RichText _scoreValueText;
    [FromScene] private ResultRewardGauge _scoreGauge;
    [FromScene] private List<ResultLuckRewardItem> _luckRewardItems;
    [FromScene] private List<ResultLuckRewardItem> _luckRewardItemsRare;
    [FromScene] private List<ResultBonusBoostRatio> _bonusBoostRatio;
    [FromScene] private List<ResultBoostRatio> _boostRatio;
    [FromScene] private SceneObject _luckBonus;
    [FromScene] private SceneObject _noLuck;
    [FromScene] private SceneObject _firstLiveDescription;
    [FromScene] private ParticleSystem _flashEffectTemplate;
    [FromScene] private SceneObject _scoreBonusObj;

    private int _scoreValue;
    private int _resultRankId;
    private float _topBorder;
    private bool _isLuckShown;
    private Tween? _scoreTween;
    private SoundManager.PlaybackContext? _gaugeSEContext;

    protected override string RewardState => "Result_ScoreReward_In_Ani";

    private IEnumerable<ResultLuckRewardItem> LuckItems => _luckRewardItems.Concat(_luckRewardItemsRare);

    public void SetScoreData(ResultScoreData scoreData)
    {
        var context = VolatileContext.Instance;
        (_scoreValue, _topBorder) = (scoreData.Score, scoreData.TopBorder);
        _scoreValueText.SetCount(0);
        _scoreBonusObj.SetActive(ScoreRankingEventModel.GetCurrent() is { IsEmpty: false } ranking && ranking.IsScoreBonusSong(context.SelectedSongInfoId));
        _resultRankId = scoreData.ShownRankId;
        // Once true, the flag is not taken back here by a lower rank. A forced result does not set
        // it.
        context.IsGetSRank |= !scoreData.IsForced && _resultRankId >= HighRank;
        _scoreGauge.SetRankBorder(scoreData);
        _scoreGauge.OnRankChanged = rankId => ShowRank(rankId, playSE: true);
        foreach (var item in LuckItems)
        {
            item.Object.SetActive(false);
            // An id of 0 empties each slot, so that only those filled below are revealed later.
            item.SetItemData(0, 0);
        }

        if (context.IsIngameTutorial || context.IsIngameTutorialRetry)
        {
            ShowTutorialRewards();
        }
        else if (context.ResultInfo is { } result)
        {
            ShowRewards(result);
        }

        _firstLiveDescription.SetActive(context.IsFirstRMK);
        // Has to come last, since it looks at which slots the steps above switched on.
        _noLuck.SetActive(!LuckItems.Any(item => item.Object.ActiveSelf));
    }

    /// <summary>Called by the opening clip; starts the score's run.</summary>
    public void OnOpenAnimationEnd()
    {
        // After a skip the final score already stands, and going on would count again from 0.
        if (IsSkipped)
        {
            return;
        }

        ShowRank(1, playSE: true);
        _gaugeSEContext = SoundManager.Instance.Alive()?.PlayByCueId("SE_Result_ScoreGuage");
        // The bar moves at the same speed for any score: with 5 seconds for the full bar and a top
        // border of 1,200,000, a score of 600,000 takes 5 * 600,000 / 1,200,000 = 2.5 seconds. A
        // top border of 0 gives a run of no length.
        _scoreTween = Tween.Int(0, _scoreValue, _topBorder > 0 ? _timeToMaximizeGauge * _scoreValue / _topBorder : 0, score => ApplyScore(score, useCallback: true))
            .With(Ease.Linear).BoundTo(this).OnEnd(() =>
            {
                ShowFinalScore();
                PlayRewards();
            });
    }

    /// <summary>Called by the reward clip.</summary>
    public void SetLuckItemEffect()
    {
        // Both the clip and ShowFinalState come here; without the flag the flashes and the sound
        // would be played twice.
        if (_isLuckShown)
        {
            return;
        }

        _isLuckShown = true;
        foreach (var item in LuckItems)
        {
            item.ApplyLuckView();
            if (item.IsActive)
            {
                _flashEffectTemplate.Copy(item.Transform).StopAction = ParticleStopAction.Destroy;
            }
        }

        SoundManager.Instance.Alive()?.PlayByCueId("SE_Result_LuckReward");
    }

    protected override void ShowFinalState()
    {
        // Stopped first, so that no further step of the count overwrites the final score.
        _scoreTween?.Stop();
        ShowFinalScore();
        SetLuckItemEffect();
    }

    /// <summary>
    /// Hiding the view in the middle of the count would otherwise leave the gauge sound running.
    /// </summary>
    protected override void OnDisable() => _gaugeSEContext?.Stop();

    private void ShowRewards(LSLiveResult.LSWSLiveResultResp result)
    {
        foreach (var luck in result.LuckRewardList)
        {
            // The slot follows the player's place in PlayerIds: with ids 11, 22 and 33, the luck
            // of 22 goes to place 1 of the rare list if it is a hit, else of the plain one. An
            // unknown id gives -1, for which no slot is found, and the reward is left out.
            var place = Array.IndexOf(VolatileContext.Instance.PlayerIds, luck.PlayerId);
            if ((luck.IsHit ? _luckRewardItemsRare : _luckRewardItems).ElementAtOrDefault(place) is { } item)
            {
                item.Object.SetActive(true);
                item.SetItemData(luck);
            }
        }

        _luckBonus.SetActive(result.LuckBonus > 0);
        foreach (var reward in result.ScoreScaleRewardList.Select(entry => entry.RewardCO).Concat(result.OtherRewardList.Select(entry => entry.RewardCO)))
        {
            Strip.Add(reward);
        }

        _bonusBoostRatio.ForEach(balloon => balloon.Setup());
        _boostRatio.ForEach(balloon => balloon.Setup());
    }

    /// <summary>The tutorial's lives have no room result; they show what the tutorial gives.</summary>
    private void ShowTutorialRewards()
    {
        // Switched on but not filled: it stays an empty frame, yet it keeps _noLuck hidden.
        _luckRewardItems[0].Object.SetActive(true);
        Strip.Add(VolatileContext.Instance switch
        {
            { IsFirstRMK: true } => new CommonObject { ComIdType = ComIdType.Item, ComId = 30010, ComCount = 5 },
            { IsFirstDRD: true } => new CommonObject { ComIdType = ComIdType.Item, ComId = 1010, ComCount = 1000 },
            _ => null,
        });
    }

    private void ShowFinalScore()
    {
        _gaugeSEContext?.Stop();
        // No callback here, so that a border passed by this jump is not announced. The final rank
        // comes from the result, not from the gauge.
        ApplyScore(_scoreValue, useCallback: false);
        ShowRank(_resultRankId, playSE: false);
    }

    private void ApplyScore(int score, bool useCallback)
    {
        _scoreValueText.SetCount(score);
        _scoreGauge.SetScoreValue(score, useCallback);
    }

    private void ShowRank(int rankId, bool playSE)
    {
        _scoreGauge.SetGaugeImage(rankId);
        foreach (var (i, letter) in _rankObject.Index())
        {
            letter.SetActive(rankId == i + 1);
        }

        if (playSE && _rankSEQueName.ElementAtOrDefault(rankId - 1) is { } cue)
        {
            SoundManager.Instance.Alive()?.PlayByCueId(cue);
        }
    }
}
