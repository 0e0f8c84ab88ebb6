/*
 * Animates the event points from their value before the play to the new total. SetEventData fills
 * the texts and calls RunFrom, which tweens to the next reward or the total and calls itself again
 * from there. Every tween step goes through ShowProgress, which draws the gauge and the next
 * reward and plays the effect when a reward is passed. SkipAnimation jumps to the total, and
 * IsAnimationEnd tells when the run is over.
 */
using PBCommonObject;
using Tempolane.Engine;

namespace Vay;

/// <summary>Runs the event points up, one step for each point reward that is reached.</summary>
public sealed class ResultEventProgress : Component
{
    /// <summary>
    /// For each stretch between rewards, however many points it covers.
    /// </summary>
    private const double StepSeconds = 1.5;

    [FromScene] private ResultBonusBoostRatio _bonusBoostRatio;
    [FromScene] private ResultBoostRatio _boostRatio;
    [FromScene] private UITextPro _getPoint;
    [FromScene] private RichText _getPointValue;
    [FromScene] private RichText _totalPointValue;
    [FromScene] private ResultRewardItem _nextRewardItemSingle;
    [FromScene] private ResultRewardItem _nextRewardItemDouble1;
    [FromScene] private ResultRewardItem _nextRewardItemDouble2;
    [FromScene] private SceneObject _nextRewardItemGray;
    [FromScene] private Slider _progressGauge;
    [FromScene] private RichText _progressValueText;
    [FromScene] private Graphic _progressFillImage;
    [FromScene] private UIImage _bannar;
    [FromScene] private RichText _eventName;
    [FromScene] private Animator _rewardGetEff;
    [FromScene] private Color _fillNormal;
    [FromScene] private Color _fillComp;

    private IReadOnlyList<EventPointRewardMasterRecord> _rewards = [];
    /// <summary>
    /// The last reward already passed; a change in it sets off the effect.
    /// </summary>
    private EventPointRewardMasterRecord? _volatilePrevReward;
    private EventPointRewardMasterRecord? _shownReward;
    /// <summary>
    /// Never cleared after the first stretch starts: from then on SetEventData is ignored and
    /// SkipAnimation can act.
    /// </summary>
    private Tween? _pointTween;
    private int _totalPoint;
    /// <summary>
    /// Starts at -1, so that a first value of 0 is still drawn.
    /// </summary>
    private int _shownPoint = -1;

    public bool IsAnimationEnd { get; private set; }

    public void SetEventData(int eventId, int addPoint, int totalPoint)
    {
        if (_pointTween != null)
        {
            return;
        }

        if (!VolatileContext.Instance.IsScoreRankingMode)
        {
            _bonusBoostRatio.Setup();
            _boostRatio.Setup();
        }

        _getPoint.TextId = "TXT_UI@Result_Desc03";
        _getPointValue.Text = MasterManager.GetText("TXT_UI@General_Plus") + CountText.Of(addPoint);
        _totalPointValue.SetCount(totalPoint);
        _eventName.Text = EventModel.Get(eventId).EventName;
        if (EventModel.Get(eventId).Banner.BannerUri is { Length: > 0 } banner)
        {
            // The image is enabled only when it has loaded, so no empty banner shows.
            _bannar.LoadImageUrlAsync(banner, () => _bannar.Enabled = true).Forget("Loading the event's banner");
        }

        (_rewards, _totalPoint) = (MasterManager.EventPointRewardMaster.GetRecords(eventId) ?? [], totalPoint);
        // Set before the run, so that rewards reached in earlier plays don't set off the effect.
        _volatilePrevReward = PreviousAt(totalPoint - addPoint);
        RunFrom(totalPoint - addPoint);
    }

    public void SkipAnimation()
    {
        // Does nothing without a tween; if there was nothing to animate, RunFrom has already
        // marked the end.
        if (_pointTween != null && !IsAnimationEnd)
        {
            IsAnimationEnd = true;
            _pointTween.Stop();
            // Jumping past several rewards plays the effect once, as only the last one reached is
            // compared.
            ShowProgress(_totalPoint);
        }
    }

    /// <summary>
    /// Relies on the rewards being in ascending order of points. Null before the first one.
    /// </summary>
    private EventPointRewardMasterRecord? PreviousAt(int point) => _rewards.TakeWhile(reward => reward.EventPoint <= point).LastOrDefault();

    /// <summary>None when every reward that the player can have is reached.</summary>
    private EventPointRewardMasterRecord? NextAt(int point) =>
        _rewards.FirstOrDefault(reward => reward.EventPoint > point && (!reward.PrimeFlag || PlayerController.Player.PlayerInfoUseCase.IsPrime));

    /// <summary>
    /// With 200 points before, a total of 500 and rewards at 100, 400 and 1000, it runs from 200 to
    /// 400, then from 400 to 500, and stops.
    /// </summary>
    private void RunFrom(int point)
    {
        ShowProgress(point);
        if (point >= _totalPoint || NextAt(point) is not { } next)
        {
            IsAnimationEnd = true;
            return;
        }

        var target = Math.Min(_totalPoint, next.EventPoint);
        _pointTween = Tween.Int(point, target, StepSeconds, ShowProgress).BoundTo(this).OnEnd(() => RunFrom(target));
    }

    private void ShowProgress(int point)
    {
        // Tween steps often repeat a whole number; those are skipped.
        if (point == _shownPoint)
        {
            return;
        }

        _shownPoint = point;
        var (previous, next) = (PreviousAt(point), NextAt(point));
        if (previous != _volatilePrevReward)
        {
            _volatilePrevReward = previous;
            _rewardGetEff.Object.SetActive(true);
            _rewardGetEff.Play("Result_EventItem");
        }

        _nextRewardItemSingle.Object.SetActive(next != null);
        _nextRewardItemDouble1.Object.SetActive(false);
        _nextRewardItemDouble2.Object.SetActive(false);
        _nextRewardItemGray.SetActive(next == null);
        _progressFillImage.Color = next == null ? _fillComp : _fillNormal;
        // With no reward left, the gauge is simply full, and there is no next value to divide by
        // below.
        if (next == null)
        {
            _getPoint.TextId = "TXT_UI@General_Complete";
            _progressGauge.SetSilently(1);
            _progressValueText.Text = "";
            return;
        }

        // The reward's item is filled only when the reward changes, not at each step.
        if (next != _shownReward)
        {
            _shownReward = next;
            // A story counts as the reward only if the first item is absent. Costumes take their
            // count from the second field, and a count of 0 is shown as 1.
            var (type, id) = next is { RewardComId1: 0, RewardStoryInfoId: not 0 } ? (ComIdType.Story, next.RewardStoryInfoId) : (next.RewardComIdType1, next.RewardComId1);
            _nextRewardItemSingle.SetRewardData(type, id, Math.Max(1, type == ComIdType.HeroCostume ? next.RewardComCount2 : next.RewardComCount1));
        }

        // The gauge covers only the stretch between two rewards: at 250 points between 100 and 400
        // it stands at 150/300, half full. The next reward lies above the point and the previous
        // one doesn't, so the divisor is above zero.
        var start = previous?.EventPoint ?? 0;
        _progressGauge.SetSilently((float)(point - start) / (next.EventPoint - start));
        _progressValueText.Text = $"{CountText.Of(point)}/{CountText.Of(next.EventPoint)}";
    }
}
