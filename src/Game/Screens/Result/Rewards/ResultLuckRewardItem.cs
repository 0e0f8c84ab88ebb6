/*
 * Shows a luck reward in two steps: SetItemData stores it behind the empty frame, and
 * ApplyLuckView later switches to the luck frame, but only if an item id was set.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>What one player's luck brought. It stays an empty frame until it is revealed.</summary>
public sealed class ResultLuckRewardItem : ResultRewardItem
{
    [FromScene] private SceneObject _frameNone;
    [FromScene] private SceneObject _frameLuck;

    public bool IsActive => ItemId != 0;

    public void SetItemData(LSCommon.PBLiveLuckReward luck)
    {
        if (luck.ScaleReward?.RewardCO is { } reward)
        {
            SetRewardData(reward.ComIdType, reward.ComId, reward.ComCount);
        }
    }

    /// <summary>
    /// An id of 0 empties the slot, as IsActive then turns false.
    /// </summary>
    public override void SetItemData(int itemId, int count)
    {
        base.SetItemData(itemId, count);
        ApplyNoneView();
    }

    public void ApplyNoneView() => Reveal(false);

    public void ApplyLuckView() => Reveal(IsActive);

    private void Reveal(bool isShown)
    {
        _frameNone.SetActive(!isShown);
        _frameLuck.SetActive(isShown);
    }
}
