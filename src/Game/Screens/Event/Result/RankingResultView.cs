/*
 * Runs the two-step result screen that the event ranking and the score ranking have in common. A
 * derived view calls Begin first, which stores the rewards and hides both OK buttons, then either
 * counts on the ranking panel and ends with FinishCount, or goes straight to ShowRewardsAsync. The
 * ranking OK button leads on to ShowRewardsAsync, which hands each reward to the derived Reveal,
 * and the reward OK button leads to CloseScene. _currentSe is shared with the derived views and
 * holds the sound that the next step has to cut.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>What both ranking results share: a panel that counts the rank, then one where the rewards appear one by one.</summary>
public abstract class RankingResultView : Component
{
    protected const string LabelCue = "SE_Result_RootRelease_Logo";

    private const float WidthPerReward = 280;
    private const float NarrowestPanel = 880;
    private const float WidestPanel = 1480;

    [FromScene] protected ZRNEventRankingResultSceneController _mainScene;
    [FromScene] protected UITextPro _rankingNormal;
    [FromScene] protected UITextPro _point;
    [FromScene] protected Transform _rewardItemContent;
    [FromScene] protected Transform _rewardLavelContent;
    [FromScene(Optional = true)] protected float _rankingPanelWaitTime = 2;
    [FromScene(Optional = true)] protected float _rewardItemWaitTime = 0.5f;
    [FromScene(Optional = true)] protected float _countDownWaitTimeTop3 = 0.5f;
    [FromScene(Optional = true)] protected float _countDownWaitTimeTop10 = 0.25f;
    [FromScene] private UIImage _banner;
    [FromScene] private UITextPro _eventName;
    [FromScene] private UIButton _rankingOkButton;
    [FromScene] private UIButton _rewardOkButton;
    [FromScene] private SceneObject _rankingPanel;
    [FromScene] private SceneObject _rewardPanel;
    [FromScene] private ParticleSystem _particleKamihubuk;
    [FromScene] private EventRankingRewardItemCell _eventRankingRewardItemCellPrefab;

    protected List<RewardModel> _allRewardList = [];
    protected SoundManager.PlaybackContext? _currentSe;

    private readonly HeldBanks _sounds = new();
    private BannerModel? _bannerModel;

    /// <summary>
    /// The setter switches both panels, so one is on and the other off after each assignment; the
    /// getter looks at the ranking panel alone.
    /// </summary>
    public bool RankingVisibled
    {
        get => _rankingPanel.ActiveSelf;
        set
        {
            _rankingPanel.SetActive(value);
            _rewardPanel.SetActive(!value);
        }
    }

    public bool RewardVisibled { get => !RankingVisibled; set => RankingVisibled = !value; }

    public void AnimatorEvent_Opened() => _mainScene.AnimatorEvent_Opened();

    public void AnimatorEvent_Closed() => _mainScene.AnimatorEvent_Closed();

    /// <summary>
    /// The ranking button is tried only when the reward button did not take the key, so one press
    /// never triggers both steps.
    /// </summary>
    public void OnPressBackKeyMethod()
    {
        if (!EventSystemUtility.ClickIfUsable(_rewardOkButton))
        {
            EventSystemUtility.ClickIfUsable(_rankingOkButton);
        }
    }

    /// <summary>
    /// Gives null when there is no sound manager, which is why callers stop a sound with a null
    /// check.
    /// </summary>
    protected static SoundManager.PlaybackContext? Play(string cueId) => SoundManager.Instance?.PlayByCueId(cueId);

    protected abstract void CloseScene();

    /// <summary>Whether the reward stands in the second row.</summary>
    protected abstract bool IsBelow(RewardModel reward, int index);

    /// <summary>Adds the cell of one reward, with its sound and effect.</summary>
    protected abstract void Reveal(RewardModel reward, int index);

    protected override void OnWake()
    {
        _sounds.Load("SE_RESULT");
        _rankingOkButton.OnAcceptedClickAsObservable().Subscribe(_ => OnRankingOk()).AddTo(this);
        _rewardOkButton.OnAcceptedClickAsObservable().Subscribe(_ => CloseScene()).AddTo(this);
    }

    protected override void OnDestroy()
    {
        // The sound may still be running when the view goes, for instance a loop, so it is stopped
        // before its bank is released.
        _currentSe?.Stop();
        _sounds.Release();
    }

    /// <summary>
    /// Has to run before any count or reveal. The list is kept by reference, and both buttons stay
    /// hidden until FinishCount or the end of ShowRewardsAsync shows its own.
    /// </summary>
    protected void Begin(string eventName, BannerModel banner, List<RewardModel> rewards)
    {
        _rankingOkButton.SetActive(false);
        _rewardOkButton.SetActive(false);
        (_allRewardList, _bannerModel, _eventName.Text) = (rewards, banner, eventName);
        _banner.LoadBanner(banner);
    }

    protected void FinishCount()
    {
        _particleKamihubuk.Play();
        Play("SE_ranking_craker");
        _banner.LoadBanner(_bannerModel, keepsPicture: true);
        // The button appears only now, so the reward step cannot be started from it while the rank
        // is still counting.
        _rankingOkButton.SetActive(true);
    }

    protected EventRankingRewardItemCell AddCell(RewardModel reward, Transform parent)
    {
        var cell = _eventRankingRewardItemCellPrefab.Copy(parent);
        cell.Setup(reward, isNewLine: false);
        return cell;
    }

    /// <summary>Waits that long, and at least one frame.</summary>
    protected Task Pause(float seconds) => Wait.Seconds(seconds, DestroyToken);

    protected async Task ShowRewardsAsync()
    {
        RewardVisibled = true;
        _rewardItemContent.DestroyChildren();
        _rewardLavelContent.DestroyChildren();
        // With these limits 3 rewards ask for 840 and get 880, 4 get 1120, 5 get 1400, and from 6
        // on (1680) the width stays at 1480.
        _rewardPanel.Rect.Width = Math.Clamp(_allRewardList.Count * WidthPerReward, NarrowestPanel, WidestPanel);
        var list = _rewardItemContent.Object.GetInParents<ScrollArea>()!;

        // Until the button that goes on is there, an impatient Enter would explain a reward.
        var panel = _rewardPanel.GetOrAdd<AlphaGroup>();
        panel.Interactable = false;
        try
        {
            foreach (var (index, reward) in _allRewardList.Index())
            {
                Reveal(reward, index);

                // The newest reward stays in view; it has a place once the frame is laid out.
                await Wait.Frame(DestroyToken);
                list.VerticalPosition = 0;
                await Pause(_rewardItemWaitTime);
            }
        }
        finally
        {
            // This also runs when a wait is cancelled or Reveal throws, so the panel is not left
            // locked. The button may be destroyed by then, hence the Alive check.
            panel.Interactable = true;
            _rewardOkButton.Alive()?.SetActive(true);
        }
    }

    private void OnRankingOk()
    {
        // Without rewards the second panel would be empty, so the scene closes at once.
        if (_allRewardList.Count == 0)
        {
            CloseScene();
            return;
        }

        // After a top rank this is the looping fireworks sound, which would otherwise go on under
        // the rewards.
        _currentSe?.Stop();
        ShowRewardsAsync().Forget("Showing the ranking rewards");
    }
}
