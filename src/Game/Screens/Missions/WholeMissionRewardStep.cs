using Tempolane.Engine;

namespace Vay;

/// <summary>A reward on the whole-player gauge. Its marker is a tick for a count that was reached.</summary>
public sealed partial class WholeMissionRewardStep : Component
{
    [FromScene] private UIImage _itemImage;
    [FromScene] private SceneObject _lockObj;

    public long ClearValue { get; set; }

    public void SetLock(bool isLock) => _lockObj.SetActive(isLock);

    public void UpdateRewardImage(RewardModel reward)
    {
        if (reward.IconImageAsset != "")
        {
            _itemImage.LoadHidden(reward.IconImageAsset);
        }
    }
}
