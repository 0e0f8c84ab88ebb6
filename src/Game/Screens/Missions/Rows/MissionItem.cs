/*
 * Shows one mission in a scrolling list whose cells can be set up again for another mission. Setup
 * drops the old button subscriptions, fills the reward, progress, time limit and labels, and
 * subscribes the buttons anew for the given mission. Presses go to the callbacks passed to Setup,
 * with the mission's id. SetupOnResult builds on Setup and then hides what can be pressed. Between
 * setups, OnUpdate keeps the remaining time current.
 */
using PBCommonMission;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>A mission with its reward, progress and buttons.</summary>
public abstract partial class MissionItem : ListScrollerCellView
{
    /// <summary>
    /// A limit date with this value is treated like 0, as no deadline.
    /// </summary>
    private const long NoDeadline = 32503647600;
    private const string StartDashTitleId = "TXT_GEN@MissionTitle_EventStartDash";

    [FromScene] private UIImage _itemIcon;
    [FromScene] private UITextPro _itemCountText;
    [FromScene] private SceneObject _progressRoot;
    [FromScene] private Slider _progress;
    [FromScene] private SceneObject _progressClear;
    [FromScene] private UITextPro _progressText;
    [FromScene] private SceneObject _clear;
    [FromScene] private UITextPro _limitText;
    [FromScene] private UITextPro _titleText;
    [FromScene] private UITextPro _descriptionText;
    [FromScene] private SceneObject _newObject;
    [FromScene] private SceneObject _randomObject;
    [FromScene] private SceneObject _primeObject;
    [FromScene] private UIButton _relotteryRandomButton;
    [FromScene] private UIButton _receiveButton;
    [FromScene] private SceneObject _receivedButton;
    [FromScene(Optional = true)] private SceneObject? _grayOut;
    [FromScene(Optional = true)] private ZRNCallItemDialog? _callItemDialog;

    /// <summary>
    /// Holds the button subscriptions of the mission now shown. Clear disposes them but leaves the
    /// collection usable for the next Setup.
    /// </summary>
    protected readonly CompositeDisposable _disposables = [];

    private readonly TickingText _limit = new();
    private Action<int>? _onReceiveButton;
    private Action<int>? _onRelotteryButton;
    private string _lastItemAssetName = "TEX_Common_GeneralImage";

    public virtual void Setup(MissionModel mission, Action<int>? onReceive, Action<int>? onRelottery, bool isRelottery)
    {
        // Must come before SetupButtons. Otherwise a cell used again would keep its old
        // subscriptions, and one press would also report the earlier mission's id.
        _disposables.Clear();
        (_onReceiveButton, _onRelotteryButton) = (onReceive, onRelottery);
        ShowReward(mission.Reward);
        ShowProgress(mission);
        ShowLimit(mission);
        _titleText.TextId = mission.TitleTextId;
        _descriptionText.Text = mission.GetDesc();
        _newObject.SetActive(mission.IsNew);
        _primeObject.SetActive(mission.IsPrime);
        _randomObject.SetActive(mission.IsRandom);
        SetupButtons(mission, isRelottery);
        _receivedButton.SetActive(mission.IsReceived);
        _grayOut?.SetActive(mission.IsReceived);
    }

    /// <summary>Shows the mission on the live's result, without anything to press.</summary>
    public virtual void SetupOnResult(MissionModel mission)
    {
        // The hiding has to follow this call, because Setup switches these objects on according to
        // the mission. The missing callbacks are harmless, as the handlers check for null.
        Setup(mission, null, null, isRelottery: true);
        _limitText.Object.SetActive(false);
        _receiveButton.SetActive(false);
        _receivedButton.SetActive(false);
        _relotteryRandomButton.SetActive(false);
        _newObject.SetActive(false);
    }

    protected override void OnUpdate() => _limit.Tick();

    /// <summary>
    /// A disabled cell loses its button handlers, so it needs another Setup before its buttons
    /// respond again.
    /// </summary>
    protected override void OnDisable() => _disposables.Clear();

    protected override void OnDestroy() => _disposables.Clear();

    private void ShowReward(RewardModel reward)
    {
        _itemIcon.LoadIfChanged(ref _lastItemAssetName, reward.IconImageAsset);
        if (_callItemDialog != null)
        {
            _callItemDialog.rewardModel = reward;
            _callItemDialog.Init();
        }

        _itemCountText.RichText.SetCount(reward.Count);
    }

    private void ShowProgress(MissionModel mission)
    {
        var isDone = mission.IsCleared || mission.IsReceived;
        _clear.SetActive(isDone);
        _progressRoot.SetActive(mission.IsViewCount);
        if (mission.IsViewCount)
        {
            (_progress.Min, _progress.Max, _progress.Value) = (0, mission.ClearCount, mission.Count);
            // The count is capped for the text, so 12 of 10 reads as 10/10.
            _progressText.Text = $"{CountText.Of(Math.Min(mission.Count, mission.ClearCount))}/{CountText.Of(mission.ClearCount)}";
            _progressClear.SetActive(isDone);
        }
    }

    private void ShowLimit(MissionModel mission)
    {
        // An event mission shows its deadline only if it counts as limited in time; the other
        // types need just a real date. Missions with the start dash title show none.
        var hasLimit = mission.ClearLimitDate is not (0 or NoDeadline) && mission.TitleTextId != StartDashTitleId
            && (mission.MissionType != MissionType.Event || mission.IsLimitedTime());
        _limitText.Object.SetActive(hasLimit);
        // The text is built in a callback, so that Tick can renew the remaining time without
        // another Setup.
        _limit.Show(() => _limitText.Text = hasLimit ? ServerDateTime.GetRemainingTimeStringDayToMinute(mission.ClearLimitDate) : "");
    }

    private void SetupButtons(MissionModel mission, bool isRelottery)
    {
        // A new draw is offered for a random mission that is neither cleared nor received, and
        // only if both the caller and the mission itself allow it.
        var canChange = mission is { IsRandom: true, IsCleared: false, IsReceived: false } && isRelottery && mission.CanRelottery();
        _relotteryRandomButton.Interactable = canChange;
        _relotteryRandomButton.SetActive(canChange);
        _disposables.Add(_relotteryRandomButton.OnAcceptedClickAsObservable().Subscribe(_ => _onRelotteryButton?.Invoke(mission.Id)));
        // Tied to IsCleared alone, while the received mark in Setup follows IsReceived.
        _receiveButton.SetActive(mission.IsCleared);
        _disposables.Add(_receiveButton.OnAcceptedClickAsObservable().Subscribe(_ => _onReceiveButton?.Invoke(mission.Id)));
    }
}

/// <summary>
/// The plain row, which uses the shared behaviour unchanged; MissionItem is abstract and cannot be
/// placed itself.
/// </summary>
public sealed class MissionItemNormal : MissionItem;
