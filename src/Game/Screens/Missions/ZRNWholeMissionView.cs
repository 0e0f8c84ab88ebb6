using System.Numerics;
using PBCommonMission;
using Tempolane.Engine;

namespace Vay;

/// <summary>The home's gauge of the missions that all players count towards together.</summary>
public sealed partial class ZRNWholeMissionView : Component
{
    private readonly SortedDictionary<int, List<MissionModel>> _viewGroupList = [];
    private readonly List<WholeMissionRewardStep> _missionRewardSteps = [];

    [FromScene] private RectTransform _gaugeRect;
    [FromScene] private WholeMissionRewardStep _rewardStep;
    [FromScene] private Transform _rewardStepParent;
    [FromScene] private Slider _gaugeSlider;
    [FromScene] private UITextPro _valueText;
    [FromScene] private UITextPro _maxValueText;

    private long _currentValue;
    private long _tmpValue;
    private float _maxClearValue;

    public async Task SetUp()
    {
        Object.SetActive(false);
        await UpdateMissionList();
        MissionModel.GetAll().Values.Where(mission => mission is { MissionType: MissionType.AllPlayer, IsInPeriod: true }).ForEach(AddOwnViewGroup);
        if (_viewGroupList.Count == 0 || !this.IsAlive())
        {
            return;
        }

        Object.SetActive(true);
        var missions = _viewGroupList.Values.First().OrderBy(mission => mission.ViewOrder).ToList();
        (_currentValue, _maxClearValue) = (missions[^1].Count, Math.Max(1, missions[^1].ClearCount));
        foreach (var mission in missions)
        {
            var step = _rewardStep.Copy(_rewardStepParent);
            step.Rect.AnchoredPosition += new Vector2(_gaugeRect.Width * (mission.ClearCount / _maxClearValue - 0.5f), 0);
            step.ClearValue = mission.ClearCount;
            step.SetUp(mission.Reward, _currentValue >= step.ClearValue);
            _missionRewardSteps.Add(step);
        }

        ShowGauge();
    }

    public Task UpdateMissionList() => MissionApi.RefreshAsync();

    public void AddOwnViewGroup(MissionModel mission)
    {
        if (mission.ViewGroup == 0)
        {
            return;
        }

        _viewGroupList.TryAdd(mission.ViewGroup, []);
        var group = _viewGroupList[mission.ViewGroup];
        if (!group.Exists(other => other.Id == mission.Id))
        {
            group.Add(mission);
        }
    }

    protected override void OnUpdate()
    {
        if (_currentValue != _tmpValue)
        {
            ShowGauge();
            _missionRewardSteps.ForEach(ShowMarker);
            _tmpValue = _currentValue;
        }
    }

    private void ShowMarker(WholeMissionRewardStep step) => step.SetLock(_currentValue >= step.ClearValue);

    private void ShowGauge()
    {
        var isComplete = _maxClearValue <= _currentValue;
        _gaugeSlider.Value = isComplete ? _gaugeSlider.Max : _currentValue / _maxClearValue;
        _valueText.Text = isComplete ? MasterManager.GetText("TXT_UI@General_Complete") : CountText.Of(_currentValue);
        _maxValueText.Object.SetActive(!isComplete);
    }
}
