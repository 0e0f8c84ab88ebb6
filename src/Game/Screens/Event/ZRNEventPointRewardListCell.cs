/*
 * Shows one row of the point reward list and lets a player without prime open the offer from a
 * locked reward. Setup fills in the reward and the lock button; the list then sets the points, the
 * text and the state through the properties.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>A reward for event points, with the points that it needs.</summary>
public sealed class ZRNEventPointRewardListCell : ListScrollerCellView
{
    [FromScene] private RewardItem _rewardItem;
    [FromScene] private UITextPro _point;
    [FromScene] private ActiveSwitcher _switcher;
    [FromScene] private UITextPro _disableText;
    [FromScene] private UIButton _disableButton;
    [FromScene] private PrimeAppealDialog _primeAppealDialogPrefab;

    /// <summary>The groups of the switcher.</summary>
    public enum State { Ahead, Next, Disabled }

    public RewardItem RewardItem => _rewardItem;

    public UITextPro Point => _point;

    /// <summary>
    /// Switched with the number of a State, so the order of that enum must match the order of the
    /// groups.
    /// </summary>
    public ActiveSwitcher Switcher => _switcher;

    public UITextPro DisableText => _disableText;

    public void Setup(RewardModel reward, bool primeFlag)
    {
        _rewardItem.Setup(reward, isNewLine: false);
        // Set on every call, so a lock from an earlier reward does not linger on the cell.
        _disableButton.SetActive(primeFlag && !PrimeOffer.IsPrime);
    }

    public void OnClickPrimeLockButton()
    {
        // The pattern also fails for a missing model, so an empty or already received reward opens
        // no offer.
        if (_rewardItem.Icon.Model is { Received: false })
        {
            PrimeOffer.Appeal(this, _primeAppealDialogPrefab, () => PrimeOffer.VisitStoreAsync(DestroyToken));
        }
    }

    protected override void OnWake() => _disableButton.OnAcceptedClickAsObservable().Subscribe(_ => OnClickPrimeLockButton()).AddTo(this);
}
