using PBCommonObject;
using Tempolane.Engine;

namespace Vay;

/// <summary>Rewards in a row that scrolls sideways, with an arrow on each side that hides more.</summary>
public sealed class ResultRewardStrip : Component
{
    private const float ArrowMargin = 15;

    [FromScene] private ResultRewardItem _itemTemplate;
    [FromScene] private ScrollArea _area;
    [FromScene] private RectTransform _rewardContainer;
    [FromScene] private SceneObject _leftArrow;
    [FromScene] private SceneObject _rightArrow;

    public void Add(CommonObject? reward)
    {
        if (reward != null)
        {
            _itemTemplate.Copy(_rewardContainer).SetRewardData(reward.ComIdType, reward.ComId, reward.ComCount);
        }
    }

    protected override void OnUpdate()
    {
        var scrolled = _area.HorizontalPosition * _area.Room.X;
        _leftArrow.SetActive(scrolled >= ArrowMargin);
        _rightArrow.SetActive(_area.Room.X - scrolled > ArrowMargin);
    }
}
