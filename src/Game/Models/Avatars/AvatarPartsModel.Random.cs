using ExcelAsset;
using PBCommonAvatar;
using Tempolane.Engine;

namespace Vay;

public sealed partial class AvatarPartsModel
{
    /// <summary>One of the player's parts for a place, of one brand; the empty part where there is none.</summary>
    public static AvatarPartsModel GetRandom(AvPartsTypeIndex index, int brandId)
    {
        var parts = Where(part => part.TypeIndex == index && part.Inventory.Owned && part.AvBrandInfoId == brandId).ToList();
        return parts.Count == 0 ? Empty : parts[Chance.Shared.Next(parts.Count)];
    }

    /// <summary>
    /// Dresses somebody at random: as much as possible of one brand, with whole outfits where they fit, and the rest from
    /// a brand of the game's own. The more parts of a brand the player has, the more often it is chosen, and the places take
    /// turns in choosing first: otherwise a brand with a single face would always come with that one's costume.
    /// </summary>
    public static List<AvatarPartsModel> GetRandomModels()
    {
        var result = new List<AvatarPartsModel>();
        var brands = MasterManager.AvBrandInfoMaster.Records;
        var brand = Pick(Where(part => part.Inventory.Owned && brands.ContainsKey(part.AvBrandInfoId)).Select(part => part.AvBrandInfoId));
        var safeBrand = Pick(brands.Values.Where(record => record.AvBrandType == AvBrandType.Original).Select(record => record.AvBrandInfoId));
        foreach (var index in Places().Shuffled().Where(place => !IsDressed(place)))
        {
            var part = GetRandom(index, brand);
            if (part.IsEmpty)
            {
                continue;
            }

            var outfit = part.AvSetInfoId == 0 ? [part] : SetupGet(part.AvSetInfoId);
            if (!outfit.Any(piece => result.Any(worn => worn.Type == piece.Type)))
            {
                result.AddRange(outfit);
            }
        }

        foreach (var index in Places().Where(place => !IsDressed(place)))
        {
            result.Add(GetRandom(index, safeBrand));
        }

        return result;

        bool IsDressed(AvPartsTypeIndex index) => result.Any(part => part.TypeIndex == index);
    }

    private static IEnumerable<AvPartsTypeIndex> Places()
    {
        for (var index = AvPartsTypeIndex.AV_PARTS_FACE; index <= AvPartsTypeIndex.AV_PARTS_ITEM_FLOOR; index++)
        {
            yield return index;
        }
    }

    private static int Pick(IEnumerable<int> ids) => ids.ToList() is { Count: > 0 } list ? list[Chance.Shared.Next(list.Count)] : 0;
}
