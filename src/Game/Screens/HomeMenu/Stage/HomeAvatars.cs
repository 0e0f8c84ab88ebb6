using PBCommonAvatar;
using PBCommonTeam;
using R3;
using Tempolane.Engine;
using Vay.ZRNAvatar;

namespace Vay;

/// <summary>Players who arrive at the square, change and leave. Each has one of its places.</summary>
/// <param name="isUnseen">Nobody sees the square now, so effects are left out.</param>
internal sealed class HomeAvatars(List<ZRNHomeMenuAvatar> avatars, Func<bool> isUnseen)
{
    /// <summary>Shows the player's room, as long as the home lives.</summary>
    public void ShowRoom(Component home, TeamManager team)
    {
        team.RoomChanged.Subscribe(_ => HomeServerOnTeamEntry(team)).AddTo(home);
        team.MemberChanged.Subscribe(member => OnMemberChanged(team, member)).AddTo(home);
    }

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
        foreach (var avatar in avatars.Skip(ZRNHomeMenuController.SelfAvatarIndex + 1).Where(avatar => avatar.IsUsing))
        {
            HideAvatar(avatar);
        }
    }

    public void ResetSelfAvatarStatuses() => avatars.ElementAtOrDefault(ZRNHomeMenuController.SelfAvatarIndex)?.ResetStatuses();

    public int GetPlayerAvatarIndex(long playerId) => FindAvatar(playerId)?.AvatarIndex ?? -1;

    public void SetPlayerParticipateStatus(long playerId, bool isParticipant)
    {
        if (playerId != PlayerController.PlayerId)
        {
            FindAvatar(playerId)?.SetParticipateStatus(isParticipant);
        }
    }

    public void SetAnimetion(long targetPlayerId, int avatarActId)
    {
        // The id comes from another player's game.
        if (Enum.IsDefined((AnimationType)avatarActId))
        {
            FindAvatar(targetPlayerId)?.SetAvatarAnimation((AnimationType)avatarActId);
        }
    }

    public ZRNHomeMenuAvatar? FindAvatar(long playerId) => avatars.Find(avatar => avatar.PlayerId == playerId);

    private void HomeServerOnTeamEntry(TeamManager team)
    {
        RemoveAllPlayerAvatars();
        foreach (var member in team.TeamPlayers)
        {
            if (member.PlayerId == PlayerController.PlayerId)
            {
                var player = PlayerController.Player;
                player.LabelInfo = member.ProfileLabelSettingInfoList;
                (player.FavoPoint, player.FrameItemInfoId) = (member.FavoInfo?.FavoPoint ?? 0, member.FavoInfo?.FrameItemInfoId ?? 0);
            }

            AddPlayerAvatar(member);
        }
    }

    private void OnMemberChanged(TeamManager team, PBTeamPlayer member)
    {
        if (team.FindPlayer(member.PlayerId) != null)
        {
            AddPlayerAvatar(member);
            return;
        }

        if (team.IsSelfInIDRoom)
        {
            Toast.Show(TextFormat.Of("TXT_UI@IDRoom_MemberLeftFormat", RichText.Literal(member.PlayerName)));
        }

        RemovePlayerAvatar(member.PlayerId);
    }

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
