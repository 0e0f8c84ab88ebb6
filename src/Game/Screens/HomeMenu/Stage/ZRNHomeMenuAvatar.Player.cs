/*
 * Gives the avatar an identity: id, name, points, frame, labels and mute state. Every source,
 * whether team player, profile, the player, dummy, townsperson or offline follow, is converted and
 * passed to the one long SetPlayerData, which writes the plate and works out IsMute. The plate
 * holds the identity, and the properties here read it back from there. The small setters further
 * down change one part without touching the rest.
 */
using PBCommonProfile;
using PBCommonTeam;
using Tempolane.Engine;

namespace Vay;

// Whom the avatar shows.
public sealed partial class ZRNHomeMenuAvatar
{
    private const int DefaultDummyFrameId = 15004;
    /// <summary>
    /// Inclusive, hence the + 1 where the random value is drawn.
    /// </summary>
    private const int HighestDummyFavo = 8;

    [FromScene] private List<int> _dummyAvatarFlameIds = [];

    public long PlayerId => _frame.PlayerId;

    public int FavoPoint => _frame.FavoPoint;

    public string PlayerName => _frame.PlayerName;

    /// <summary>This player's chat messages are not shown.</summary>
    public bool IsMute { get; private set; }

    public void SetPlayerData(long playerId, string playerName, int favoValue, int frameId, IReadOnlyList<ProfileLabelSettingInfo>? labelInfos, bool showIconIfSelf)
    {
        // A slot that is taken over must not keep the last player's bubble.
        if (playerId != PlayerId)
        {
            CloseChatWindow();
        }

        // Must follow the comparison above: PlayerId reads the frame, which from here on gives the
        // new id.
        _frame.SetPlayerData(playerId, playerName, favoValue, frameId, labelInfos ?? [], showIconIfSelf);
        // Brings back the outline that SetAvatarSilhouette switched off, if this avatar was set up
        // with one.
        _avatar.SetOutlineOn(_isOutlineOn);
        var player = PlayerController.Player;
        // Blocked players count as muted, also when there is no chat info. The value is worked out
        // on each call and so replaces whatever SetIsMute stored before.
        IsMute = player.playerChatInfo?.MutePlayerIdList.Contains(playerId) == true || player.PlayerInfoUseCase.IsBlock(playerId);
    }

    public void SetPlayerData(PBTeamPlayer player) => SetPlayerData(
        player.PlayerId, player.PlayerName, player.FavoInfo?.FavoPoint ?? 0, player.FavoInfo?.FrameItemInfoId ?? 0, player.ProfileLabelSettingInfoList, showIconIfSelf: true);

    /// <summary>
    /// This source passes no labels, so the plate receives an empty list.
    /// </summary>
    public void SetPlayerData(ProfileInfo profile) => SetPlayerData(
        profile.PlayerId, profile.PlayerName, profile.FavoInfo?.FavoPoint ?? 0, profile.FavoInfo?.FrameItemInfoId ?? 0, null, showIconIfSelf: true);

    public void SetSelfData()
    {
        var player = PlayerController.Player;
        // Offline the total is added up from the saved points of each hero; online the player
        // model already holds it.
        var favo = DebugSettingsAsset.IsOffline ? ServerDataSave.Read<JsonPlayLog>("PlayLog").heroFavoList.Sum(hero => hero.favoPointHero) : player.FavoPoint;
        // A total too large for an int is held at 2,147,483,647 and does not wrap to a negative
        // number.
        SetPlayerData(PlayerController.PlayerId, PlayerController.PlayerName, int.CreateSaturating(favo), player.FrameItemInfoId, player.LabelInfo?.ToList(), showIconIfSelf: true);
    }

    public void SetDummyPlayerData(long playerId, string playerName)
    {
        var frameId = _dummyAvatarFlameIds.Count == 0 ? DefaultDummyFrameId : _dummyAvatarFlameIds[Chance.Shared.Next(_dummyAvatarFlameIds.Count - 1)];
        SetPlayerData(playerId, playerName, Chance.Shared.Next(HighestDummyFavo + 1), frameId, null, showIconIfSelf: true);
    }

    public void SetOfflineNpcData(int npcId)
    {
        // An unknown id yields the empty record, so the slot is still filled and nothing throws
        // here.
        var npc = MasterManager.RandomAvatarMaster.Records.GetValueOrDefault(npcId, RandomAvatarMasterRecord.Empty);
        ProfileLabelSettingInfo[] labels = [new() { SettingNo = 1, ProfileLabelInfoId = npc.MainLabelInfoId }, new() { SettingNo = 2, ProfileLabelInfoId = npc.SubLabelInfoId }];
        // The master id serves as the player id, which is also how AddOfflineAvatars recognises
        // townspeople among the follows.
        SetPlayerData(npcId, MasterManager.GetText(npc.Name), 0, npc.ItemFrameInfoId, labels, showIconIfSelf: true);
    }

    public void SetOfflineFollowData(long playerId, string playerName, int favo, int frameItemInfoId, IReadOnlyList<ProfileLabelSettingInfo>? profileLabelSettingInfos) =>
        SetPlayerData(playerId, playerName, favo, frameItemInfoId, profileLabelSettingInfos, showIconIfSelf: true);

    public void SetIsMute(bool isMute) => IsMute = isMute;

    public void SetPlayerName(string playerName) => _frame.SetPlayerName(playerName);

    public void SetLabel(IReadOnlyList<ProfileLabelSettingInfo>? labels) => _frame.SetLabel(labels);

    public void SetFrame(int frameId) => _frame.SetFrame(frameId);

    public void SetParticipateStatus(bool isParticipant) => _frame.SetParticipateStatus(isParticipant);
}
