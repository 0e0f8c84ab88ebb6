using PBCommonAvatar;
using PBCommonProfile;
using PBCommonTeam;
using Tempolane.Engine;
using Vay.ZRNAvatar;

namespace Vay;

/// <summary>Players who arrive at the square, change and leave. Each has one of its places.</summary>
/// <param name="isUnseen">Nobody sees the square now, so effects are left out.</param>
internal sealed class HomeAvatars(List<ZRNHomeMenuAvatar> avatars, Func<bool> isUnseen)
{
    public void SetupTeamMemberAvatars()
    {
        foreach (var player in TeamManager.I.TeamPlayers)
        {
            if (player.PlayerId != PlayerController.PlayerId && player.TeamPlayerStatus != TeamPlayerStatus.Live)
            {
                AddPlayerAvatar(player);
            }
        }
    }

    /// <summary>Shows a player in the first free slot, or updates them in place. On a full square nothing happens.</summary>
    public void AddPlayerAvatar(PBTeamPlayer player)
    {
        if ((FindAvatar(player.PlayerId) ?? avatars.Find(slot => !slot.IsUsing)) is not { } avatar)
        {
            return;
        }

        avatar.SetPlayerData(player);
        SetPlayerAvatar(avatar, player.AvatarInfo);
        avatar.SetStatusWindow(player.TeamPlayerStatus);
        SetPlayerParticipateStatus(player.PlayerId, TeamManager.Exists && TeamManager.I.IsPlayerInAnyLetsPlayGroup(player.PlayerId));

        // A slot whose player is just leaving is not in use either, so a quick return cancels the logout effect.
        if (avatar.IsUsing)
        {
            return;
        }

        if (isUnseen())
        {
            avatar.ShowImmediately();
        }
        else
        {
            avatar.ShowWithEffectAsync().Forget("An avatar's arrival");
        }
    }

    public void SetPlayerAvatar(ZRNHomeMenuAvatar avatar, AvatarInfo? avatarInfo)
    {
        var look = ZRNAvatarController.RecycleContext;
        AvatarContext.Create(ref look, avatarInfo ?? new AvatarInfo());
        ApplyLook(avatar.AvatarIndex, look);
    }

    public void SetPlayerAvatar(long playerId, AvatarInfo? avatarInfo)
    {
        if (FindAvatar(playerId) is { } avatar)
        {
            SetPlayerAvatar(avatar, avatarInfo);
        }
    }

    public void RemovePlayerAvatar(long playerId)
    {
        if (playerId != PlayerController.PlayerId && FindAvatar(playerId) is { } avatar)
        {
            HideAvatar(avatar);
        }
    }

    public void RemoveAllPlayerAvatars()
    {
        ResetSelfAvatarStatuses();
        foreach (var avatar in avatars.Skip(ZRNHomeMenuController.SelfAvatarIndex + 1))
        {
            HideAvatar(avatar);
        }
    }

    public void RemoveAllDummyAvatars() => avatars.FindAll(avatar => avatar.PlayerId == ZRNHomeMenuController.DummyPlayerId).ForEach(avatar => avatar.HideImmediately());

    public void ResetSelfAvatarStatuses() => avatars.ElementAtOrDefault(ZRNHomeMenuController.SelfAvatarIndex)?.ResetStatuses();

    public int GetPlayerAvatarIndex(long playerId) => FindAvatar(playerId)?.AvatarIndex ?? -1;

    public void SetPlayerAvatarName(long playerId, string name) => FindAvatar(playerId)?.SetPlayerName(name);

    public void ResetAllPlayerStatusWindows() => avatars.ForEach(avatar => avatar.SetStatusWindow(TeamPlayerStatus.Normal));

    public void SetPlayerParticipateStatus(long playerId, bool isParticipant)
    {
        if (playerId != PlayerController.PlayerId)
        {
            FindAvatar(playerId)?.SetParticipateStatus(isParticipant);
        }
    }

    public void SetPlayerLabel(long playerId, IReadOnlyList<ProfileLabelSettingInfo>? labels) => FindAvatar(playerId)?.SetLabel(labels);

    public void SetPlayerFrame(long playerId, int frameItemId) => FindAvatar(playerId)?.SetFrame(frameItemId);

    public void SetAnimetion(long targetPlayerId, int avatarActId)
    {
        // The id comes from another player's game.
        if (Enum.IsDefined((AnimationType)avatarActId))
        {
            FindAvatar(targetPlayerId)?.SetAvatarAnimation((AnimationType)avatarActId);
        }
    }

    public ZRNHomeMenuAvatar? FindAvatar(long playerId) => avatars.Find(avatar => avatar.PlayerId == playerId);

    private void HideAvatar(ZRNHomeMenuAvatar avatar)
    {
        if (isUnseen() || !avatar.IsUsing)
        {
            avatar.HideImmediately();
        }
        else
        {
            avatar.HideWithEffectAsync().Forget("An avatar's departure");
        }
    }

    /// <summary>Dresses a body, unless it wears this look already or is just trying others on.</summary>
    internal static void ApplyLook(int avatarIndex, AvatarContext look)
    {
        if (ZRNAvatarManager.Instance.GetAvatarController(avatarIndex) is { IsBeingEdited: false } body && !body.IsContextEquals(look))
        {
            body.SetWhite(cacheUnloadParts: false);
            body.SetContext(look, loadFromPool: false);
        }
    }
}
