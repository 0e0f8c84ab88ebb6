/*
 * Counts an event rank down to the player's place and then relies on the base class for the
 * rewards. Setup chooses between CountAsync and going straight to the rewards. For each number
 * CountAsync calls ShowPodiumAsync up to place 3 and ShowNumberAsync above it, and both switch
 * panels through ShowRankPanel. What is active in the scene doubles as state: ShowNumberAsync
 * reads it to tell whether the count has just entered a new range.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>The result of an event: the rank counts down, with fireworks for the best three.</summary>
public sealed class ZRNEventRankingResultMainView : RankingResultView
{
    [FromScene] private UITextPro _rankingTop500;
    [FromScene] private Transform _rankingLavelContent;
    [FromScene] private SceneObject _rankingTop1Panel;
    [FromScene] private SceneObject _rankingTop2Panel;
    [FromScene] private SceneObject _rankingTop3Panel;
    [FromScene] private SceneObject _rankingTop500Panel;
    [FromScene] private SceneObject _rankingNormalPanel;
    [FromScene] private ParticleSystem _particleKirakiraNormal;
    [FromScene] private ParticleSystem _particleSpotLight;
    [FromScene] private ParticleSystem _particleHanabi_01;
    [FromScene] private ParticleSystem _particleHanabi_02;
    [FromScene] private ParticleSystem _particleFlash_01;
    [FromScene] private ParticleSystem _particleFlash_02;
    [FromScene] private ParticleSystem _particleFlash_03;
    [FromScene(Optional = true)] private int _rankingSilverThreshold = 25000;
    [FromScene(Optional = true)] private int _rankingGoldThreshold = 500;
    [FromScene(Optional = true)] private int _rankingTop100Threshold = 100;

    private EventModel _model = null!;

    /// <summary>
    /// Read through the model, so Setup must have stored it first.
    /// </summary>
    private int Rank => _model.MyRanking.Rank;

    public Task Setup(EventModel model)
    {
        _model = model;
        Begin(model.EventName, model.Banner, model.DeliveredRankingRewards.Get());
        // With the default threshold, ranks 1 to 25000 are counted; rank 0 and ranks from 25001 on
        // go straight to the rewards.
        return Rank > 0 && Rank <= _rankingSilverThreshold ? CountAsync() : ShowRewardsAsync();
    }

    /// <summary>
    /// Puts only the label rewards on the ranking panel, one per pause. It reads the list that
    /// Begin stores, and it drops the sounds that AddLabel returns, so _currentSe keeps what it
    /// held.
    /// </summary>
    public async Task ShowRankingLabel()
    {
        foreach (var label in _allRewardList.Where(reward => reward.IsProfLabel))
        {
            AddLabel(label, _rankingLavelContent);
            await Pause(_rewardItemWaitTime);
        }
    }

    protected override void CloseScene() => _mainScene.CloseScene();

    /// <summary>
    /// The position plays no part here: a label goes to the second row wherever it stands in the
    /// list.
    /// </summary>
    protected override bool IsBelow(RewardModel reward, int index) => reward.IsProfLabel;

    protected override void Reveal(RewardModel reward, int index)
    {
        if (IsBelow(reward, index))
        {
            _currentSe = AddLabel(reward, _rewardLavelContent);
        }
        else
        {
            AddCell(reward, _rewardItemContent).PlayParticleReward();
            _currentSe = Play("RankStart");
        }
    }

    /// <summary>
    /// The active flag serves as the mark that the effect has started, so repeated calls during a
    /// count do not restart it.
    /// </summary>
    private static void ShowAndPlay(ParticleSystem effect)
    {
        if (!effect.Object.ActiveSelf)
        {
            effect.Object.SetActive(true);
            effect.Play();
        }
    }

    private SoundManager.PlaybackContext? AddLabel(RewardModel label, Transform parent)
    {
        var cell = AddCell(label, parent);
        // By default rank 501 gets the silver halo and rank 500 the gold one.
        if (Rank > _rankingGoldThreshold)
        {
            cell.PlayParticleHaloSlver();
        }
        else
        {
            cell.PlayParticleHaloGold();
        }

        return Play(LabelCue);
    }

    private async Task CountAsync()
    {
        RankingVisibled = true;
        ShowRankPanel(_rankingNormalPanel);
        _point.Text = CountText.Of(_model.MyRanking.Point);
        // The count's starting number stands on the panel during the opening pause.
        _rankingNormal.Text = CountText.Of(_rankingSilverThreshold);
        await Pause(_rankingPanelWaitTime);
        foreach (var shown in RankCount.Ranks(_rankingSilverThreshold, Rank, _rankingGoldThreshold, _rankingTop100Threshold))
        {
            await (shown <= 3 ? ShowPodiumAsync(shown) : ShowNumberAsync(shown));
            // This wait comes on top of the one inside ShowPodiumAsync. By default place 3 lasts
            // 0.5 + 0.25 seconds, numbers 4 to 10 last 0.25, and places 1 and 2 last 0.5 and a
            // frame. Numbers above 10 pass at about a frame each.
            await Pause(shown is >= 3 and <= 10 ? _countDownWaitTimeTop10 : 0);
        }

        // Must come before PlayFireworks, which puts its own loop into _currentSe; stopping
        // afterwards would silence the fireworks.
        _currentSe?.Stop();
        if (Rank <= 3)
        {
            PlayFireworks();
        }

        FinishCount();
    }

    private Task ShowPodiumAsync(int place)
    {
        // The caller passes nothing above 3, so the last arm stands for place 3.
        var (cueId, panel) = place switch
        {
            1 => ("SE_ranking_countdown_H1", _rankingTop1Panel),
            2 => ("SE_ranking_countdown_H2", _rankingTop2Panel),
            _ => ("SE_ranking_countdown_H3", _rankingTop3Panel),
        };
        _currentSe?.Stop();
        _currentSe = Play(cueId);
        ShowRankPanel(panel);
        return Pause(_countDownWaitTimeTop3);
    }

    private async Task ShowNumberAsync(int shown)
    {
        var isGold = shown <= _rankingGoldThreshold;
        // Has to be read before ShowRankPanel changes the panels. At a gold threshold of 500, the
        // number 500 finds the gold panel off and enters the range, while 499 finds it on and only
        // changes the text. The normal panel is already on before the count, so the sparkle effect
        // marks that range instead.
        var entersRange = isGold ? !_rankingTop500Panel.ActiveSelf : !_particleKirakiraNormal.Object.ActiveSelf;
        ShowRankPanel(isGold ? _rankingTop500Panel : _rankingNormalPanel);
        (isGold ? _rankingTop500 : _rankingNormal).Text = CountText.Of(shown);
        if (!entersRange)
        {
            return;
        }

        if (!isGold)
        {
            ShowAndPlay(_particleKirakiraNormal);
        }

        // The cue for the new range is not kept, so later stops leave it alone. The counter sound
        // that follows a frame later goes into _currentSe and is cut at the next range, at the
        // podium or at the end.
        _currentSe?.Stop();
        Play(isGold ? "SE_ranking_countdown_M" : "SE_ranking_countdown_L");
        await Pause(0);
        _currentSe = Play("SE_ranking_counter");
    }

    /// <summary>
    /// Leaves only the given panel active among the five.
    /// </summary>
    private void ShowRankPanel(SceneObject shown)
    {
        foreach (var panel in (ReadOnlySpan<SceneObject>)[_rankingNormalPanel, _rankingTop500Panel, _rankingTop3Panel, _rankingTop2Panel, _rankingTop1Panel])
        {
            panel.SetActive(panel == shown);
        }
    }

    /// <summary>
    /// Called only for ranks 1 to 3, so the last flash belongs to place 3. The loop is kept in
    /// _currentSe, so that the OK button or OnDestroy can end it.
    /// </summary>
    private void PlayFireworks()
    {
        _particleSpotLight.Play();
        ShowAndPlay(_particleHanabi_01);
        ShowAndPlay(_particleHanabi_02);
        Play("SE_ranking_fireworks");
        _currentSe = Play("SE_ranking_fireworks_loop");
        (Rank == 1 ? _particleFlash_01 : Rank == 2 ? _particleFlash_02 : _particleFlash_03).Play();
    }
}
