/*
 * Builds avatar looks from part ids, AvatarInfo, AvatarModel, saved profiles, offline companions
 * or chance. Methods with a ref parameter fill the caller's context and all pass through Begin,
 * which creates a missing one and resets it before anything is set. Methods that return a context
 * start from null, except GetRandom, which makes and resets its own. The AvatarInfo and
 * AvatarModel forms only unpack their source for the Create that takes ids.
 */
using System.Diagnostics.CodeAnalysis;
using ExcelAsset;
using PBCommonAvatar;
using Tempolane.Engine;

namespace Vay.ZRNAvatar;

// Where looks come from. Each way has a form that fills a context in place, which spares lists a new one a cell.
public sealed partial class AvatarContext
{
    public static AvatarContext GetDefault()
    {
        // Null makes Begin create a new object, so each call returns a context that no other
        // caller holds.
        AvatarContext? context = null;
        SetDefault(ref context);
        return context;
    }

    /// <summary>What everybody wears who has chosen nothing.</summary>
    public static void SetDefault([NotNull] ref AvatarContext? context) => Begin(ref context).SetClothes(
        AvatarPartsModel.GetDefaultId(AvPartsType.Face), AvatarPartsModel.GetDefaultId(AvPartsType.Hair), AvatarPartsModel.GetDefaultId(AvPartsType.Tops), AvatarPartsModel.GetDefaultId(AvPartsType.Bottoms));

    public static AvatarContext Create(
        int skinColor, int hairColor, int faceColor, int faceId, int hairId, int topId, int bottomId, IEnumerable<int>? itemPartsIds = null)
    {
        AvatarContext? context = null;
        Create(ref context, skinColor, hairColor, faceColor, faceId, hairId, topId, bottomId, itemPartsIds);
        return context;
    }

    /// <summary>Nobody goes without a skin colour; places without a part stay empty.</summary>
    public static void Create(
        [NotNull] ref AvatarContext? context, int skinColor, int hairColor, int faceColor, int faceId, int hairId, int topId, int bottomId, IEnumerable<int>? itemPartsIds = null)
    {
        // Only the skin colour is replaced when it is invalid; hair and face colours are passed on
        // as they come.
        Begin(ref context).SetColors(skinColor == InvalidSkinColorId ? DefaultSkinColorId : skinColor, hairColor, faceColor);
        context.Wear(AvPartsTypeIndex.AV_PARTS_FACE, faceId);
        context.Wear(AvPartsTypeIndex.AV_PARTS_HAIR, hairId);
        context.Wear(AvPartsTypeIndex.AV_PARTS_TOPS, topId);
        context.Wear(AvPartsTypeIndex.AV_PARTS_BOTTOMS, bottomId);
        // A missing list means no items.
        context.AddItems(itemPartsIds ?? []);
    }

    public static AvatarContext Create(AvatarInfo info)
    {
        AvatarContext? context = null;
        Create(ref context, info);
        return context;
    }

    public static void Create([NotNull] ref AvatarContext? context, AvatarInfo info) => Create(
        ref context, info.SkinColor, info.HairAvPartsColor, info.FaceAvPartsColor,
        info.FaceAvPartsInfoId, info.HairAvPartsInfoId, info.TopsAvPartsInfoId, info.BottomsAvPartsInfoId, info.ItemAvPartsInfoIdList);

    public static AvatarContext Create(AvatarModel model)
    {
        AvatarContext? context = null;
        Create(ref context, model);
        return context;
    }

    /// <summary>
    /// The four item places become one list, from which AddItems drops those that hold
    /// InvalidPartsId.
    /// </summary>
    public static void Create([NotNull] ref AvatarContext? context, AvatarModel model) => Create(
        ref context, model.SkinColor, model.HairColor, model.FaceColor, model.Face.Id, model.Hair.Id, model.Tops.Id, model.Bottoms.Id,
        [model.ItemHead.Id, model.ItemHand.Id, model.ItemBack.Id, model.ItemFloor.Id]);

