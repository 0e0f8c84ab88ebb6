/*
 * Fills one list row from a ViewModel and reports button presses with the id of the mission it
 * shows. Initialize subscribes to the buttons, while Setup can run again whenever the row takes
 * another mission. The handlers read _missionId and the callbacks at the moment of the press, so
 * they follow the latest Setup. What is visible depends on three facts: current against target
 * value, received, and released.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>One hero mission: reward, progress, and the button that fits its state.</summary>
public sealed class ZRNHeroInformationMissionListCell : ListScrollerCellView
{
    [FromScene] private SceneObject _clearStamp;
    [FromScene] private UIImage _itemIcon;
    [FromScene] private UITextPro _itemInfo;
    [FromScene] private UITextPro _missionDescription;
    [FromScene] private SceneObject _progressBarRoot;
    [FromScene] private Slider _progressBar;
    [FromScene] private UITextPro _progressValue;
    [FromScene] private UIButton _receiveButton;
    [FromScene] private UIButton _challengeButton;
    [FromScene] private SceneObject _overlay;
    [FromScene] private SceneObject _releaseCondisionsRoot;
    [FromScene] private UITextPro _releaseCondisionsDescription;

    private int _missionId;

    public Action<int>? OnClickReceiveButton { get; set; }

    public Action<int>? OnClickChallengeButton { get; set; }

    /// <summary>
    /// Call this once for each cell: a second call would add a second pair of subscriptions, and
    /// one press would invoke its callback twice.
    /// </summary>
    public void Initialize()
    {
        _receiveButton.OnAcceptedClickAsObservable().Subscribe(_ => OnClickReceiveButton?.Invoke(_missionId)).AddTo(this);
        _challengeButton.OnAcceptedClickAsObservable().Subscribe(_ => OnClickChallengeButton?.Invoke(_missionId)).AddTo(this);
    }

    /// <summary>
    /// A released mission at 1 of 2 shows a half-full bar and the challenge button. At 1 of 1 it
    /// shows the stamp and the receive button, and once received it loses the bar and both buttons
    /// and gains the overlay.
    /// </summary>
    public void Setup(ViewModel mission)
    {
        _missionId = mission.MissionId;
        DiaplayClearStamp(mission.CanReceive);
        SetItemNum(mission.ItemInfo);
        SetMissionDescription(mission.MissionDescription);
        DisplayProgressBar(!mission.IsReceived);
        SetProgress(mission.TargetValue, mission.CurrentValue);
        DisplayReceiveButton(mission.CanReceive && !mission.IsReceived);
        DisplayChallengeButton(!mission.CanReceive);
        DisplayOverlay(!mission.IsReleased || mission.IsReceived);
        DisplayReleaseConditions(!mission.IsReleased);
        SetReleaseConditionDescription(mission.ReleaseConditionDescription);
    }

    public void SetItemNum(string text) => _itemInfo.Text = text;

    public void SetMissionDescription(string text) => _missionDescription.Text = text;

    public void SetReleaseConditionDescription(string text) => _releaseCondisionsDescription.Text = text;

    public void LoadItemIconImage(string assetName) => _itemIcon.LoadImage(assetName);

    public void DiaplayClearStamp(bool isShown) => _clearStamp.SetActive(isShown);

    public void DisplayProgressBar(bool isShown) => _progressBarRoot.SetActive(isShown);

    public void DisplayReceiveButton(bool isShown) => _receiveButton.SetActive(isShown);

    public void DisplayChallengeButton(bool isShown) => _challengeButton.SetActive(isShown);

    public void DisplayOverlay(bool isShown) => _overlay.SetActive(isShown);

    public void DisplayReleaseConditions(bool isShown) => _releaseCondisionsRoot.SetActive(isShown);

    public void SetProgress(int target, int current)
    {
        // The cast comes before the division to keep the fraction: 1 of 2 gives 0.5, not 0. A
        // target of 0 is divided as 1, so 0 of 0 gives 0 and not NaN, while the text still reads
        // 0/0.
        _progressBar.Value = (float)current / (target == 0 ? 1 : target);
        _progressValue.Text = $"{current}/{target}";
    }

    public sealed class ViewModel
    {
        public int MissionId;
        public int ItemId;
        public string ItemInfo = "";
        public string MissionDescription = "";
        public int TargetValue;
        public int CurrentValue;
        public bool IsReceived;
        public bool IsReleased;
        public string ReleaseConditionDescription = "";

        /// <summary>
        /// Stays true after the reward was taken, so whoever offers the reward must test IsReceived
        /// as well. A target of 0 is met at a current value of 0.
        /// </summary>
        public bool CanReceive => CurrentValue >= TargetValue;

        /// <summary>
        /// An id without a record gives an empty name.
        /// </summary>
        public string ItemImageAssetName => MasterManager.ItemInfoMaster.Records.GetValueOrDefault(ItemId)?.ImageAsset ?? "";
    }
}
