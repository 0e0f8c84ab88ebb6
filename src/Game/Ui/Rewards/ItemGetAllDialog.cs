using PBCommonObject;
using Tempolane.Engine;

namespace Vay;

/// <summary>Announces several received rewards in a list.</summary>
public sealed class ItemGetAllDialog : AnnouncementDialog
{
    [FromScene] private ItemGetListController _listController;

    public void Setup(IEnumerable<CommonObject> datas)
    {
        _listController.Init();
        _listController.SetData(Merge(datas));
    }

    /// <summary>One entry for each kind and id, in the order of first appearance. Unknown kinds are left out.</summary>
    internal static List<CommonObject> Merge(IEnumerable<CommonObject> datas)
    {
        var merged = new List<CommonObject>();
        foreach (var data in datas.Where(data => RewardModel.Create(data).IsKnown))
        {
            // The count of a costume or a song is an id, not a quantity.
            var isCountable = data.ComIdType is not (ComIdType.HeroCostume or ComIdType.Song);
            if (isCountable && merged.Find(entry => entry.ComIdType == data.ComIdType && entry.ComId == data.ComId) is { } earlier)
            {
                earlier.ComCount += data.ComCount;
            }
            else
            {
                merged.Add(data.Clone());
            }
        }

        return merged;
    }
}
