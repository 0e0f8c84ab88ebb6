/*
 * Ties a toggle to one reward and reports that reward's number when the toggle goes on. Init comes
 * first and subscribes once; Setup and SetEmpty then change what the item holds.
 */
using PBCommonLogbo;
using PBCommonObject;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>One of the three rewards that can be reserved for the next login.</summary>
public sealed partial class LoginBonusItem : Component
{
    private readonly RewardModel _rewardModel = new();

    [FromScene] private Toggle _toggle;
    [FromScene] private RewardIcon _rewardIcon;
    [FromScene] private UITextPro _textCount;
    [FromScene] private UITextPro _textName;

    private LogboReserveRewardNo _rewardNo;

    public Action<LogboReserveRewardNo>? OnToggleOn { get; set; }

    public void Init(ToggleGroup toggleGroup)
    {
        _rewardNo = LogboReserveRewardNo.Invalid;
        _toggle.Group = toggleGroup;
        // The number is read when the toggle changes, so a later Setup needs no new subscription.
        // Going off is filtered out, so a switch within the group reports just the new choice.
        _toggle.Changed.AsObservable().Where(isOn => isOn).Subscribe(_ => OnToggleOn?.Invoke(_rewardNo)).AddTo(this);
    }

    public void Setup(LogboReserveRewardNo rewardNo, ComIdType type, int id, int count, bool isOn)
    {
        _rewardNo = rewardNo;
        _rewardIcon.SetEmpty(releaseLoadIcon: true);
        _rewardModel.SetId(type, id, count);
        _rewardIcon.Setup(_rewardModel);
        _textCount.RichText.SetText(count);
        _textName.Text = _rewardModel.Name;
        // Set silently, so that showing the current choice is not reported as a pick by the
        // player.
        _toggle.SetSilently(isOn);
    }

    /// <summary>
    /// Leaves the texts and the toggle as they were until the next Setup.
    /// </summary>
    public void SetEmpty()
    {
        _rewardNo = LogboReserveRewardNo.Invalid;
        _rewardIcon.SetEmpty(releaseLoadIcon: true);
        _rewardModel.Reset();
    }
}
