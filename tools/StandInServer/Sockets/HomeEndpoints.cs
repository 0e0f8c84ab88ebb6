using HSHealthCheck;
using HSTeamEntry;
using HSTeamLeave;
using PBAApiHomePrep;
using PBCommonTeam;

namespace Tempolane.StandIn;

/// <summary>The home socket. Every player gets a free room of their own.</summary>
public sealed class HomeEndpoints : EndpointGroup
{
    public PBAApiHomePrepResp Prepare(PBAApiHomePrepReq request) =>
        new() { HomePrepResult = HomePrepResult.Success, HomeServerUrl = Server.SocketAddress(SocketProtocol.Home) };

    public HSWSHealthCheckResp HealthCheck(HSWSHealthCheckReq request) => new() { HealthCheckResult = HealthCheckResult.Success };

    public HSWSTeamEntryResp Enter(Connection connection, HSWSTeamEntryReq request)
    {
        var player = connection.Player;
        return request.TeamNo != 0 ? new() { TeamEntryResult = TeamEntryResult.ErrNoExist } : new()
        {
            TeamEntryResult = TeamEntryResult.Success,
            TeamId = player.Id,
            TeamType = PBCommonTeam.TeamType.Free,
            PbTeamPlayerList =
            {
                new PBTeamPlayer
                {
                    PlayerId = player.Id,
                    PlayerName = player.Name,
                    AvatarInfo = player.Avatar,
                    FavoInfo = player.Favo,
                    ProfileLabelSettingInfoList = { player.ShownLabels },
                },
            },
        };
    }

    public HSWSTeamLeaveResp Leave(HSWSTeamLeaveReq request) => new() { TeamLeaveResult = TeamLeaveResult.Success };
}
