/*
 * Builds the profile objects that the screens use from stored data, without a server request. Find
 * gives a single profile and tries the player's own data, then the followed players, then the
 * random avatars. FollowRows turns the followed players into list rows. The two From methods map
 * the two kinds of source, a stored profile and a master record, to the same type.
 */
using System.Globalization;
using PBCommonProfile;

namespace Vay;

/// <summary>Builds profiles from the local store and the table of random avatars.</summary>
internal static class OfflineProfiles
{
    /// <summary>
    /// Gives null if no source knows the id. The order matters: a followed player with the same id
    /// as a random avatar is shown from the stored data.
    /// </summary>
    public static ProfileInfo? Find(long playerId)
    {
        if (playerId == PlayerController.PlayerId)
        {
            // The player's own avatar is stored apart from the profile, whereas a followed
            // player's is part of it.
            return From(playerId, ServerDataSave.Read<JsonUserProfile>("UserProfile").profileInfo, ServerDataSave.Read<JsonPlayerAvatar>("PlayerAssetAvatar").avatarInfo);
        }

        if (ServerDataSave.ReadItem<JsonProfileInfo>("FollowProfileList", "profileInfoList", "playerId", playerId) is { } followed)
        {
            return From(playerId, followed, followed.avatarInfo);
        }

        // The range check comes before the cast, which would otherwise wrap: 4294967301 would turn
        // into 5 and find the wrong avatar.
        return playerId is > 0 and <= int.MaxValue && MasterManager.RandomAvatarMaster.Records.TryGetValue((int)playerId, out var record) ? From(record) : null;
    }

    /// <summary>The followed players as list rows. Missing values take their defaults.</summary>
    public static List<ProfileInfoFollow> FollowRows()
    {
        // The record class has no place for the stored follow flag.
        var document = ServerDataSave.GetDocument("FollowProfileList");
        var elements = document.Items("profileInfoList").ToList();
        // Pairs records and raw elements by position, so both must come from the same stored list
        // in the same order. Filtering or sorting just one of them would give players each other's
        // follow flags.
        return [.. Followed().Select((stored, i) => FollowRow(stored, elements.ElementAtOrDefault(i).Bool("followInfo.isFollow")))];
    }

    private static ProfileInfoFollow FollowRow(JsonProfileInfo stored, bool isFollow)
    {
        var avatar = stored.avatarInfo.ToAvatarInfo();
        // The birthday is blanked in list rows, whatever the stored avatar holds.
        avatar.AvBirthday = "";
        return new()
        {
            PlayerId = IdOf(stored),
            PlayerName = stored.playerName,
            AvatarInfo = avatar,
            IsOfficial = stored.isOfficial,
            FollowCount = stored.followCount,
            FollowerCount = stored.followerCount,
            FollowInfo = new() { PlayerId = IdOf(stored), IsFollow = isFollow, IsFavorite = stored.followInfo.isFavorite, IsBilaterallyFollow = stored.followInfo.isBilaterallyFollow },
            FavoInfo = new() { FavoPoint = stored.favoInfo.favoPoint, FrameItemInfoId = stored.favoInfo.frameItemInfoId },
        };
    }

    private static List<JsonProfileInfo> Followed() => ServerDataSave.Read<JsonFollowProfile>("FollowProfileList").profileInfoList;

    /// <summary>
    /// Ids are stored as text; a missing or unreadable one becomes 0 and does not throw.
    /// </summary>
    private static long IdOf(JsonProfileInfo stored) => long.TryParse(stored.playerId, CultureInfo.InvariantCulture, out var id) ? id : 0;

    /// <summary>
    /// For the own profile and followed ones. The avatar is passed separately because its place in
    /// the store differs between the two. FollowInfo is left blank here, unlike in the list rows.
    /// </summary>
    private static ProfileInfo From(long playerId, JsonProfileInfo stored, JsonAvatarInfo avatar) => new()
    {
        PlayerId = playerId,
        PlayerName = stored.playerName,
        AvatarInfo = avatar.ToAvatarInfo(),
        IsOfficial = stored.isOfficial,
        PlayerLevel = stored.playerLevel,
        SelfMessage = JsonProfileInfo.ShownSelfMessage(stored.selfMessage),
        FollowCount = stored.followCount,
        FollowerCount = stored.followerCount,
        FollowInfo = new(),
        FavoInfo = new() { FavoPoint = stored.favoInfo.favoPoint, FrameItemInfoId = stored.favoInfo.frameItemInfoId },
        ProfileLabelSettingInfoList = { stored.profileLabelSettingInfoList.Select(label => Label(label.settingNo, label.profileLabelInfoId)) },
        TwitterScreenName = stored.twitterScreenName,
        LoginInfo = new(),
    };

    /// <summary>
    /// A random avatar has two label fields in place of a list. They become settings 1 and 2, and
    /// one with id 0 is left out, so a lone sub label still keeps number 2.
    /// </summary>
    private static ProfileInfo From(RandomAvatarMasterRecord record) => new()
    {
        PlayerId = record.RandomAvatarId,
        PlayerName = record.Name,
        AvatarInfo = record.ToAvatarInfo(),
        IsOfficial = record.IsOfficial,
        PlayerLevel = record.PlayerLevel,
        SelfMessage = record.SelfMessage,
        FollowInfo = new(),
        FavoInfo = new() { FrameItemInfoId = record.ItemFrameInfoId },
        ProfileLabelSettingInfoList = { new[] { Label(1, record.MainLabelInfoId), Label(2, record.SubLabelInfoId) }.Where(label => label.ProfileLabelInfoId != 0) },
        LoginInfo = new(),
    };

    /// <summary>
    /// Setting numbers start at 1, matching the slot + 1 that the label view writes.
    /// </summary>
    private static ProfileLabelSettingInfo Label(int settingNo, int id) => new() { SettingNo = settingNo, ProfileLabelInfoId = id };
}
