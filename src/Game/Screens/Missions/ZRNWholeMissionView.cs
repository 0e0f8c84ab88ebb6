/*
 * Places one reward step per mission along a gauge and keeps the gauge's fill, its texts and the
 * locks of the steps in line with a running count. SetUp refreshes the missions, sorts those for
 * all players into groups through AddOwnViewGroup, and draws one group. The object stays hidden
 * when no group is found.
 */
using System.Numerics;
using PBCommonMission;
using Tempolane.Engine;

namespace Vay;

/// <summary>The home's gauge of the missions that all players count towards together.</summary>
public sealed partial class ZRNWholeMissionView : Component
{
    private readonly SortedDictionary<int, List<MissionModel>> _viewGroupList = [];

    [FromScene] private RectTransform _gaugeRect;
    [FromScene] private WholeMissionRewardStep _rewardStep;
    [FromScene] private Transform _rewardStepParent;
    [FromScene] private Slider _gaugeSlider;
    [FromScene] private UITextPro _valueText;
    [FromScene] private UITextPro _maxValueText;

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
        // The dictionary is sorted by key, so the lowest ViewGroup is the one drawn. Its last
        // mission by ViewOrder sets the gauge's full length and supplies the count followed below.
        var missions = _viewGroupList.Values.First().OrderBy(mission => mission.ViewOrder).ToList();
        var total = missions[^1];
        // At least 1, so that a ClearCount of 0 does not lead to a division by zero.
        var maxClearValue = Math.Max(1f, total.ClearCount);
        var steps = missions.ConvertAll(mission =>
        {
            var step = _rewardStep.Copy(_rewardStepParent);
            // The shift is measured from the middle of the gauge: with a width of 400 and a
            // maximum of 100, a mission at 25 moves by 400 * (0.25 - 0.5) = -100.
            step.Rect.AnchoredPosition += new Vector2(_gaugeRect.Width * (mission.ClearCount / maxClearValue - 0.5f), 0);
            step.ClearValue = mission.ClearCount;
            step.UpdateRewardImage(mission.Reward);
            return step;
        });
        Follow(() => total.Count, count =>
        {
            var isComplete = maxClearValue <= count;
            _gaugeSlider.Value = isComplete ? _gaugeSlider.Max : count / maxClearValue;
            _valueText.Text = isComplete ? MasterManager.GetText("TXT_UI@General_Complete") : CountText.Of(count);
            _maxValueText.Object.SetActive(!isComplete);
            steps.ForEach(step => step.SetLock(count >= step.ClearValue));
        });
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
        // The groups are not cleared between calls, so a mission that is added again must not be
        // listed twice.
        if (!group.Exists(other => other.Id == mission.Id))
        {
            group.Add(mission);
        }
    }
}
