/*
 * Passes each arrival, change and departure of a player to HomeAvatars, which works on the
 * controller's _avatars. Callers name a player by id or hand over the avatar itself. The helper is
 * created at first use and then kept.
 */
using PBCommonAvatar;
using PBCommonProfile;
using PBCommonTeam;

namespace Vay;

// Players who arrive, change and leave while the home is open.
public sealed partial class ZRNHomeMenuController
{
    /// <summary>
    /// The avatars are handed over once, so replacing _avatars later would leave the helper with
    /// the old ones. The gacha state is passed as a function, so the helper gets its value at the
    /// moment it asks and not the one from its creation.
    /// </summary>
    private HomeAvatars Players => field ??= new HomeAvatars(_avatars, () => IsGachaPerformancing);

    public void SetupTeamMemberAvatars() => Players.SetupTeamMemberAvatars();

    /// <summary>Shows a player in the first free place, or updates them in theirs. On a full square nothing happens.</summary>
    public void AddPlayerAvatar(PBTeamPlayer player) => Players.AddPlayerAvatar(player);

    /// <summary>
    /// For a caller that already holds the avatar; the overload below starts from the player's id.
    /// </summary>
    public void SetPlayerAvatar(ZRNHomeMenuAvatar avatar, AvatarInfo? avatarInfo) => Players.SetPlayerAvatar(avatar, avatarInfo);

    public void SetPlayerAvatar(long playerId, AvatarInfo? avatarInfo) => Players.SetPlayerAvatar(playerId, avatarInfo);

    public void RemovePlayerAvatar(long playerId) => Players.RemovePlayerAvatar(playerId);

    public void RemoveAllPlayerAvatars() => Players.RemoveAllPlayerAvatars();

    public void RemoveAllDummyAvatars() => Players.RemoveAllDummyAvatars();

    public void ResetSelfAvatarStatuses() => Players.ResetSelfAvatarStatuses();

    public int GetPlayerAvatarIndex(long playerId) => Players.GetPlayerAvatarIndex(playerId);

    public void SetPlayerAvatarName(long playerId, string name) => Players.SetPlayerAvatarName(playerId, name);

    /// <summary>
    /// A player without an avatar on the square is passed over.
    /// </summary>
    public void SetPlayerStatusWindow(long playerId, TeamPlayerStatus status) => Players.FindAvatar(playerId)?.SetStatusWindow(status);

    public void ResetAllPlayerStatusWindows() => Players.ResetAllPlayerStatusWindows();

    public void SetPlayerParticipateStatus(long playerId, bool isParticipant) => Players.SetPlayerParticipateStatus(playerId, isParticipant);

    public void SetPlayerLabel(long playerId, IReadOnlyList<ProfileLabelSettingInfo>? labels) => Players.SetPlayerLabel(playerId, labels);

    public void SetPlayerFrame(long playerId, int frameItemId) => Players.SetPlayerFrame(playerId, frameItemId);

    public void SetAnimetion(long targetPlayerId, int avatarActId) => Players.SetAnimetion(targetPlayerId, avatarActId);
}
