using System.Numerics;
using PBCommonObject;
using Tempolane.Engine;

namespace Vay;

/// <summary>
/// Rewards in a row, or smaller in two when one is too short for them. They scroll sideways, with an arrow on each side that hides more.
/// </summary>
public sealed class ResultRewardStrip : Component
{
    private const float ArrowMargin = 15;
    private const int PlacesInOneRow = 4;
    private static readonly Vector2 LargeCell = new(128);
    private static readonly Vector2 SmallCell = new(90);

    [FromScene] private ResultRewardItem _itemTemplate;
    [FromScene] private ScrollArea _area;
    [FromScene] private RectTransform _rewardContainer;
    [FromScene] private GridLayout _grid;
    [FromScene] private SceneObject _leftArrow;
    [FromScene] private SceneObject _rightArrow;

    public void Add(CommonObject? reward)
    {
        if (reward == null)
        {
            return;
        }

        _itemTemplate.Copy(_rewardContainer).SetRewardData(reward.ComIdType, reward.ComId, reward.ComCount);
        var count = _rewardContainer.Children.Count;
        (_grid.Cell, _grid.Columns) = count <= PlacesInOneRow ? (LargeCell, count) : (SmallCell, (count + 1) / 2);
    }

    protected override void OnUpdate()
    {
        var scrolled = _area.HorizontalPosition * _area.Room.X;
        _leftArrow.SetActive(scrolled >= ArrowMargin);
        _rightArrow.SetActive(_area.Room.X - scrolled > ArrowMargin);
    }
}
