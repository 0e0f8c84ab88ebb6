/*
 * Puts people into avatar slots 1 and up from local save data, master data or a fixed name list;
 * slot 0 is left to the caller. The controller calls one of the two public methods, and each picks
 * a person for every slot and hands it to a private method for that kind. Those methods build the
 * look, set the plate's data and end in ShowAvatar, which applies the look and makes the slot
 * visible.
 */
using System.Globalization;
using PBCommonProfile;
using Tempolane.Engine;
using Vay.ZRNAvatar;

namespace Vay;

/// <summary>Fills the square when no server says who is there.</summary>
internal sealed class HomeVisitors(IReadOnlyList<ZRNHomeMenuAvatar> avatars)
{
    /// <summary>
    /// Indexed by slot, so a name must exist for every slot that AddDummyAvatars reaches. Entry 0
    /// stands for the player's own slot and is not read.
    /// </summary>
    private static readonly string[] DummyPlayerName = ["", "ハル", "ミオ", "ソラ", "レン", "ユイ", "カイ", "ナギ", "アオイ", "リク"];
    private const int NoFavo = -1;

    /// <summary>Followed players first, then townspeople, both in random order.</summary>
    public void AddOfflineAvatars()
    {
        // IdOf turns an unreadable id into DummyPlayerId, so this filter drops broken records
        // together with the player's own.
        var follows = ServerDataSave.Read<JsonFollowProfile>("FollowProfileList").profileInfoList
            .Where(profile => IdOf(profile) is var id && id != ZRNHomeMenuController.DummyPlayerId && id != PlayerController.PlayerId).Shuffled();

        // Whoever is followed is there already, and the first places of the list stay unused.
        int[] npcIds = [.. (HomePreload.NpcIds ?? MasterManager.RandomAvatarMaster.Records.Keys.Shuffled()).OrderByDescending(id => follows.Any(profile => IdOf(profile) == id))];
        var favos = ServerDataSave.Read<JsonFollowFavo>("FollowFavo");
        // Slots for which neither list has an entry stay as they were.
        for (var i = 1; i < Math.Min(ZRNHomeMenuController.MaxAvatarNum, avatars.Count); i++)
        {
            if (i <= follows.Length)
            {
                AddOfflineFollowAvatar(follows[i - 1], favos, i);
            }
            else if (i < npcIds.Length)
            {
                // Indexing by slot skips the front of the list, where followed townspeople were
                // sorted. With two follows who are both townspeople, they are npcIds[0] and
                // npcIds[1], and slot 3 takes npcIds[3].
                AddOfflineNpcAvatar(i, npcIds[i]);
            }
        }
    }

    /// <summary>Fixed figures, for a home that only the tutorial shows.</summary>
    public void AddDummyAvatars()
    {
        for (var i = 1; i < avatars.Count; i++)
        {
            AddDummyAvatar(i);
        }
    }

    private void AddDummyAvatar(int index)
    {
        var look = ZRNAvatarController.RecycleContext;
        AvatarContext.SetDummy(ref look, index);
        // This id equals InvalidPlayerId, so a tap on the figure opens no profile.
        avatars[index].SetDummyPlayerData(ZRNHomeMenuController.DummyPlayerId, MasterManager.GetFixedText(DummyPlayerName[index]));
        ShowAvatar(index, look);
    }

    private void AddOfflineFollowAvatar(JsonProfileInfo record, JsonFollowFavo followFavo, int index)
    {
        var look = ZRNAvatarController.RecycleContext;
        AvatarContext.SetOffline(ref look, record.avatarInfo);
        // Matched on the unparsed playerId. NoFavo keeps a missing entry apart from a stored value
        // of 0.
        var favo = followFavo.followFavoList.Find(entry => entry.id == record.playerId)?.favo ?? NoFavo;
        avatars[index].SetOfflineFollowData(IdOf(record), record.playerName, favo, record.favoInfo.frameItemInfoId, LabelsOf(record));
        ShowAvatar(index, look);
    }

    private void AddOfflineNpcAvatar(int index, int npcId)
    {
        var look = ZRNAvatarController.RecycleContext;
        AvatarContext.SetOfflineNpc(ref look, npcId);
        avatars[index].SetOfflineNpcData(npcId);
        ShowAvatar(index, look);
    }

    private void ShowAvatar(int index, AvatarContext look)
    {
        HomeAvatars.ApplyLook(index, look);
        avatars[index].ShowImmediately();
    }

    internal static List<ProfileLabelSettingInfo> LabelsOf(JsonProfileInfo profile) =>
        [.. profile.profileLabelSettingInfoList.Select(label => new ProfileLabelSettingInfo { SettingNo = label.settingNo, ProfileLabelInfoId = label.profileLabelInfoId })];

    /// <summary>Zero for an id that is no number.</summary>
    private static long IdOf(JsonProfileInfo profile) => long.TryParse(profile.playerId, CultureInfo.InvariantCulture, out var id) ? id : ZRNHomeMenuController.DummyPlayerId;
}