    /// <summary>Takes over what another player's saved profile says.</summary>
    public static void SetOffline([NotNull] ref AvatarContext? context, JsonAvatarInfo info)
    {
        Begin(ref context).SetClothes(info.faceAvPartsInfoId, info.hairAvPartsInfoId, info.topsAvPartsInfoId, info.bottomsAvPartsInfoId);
        context.AddItems(info.itemAvPartsInfoIdList);
        context.SetColors(info.skinColor, info.hairAvPartsColor, info.faceAvPartsColor);
    }

    /// <summary>One of those who keep the player company offline; somebody in the usual clothes when the id is unknown.</summary>
    public static void SetOfflineNpc([NotNull] ref AvatarContext? context, long npcId)
    {
        // Searches the values by RandomAvatarId, not by the table's key; the first match wins.
        if (MasterManager.RandomAvatarMaster.Records.Values.FirstOrDefault(record => record.RandomAvatarId == npcId) is not { } npc)
        {
            // The context is filled on this path too, so callers get a usable one for any id.
            SetDefault(ref context);
            return;
        }

        Begin(ref context).SetClothes(npc.FaceAvPartsInfoId, npc.HairAvPartsInfoId, npc.TopsAvPartsInfoId, npc.BottomsAvPartsInfoId);
        context.AddItems([npc.ItemAvPartsInfoId1, npc.ItemAvPartsInfoId2, npc.ItemAvPartsInfoId3, npc.ItemAvPartsInfoId4]);
        context.SetColors(npc.SkinColor, npc.HairAvPartsColor, npc.FaceAvPartsColor);
    }

    /// <summary>Somebody who wears a part in every place, in any colours.</summary>
    public static AvatarContext GetRandom()
    {
        var context = new AvatarContext();
        context.Reset();
        // The upper bound is excluded, so the skin colour is 1 to 4.
        context.SetColors(
            Chance.Shared.Next(1, 5), PickColor(ZRNAvatarManager.GetHairColorNum()), PickColor(ZRNAvatarManager.GetEyeColorNum()));
        // Each place that has parts in the table gets exactly one. Sorting by place keeps the
        // draws in a fixed order, whatever the order of the records.
        foreach (var parts in MasterManager.AvPartsInfoMaster.Records.Values.GroupBy(part => part.GetAvPartsIndex()).OrderBy(parts => parts.Key))
        {
            // A group holds at least one part, so the draw has something to pick. The id is
            // written directly, without the check in Wear.
            context.avPartsInfoIds[parts.Key] = parts.ElementAt(Chance.Shared.Next(parts.Count())).AvPartsInfoId;
        }

        return context;

        // A count of 8 gives 1 to 7. Counts of 0, 1 and 2 all give 1, because Math.Max keeps the
        // range from being empty.
        static int PickColor(int count) => Chance.Shared.Next(1, Math.Max(2, count));
    }

    /// <summary>
    /// Reuses the object it is given, so whoever else holds that context sees the new look as well.
    /// The result is the same object as the ref argument, returned for chaining.
    /// </summary>
    private static AvatarContext Begin([NotNull] ref AvatarContext? context)
    {
        context ??= new AvatarContext();
        context.Reset();
        return context;
    }

    /// <summary>
    /// An invalid id leaves the entry untouched instead of clearing it. The place is therefore only
    /// empty if the context was reset before, as Begin does.
    /// </summary>
    private void Wear(AvPartsTypeIndex type, int partsInfoId)
    {
        if (partsInfoId != InvalidPartsId)
        {
            avPartsInfoIds[type] = partsInfoId;
        }
    }

    /// <summary>
    /// Ids are added in the order given, and a repeated id is passed to AddPartsId again.
    /// </summary>
    private void AddItems(IEnumerable<int> ids)
    {
        foreach (var id in ids)
        {
            if (id != InvalidPartsId)
            {
                AddPartsId(id);
            }
        }
    }
}
