using HSTeamEntry;
using HSTfLiveGroupCreate;
using PBCommonAvatar;
using PBCommonProfile;
using PBCommonTeam;
using Vay.Network;

namespace Vay;

public enum TeamType
{
    Invalid,
    Free,
    Teamno,
}

/// <summary>The player's room on the home server, with its members, groups and invitations. Offline there is none.</summary>
public sealed partial class TeamManager : Singleton<TeamManager>
{
    public const int InvalidIDTeamNo = 0;
    public const int InvalidLetsPlayGroupIndex = -1;
    public const int LetsPlayGroupMaxPlayer = 5;

    private long _teamId;

    /// <summary>The player's part in a private room or in a group that plays together.</summary>
    public enum RoomRole
    {
        None,
        Host,
        Member,
    }

    public TeamType TeamType { get; private set; }

    /// <summary>Also goes into the header of every request to the home server.</summary>
    public long TeamId
    {
        get => _teamId;
        private set
        {
            _teamId = value;
            if (HomeWebSocket.Exists)
            {
                HomeWebSocket.I.ReqHeader.TeamId = value;
            }
        }
    }

    public List<PBTeamPlayer> TeamPlayers { get; } = [];

    public List<PBTeamRoomLiveGroup> LetsPlayInfos { get; } = [];

    public RoomRole IDRole { get; private set; }

    /// <summary>The private room's number, for others to find it.</summary>
    public int IDTeamNo { get; private set; }

    public RoomRole LetsPlayRole { get; private set; }

    public int LetsPlayGroupIndex { get; private set; } = InvalidLetsPlayGroupIndex;

    public bool IsSelfInIDRoom => TeamType == TeamType.Teamno;

    public bool IsSelfInLetsPlayGroup => LetsPlayRole != RoomRole.None;

    /// <summary>The group in which the player takes part, once the server has told of it.</summary>
    public PBTeamRoomLiveGroup? OwnGroup => IsSelfInLetsPlayGroup ? GetLetsPlayGroup(LetsPlayGroupIndex) : null;

    public bool IsSelfInSameIDRoom(int checkTeamNo) => IsSelfInIDRoom && checkTeamNo == IDTeamNo;

    public bool IsSelfInSameLetsPlayGroup(int liveGroupIndex) => IsSelfInLetsPlayGroup && liveGroupIndex == LetsPlayGroupIndex;

    public bool IsPlayerInAnyLetsPlayGroup(long playerId) => LetsPlayInfos.Exists(group => group.PlayerIdList.Contains(playerId));

    public bool IsTeamLeader(long playerId) => FindPlayer(playerId)?.IsTeamLeader ?? false;

    public bool IsLetsPlayLeader(int liveGroupIndex, long playerId) => GetLetsPlayGroup(liveGroupIndex)?.OwnerPlayerId == playerId;

    public bool IsLetsPlayMaxPlayer(int liveGroupIndex) => GetLetsPlayGroup(liveGroupIndex)?.PlayerIdList.Count == LetsPlayGroupMaxPlayer;

    public PBTeamRoomLiveGroup? GetLetsPlayGroup(int liveGroupIndex) => LetsPlayInfos.Find(group => group.LiveGroupIndex == liveGroupIndex);

    public string GetTeamPlayerName(long playerId) => FindPlayer(playerId)?.PlayerName ?? "";

    /// <summary>Known before the player has arrived on the square.</summary>
    public AvatarInfo? GetTeamPlayerAvatar(long playerId) => FindPlayer(playerId)?.AvatarInfo;

    public bool SetTeamPlayerStatus(long playerId, TeamPlayerStatus status) => Change(playerId, player => player.TeamPlayerStatus = status);

    public bool SetTeamPlayerAvatar(long playerId, AvatarInfo? avatarInfo) => Change(playerId, player => player.AvatarInfo = avatarInfo);

    public bool SetTeamPlayerName(long playerId, string playerName) => Change(playerId, player => player.PlayerName = playerName);

    public bool SetTeamPlayerFrame(long playerId, int frameId) => Change(playerId, player => (player.FavoInfo ??= new()).FrameItemInfoId = frameId);

    public bool SetTeamPlayerLabel(long playerId, IEnumerable<ProfileLabelSettingInfo> labelInfos) => Change(playerId, player =>
    {
        var labels = labelInfos.ToList();
        player.ProfileLabelSettingInfoList.Clear();
        player.ProfileLabelSettingInfoList.AddRange(labels);
    });

    public bool RemoveFromTeamPlayersList(long playerId)
    {
        if (FindPlayer(playerId) is not { } member)
        {
            return false;
        }

        TeamPlayers.Remove(member);
        MemberChanged.OnNext(member);
        return true;
    }

    /// <summary>None for whoever is not in the room, or not any more.</summary>
    public PBTeamPlayer? FindPlayer(long playerId) => TeamPlayers.Find(player => player.PlayerId == playerId);

    public void SetAllTeamPlayersStatus(TeamPlayerStatus status) => TeamPlayers.ForEach(player => player.TeamPlayerStatus = status);

    protected override void OnSingletonDestroyed() => UnregisterSocketPushEvents();

    /// <summary>Replaces the first entry that matches, or appends.</summary>
    private static void Put<T>(List<T> list, T entry, Predicate<T> isSame)
    {
        if (list.FindIndex(isSame) is >= 0 and var index)
        {
            list[index] = entry;
        }
        else
        {
            list.Add(entry);
        }
    }

    private bool Change(long playerId, Action<PBTeamPlayer> change)
    {
        if (FindPlayer(playerId) is not { } player)
        {
            return false;
        }

        change(player);
        MemberChanged.OnNext(player);
        return true;
    }
}
