/*
 * Serves the profiles players see of each other and changes the player's own avatar, birthday,
 * labels and frame. The lookups go through Players and may concern anybody, while the setters
 * change only the calling player. Each setter checks the whole request first and stores it only if
 * everything passes, so a refused request leaves the player as before.
 */
using PBAApiAvatarBirthdayReg;
using PBAApiAvatarChange;
using PBAApiFrameItemSet;
using PBAApiProfile;
using PBAApiProfileLabelSetting;
using PBAApiProfileMiniList;
using PBAApiProfileMiniListEncount;
using PBCommonItem;

namespace Tempolane.StandIn;

/// <summary>How players look to each other: avatar, birthday, labels and frame.</summary>
public sealed class ProfileEndpoints : EndpointGroup
{
    private const int LeapYear = 1996;

    /// <summary>
    /// An unknown player id gives a response without ProfileInfo.
    /// </summary>
    public PBAApiProfileResp Profile(ServerPlayer player, PBAApiProfileReq request) => new() { ProfileInfo = Players.Find(request.PlayerId)?.ProfileFor(player) };

    /// <summary>
    /// Too long a list is refused before any lookup. Ids that match no player are dropped, so the
    /// answer can be shorter than the request.
    /// </summary>
    public PBAApiProfileMiniListResp MiniList(PBAApiProfileMiniListReq request) => request.PlayerIdList.Count > Tables.Int("PROFILE_MINI_PLAYER_ID_LIST_MAX")
        ? new() { ProfileMiniListResult = ProfileMiniListResult.ErrListCntOver }
        : new()
        {
            ProfileMiniListResult = ProfileMiniListResult.Success,
            PiMiniList = { request.PlayerIdList.Select(Players.Find).OfType<ServerPlayer>().Select(other => other.MiniProfile()) },
        };

    /// <summary>On a server this small, everybody has met everybody.</summary>
    public PBAApiProfileMiniListEncountResp Encounters(ServerPlayer player, PBAApiProfileMiniListEncountReq request) =>
        new() { PiMiniList = { Players.All.Where(other => other != player && other.Name != "").OrderBy(other => other.IsMadeUp).Select(other => other.MiniProfile()) } };

    public PBAApiAvatarChangeResp ChangeAvatar(ServerPlayer player, PBAApiAvatarChangeReq request)
    {
        // The avatar is cloned because its birthday is overwritten below and it is then kept by
        // the player, neither of which should touch the request's message.
        if (request.AvatarInfo?.Clone() is not { } avatar)
        {
            return new() { AvatarChangeResult = AvatarChangeResult.ErrInvalid };
        }

        // Id 0 means that nothing is worn in that place and passes. Any other id needs both a
        // table row and the player's ownership, and one bad part refuses the whole avatar.
        int[] worn = [avatar.FaceAvPartsInfoId, avatar.HairAvPartsInfoId, avatar.TopsAvPartsInfoId, avatar.BottomsAvPartsInfoId, .. avatar.ItemAvPartsInfoIdList];
        if (worn.Any(id => id != 0 && !(Tables.Get<AvPartsInfoMaster>().Records.TryGetValue(id, out var part) && player.HasAvatarPart(part))))
        {
            return new() { AvatarChangeResult = AvatarChangeResult.ErrNotHave };
        }

        // The birthday sent with an avatar is ignored in favour of the stored one, so that
        // RegisterBirthday stays the only way here to set it.
        avatar.AvBirthday = player.Avatar.AvBirthday;
        player.Avatar = avatar;
        return new() { AvatarChangeResult = AvatarChangeResult.Success };
    }

    public PBAApiAvatarBirthdayRegResp RegisterBirthday(ServerPlayer player, PBAApiAvatarBirthdayRegReq request)
    {
        // The month is tested first because DaysInMonth throws for a month outside 1 to 12.
        // Counting days in a leap year lets 2/29 through, while 2/30 and 4/31 are refused.
        if (request.Month is < 1 or > 12 || request.Day < 1 || request.Day > DateTime.DaysInMonth(LeapYear, request.Month))
        {
            return new() { AvatarBirthdayRegResult = AvatarBirthdayRegResult.ErrInvalidDt };
        }

        if (player.Avatar.AvBirthday != "")
        {
            return new() { AvatarBirthdayRegResult = AvatarBirthdayRegResult.ErrReged };
        }

        player.Avatar.AvBirthday = FormattableString.Invariant($"{request.Month:00}/{request.Day:00}");
        return new() { AvatarBirthdayRegResult = AvatarBirthdayRegResult.Success };
    }

    public PBAApiProfileLabelSettingResp SetLabels(ServerPlayer player, PBAApiProfileLabelSettingReq request)
    {
        // Entries with label 0 are empty places and are dropped before the ownership check, so a
        // request with nothing else clears the shown labels.
        var labels = request.ProfileLabelSettingInfoList.Where(label => label.ProfileLabelInfoId != 0).ToList();
        if (!labels.TrueForAll(label => player.Labels.Contains(label.ProfileLabelInfoId)))
        {
            return new() { ProfileLabelSettingResult = ProfileLabelSettingResult.ErrNoHaved };
        }

        player.ShownLabels = labels;
        return new() { ProfileLabelSettingResult = ProfileLabelSettingResult.Success };
    }

    /// <summary>Item 0 removes the frame.</summary>
    public PBAApiFrameItemSetResp SetFrame(ServerPlayer player, PBAApiFrameItemSetReq request)
    {
        var id = request.FrameItemInfoId;
        // The checks run in order: an id without a table row has no item type and so ends as
        // ErrItemType, and only a real frame can end as ErrItemNotHave.
        var result = id == 0 ? FrameItemSetResult.Success
            : Tables.Get<ItemInfoMaster>().Records.GetValueOrDefault(id)?.ItemType != ItemType.Frame ? FrameItemSetResult.ErrItemType
            : player.Items.GetValueOrDefault(id) == 0 ? FrameItemSetResult.ErrItemNotHave
            : FrameItemSetResult.Success;
        if (result == FrameItemSetResult.Success)
        {
            player.Favo.FrameItemInfoId = id;
        }

        return new() { FrameItemSetResult = result };
    }
}
