using PBCommonObject;
using Tempolane.Engine;
using Vay.Utils;

namespace Vay;

/// <summary>The picture and count of one reward of a live.</summary>
public class ResultRewardItem : Component
{
    [FromScene] protected UIImage _itemImage;
    [FromScene] protected RichText _itemCountText;
    [FromScene(Optional = true)] private ZRNCallItemDialog? _callItemDialogChild;

    public RewardModel? Reward { get; private set; }

    /// <summary>0 while nothing is shown. Money has no id of its own and counts as 1.</summary>
    protected int ItemId { get; private set; }

    public virtual void SetRewardData(ComIdType comIdType, int comId, int comCount)
    {
        ItemId = comIdType == ComIdType.MoneyFree ? 1 : comId;
        RewardUtils.SetRewardImage(_itemImage, comIdType, comId, comCount);

        // The count of these two kinds is a costume id or a vocal index.
        SetItemCount(comIdType is ComIdType.HeroCostume or ComIdType.Song ? 1 : comCount);
        Reward = RewardModel.Create(comIdType, comId, comCount);
        if (_callItemDialogChild != null)
        {
            _callItemDialogChild.rewardModel = Reward;
            _callItemDialogChild.Init();
        }
    }

    public virtual void SetItemData(int itemId, int count)
    {
        ItemId = itemId;
        if (MasterManager.ItemInfoMaster.Records.ContainsKey(itemId))
        {
            SetRewardData(ComIdType.Item, itemId, count);
        }
    }

    public void SetItemCount(int count) => _itemCountText.SetCount(count);
}
