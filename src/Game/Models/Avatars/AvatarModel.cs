/*
 * Keeps what one avatar wears as ready part models beside the message they came from. Create calls
 * SetId, which dresses the avatar in default parts, and SetServerData then replaces these through
 * Wear when there is data. Offline the data comes from the local store by way of ReadOwn. Items
 * are sorted into their places by type, so their order in the message does not decide the place.
 */
using PBCommonAvatar;

namespace Vay;

/// <summary>What somebody's avatar wears.</summary>
public sealed class AvatarModel
{
    /// <summary>
    /// Made on first use because Create looks up the default parts in the tables. The one instance
    /// is shared, so changing it would change it for every holder.
    /// </summary>
    private static AvatarModel? _empty;

    public static AvatarModel Empty => _empty ??= Create(0);

    public long PlayerId { get; private set; }
    public bool IsEmpty => PlayerId == 0;
    public AvatarInfo? AvatarInfo { get; private set; }

    /// <summary>Month and day, as in "04/15", or empty.</summary>
    public string BirthDay { get; private set; } = "";
    /// <summary>
    /// Null until SetId has run, so an avatar should come from Create and not from the bare
    /// constructor.
    /// </summary>
    public AvatarPartsModel Face { get; private set; } = null!;
    public AvatarPartsModel Hair { get; private set; } = null!;
    public AvatarPartsModel Tops { get; private set; } = null!;
    public AvatarPartsModel Bottoms { get; private set; } = null!;
    public AvatarPartsModel ItemHead { get; private set; } = null!;
    public AvatarPartsModel ItemHand { get; private set; } = null!;
    public AvatarPartsModel ItemBack { get; private set; } = null!;
    public AvatarPartsModel ItemFloor { get; private set; } = null!;
    public int FaceColor { get; private set; }
    public int HairColor { get; private set; }
    public int SkinColor { get; private set; }

    public static AvatarModel Create(long playerId)
    {
        var avatar = new AvatarModel();
        avatar.SetId(playerId);
        return avatar;
    }

    /// <summary>Starts over in the clothes that everybody has.</summary>
    public void SetId(long playerId)
    {
        PlayerId = playerId;
        AvatarInfo = null;
        BirthDay = "";
        Face = AvatarPartsModel.GetDefault(AvPartsType.Face);
        Hair = AvatarPartsModel.GetDefault(AvPartsType.Hair);
        Tops = AvatarPartsModel.GetDefault(AvPartsType.Tops);
        Bottoms = AvatarPartsModel.GetDefault(AvPartsType.Bottoms);
        PutItemsAway();
    }

    /// <summary>
    /// Pads to two digits, so 4 and 5 give "04/05". The numbers are not checked, and 0 and 0 give
    /// "00/00".
    /// </summary>
    public void SetBirthday(int month, int day) => BirthDay = $"{month:D2}/{day:D2}";

    /// <summary>Puts on what a server says; offline what the player last wore, as nobody else's avatar is asked for then.</summary>
    public void SetServerData(AvatarInfo? info)
    {
        if (DebugSettingsAsset.IsOffline)
        {
            // Replaces even a message that was passed in. ReadOwn never returns null, so offline
            // the avatar is always dressed anew.
            info = ReadOwn();
        }

        // Without data the avatar keeps what it has on, which after SetId are the default parts.
        if (info is not null)
        {
            Wear(info);
        }
    }

    internal void Wear(AvatarInfo info)
    {
        AvatarInfo = info;
        BirthDay = info.AvBirthday;
        Face = AvatarPartsModel.Get(info.FaceAvPartsInfoId);
        Hair = AvatarPartsModel.Get(info.HairAvPartsInfoId);
        Tops = AvatarPartsModel.Get(info.TopsAvPartsInfoId);
        Bottoms = AvatarPartsModel.Get(info.BottomsAvPartsInfoId);
        (FaceColor, HairColor, SkinColor) = (info.FaceAvPartsColor, info.HairAvPartsColor, info.SkinColor);
        // Must come before the loop, as Hold only fills places and would leave earlier items where
        // the new list has none.
        PutItemsAway();
        foreach (var item in info.ItemAvPartsInfoIdList.Select(AvatarPartsModel.Get))
        {
            Hold(item);
        }
    }

    private static AvatarInfo ReadOwn()
    {
        var stored = ServerDataSave.GetDocument("PlayerAssetAvatar").At("avatarInfo");
        var info = new AvatarInfo
        {
            AvBirthday = stored.Text("avBirthday"),
            SkinColor = stored.Int("skinColor"),
            FaceAvPartsInfoId = stored.Int("faceAvPartsInfoId"),
            FaceAvPartsColor = stored.Int("faceAvPartsColor"),
            HairAvPartsInfoId = stored.Int("hairAvPartsInfoId"),
            HairAvPartsColor = stored.Int("hairAvPartsColor"),
            TopsAvPartsInfoId = stored.Int("topsAvPartsInfoId"),
            BottomsAvPartsInfoId = stored.Int("bottomsAvPartsInfoId"),
        };
        // A store without the list counts as four empty places. The ids are added to the message's
        // own list.
        info.ItemAvPartsInfoIdList.AddRange(stored.Has("itemAvPartsInfoIdList") ? stored.Ints("itemAvPartsInfoIdList") : [0, 0, 0, 0]);
        return info;
    }

    /// <summary>Things for one hand only have no place of their own here.</summary>
    private void Hold(AvatarPartsModel item)
    {
        // An item of any other type is dropped silently. When two items share a type, the later
        // one wins.
        switch (item.Type)
        {
            case AvPartsType.ItemHead:
                ItemHead = item;
                break;
            case AvPartsType.ItemHandBoth:
                ItemHand = item;
                break;
            case AvPartsType.ItemBack:
                ItemBack = item;
                break;
            case AvPartsType.ItemFloor:
                ItemFloor = item;
                break;
        }
    }

    private void PutItemsAway() => ItemHead = ItemHand = ItemBack = ItemFloor = AvatarPartsModel.Empty;
}
