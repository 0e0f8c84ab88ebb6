using System.Security.Cryptography;
using PBAApiDeviceChangeCodeIssuance;
using PBAApiPlatformReg;
using PBAApiPlatformRemove;
using PBAApiPlatformStatus;
using PBApiDeviceChange;
using PBApiPlatformAuth;
using PBApiPlatformAuthPrep;

namespace Tempolane.StandIn;

/// <summary>Moving an account by a one-time code, and linking it to a platform account. Any sign-in code names a platform account.</summary>
public sealed class AccountEndpoints : EndpointGroup
{
    private readonly Dictionary<string, ServerPlayer> _codes = [];
    private readonly HashSet<string> _states = [];

    /// <summary>The linked player of each platform account.</summary>
    public Dictionary<string, ServerPlayer> Links { get; } = [];

    public PBAApiDeviceChangeCodeIssuanceResp Issue(ServerPlayer player, PBAApiDeviceChangeCodeIssuanceReq request) =>
        new() { DcCodeIssuanceResult = DCCodeIssuanceResult.Success, DeviceChangeCode = NewCodeFor(player) };

    public PBApiDeviceChangeResp Change(PBApiDeviceChangeReq request)
    {
        if (!_codes.TryGetValue(request.DeviceChangeCode, out var player))
        {
            return new() { DeviceChangeResult = DeviceChangeResult.ErrCode };
        }

        if (player.Name != request.PlayerName || player.Id == request.MyPlayerId)
        {
            return new() { DeviceChangeResult = player.Name != request.PlayerName ? DeviceChangeResult.ErrName : DeviceChangeResult.ErrSamePlayer };
        }

        _codes.Remove(request.DeviceChangeCode);
        player.FormerDeviceIds.Add(player.DeviceId);
        (player.DeviceId, player.Token) = (LoginEndpoints.NewSecret(), LoginEndpoints.NewSecret());
        return new() { DeviceChangeResult = DeviceChangeResult.Success, PlayerId = player.Id, DeviceId = player.DeviceId };
    }

    public PBApiPlatformAuthPrepResp Prepare(PBApiPlatformAuthPrepReq request)
    {
        var state = LoginEndpoints.NewSecret();
        _states.Add(state);
        return new() { PlatformAuthPrepResult = PlatformAuthPrepResult.Success, State = state };
    }

    public PBApiPlatformAuthResp Authenticate(PBApiPlatformAuthReq request)
    {
        if (!_states.Remove(request.State) || request.AuthCode.Length == 0)
        {
            return new() { PlatformAuthResult = PlatformAuthResult.ErrAuth };
        }

        var response = new PBApiPlatformAuthResp { PlatformAuthResult = PlatformAuthResult.Success, PlatformId = request.AuthCode };
        if (Links.TryGetValue(request.AuthCode, out var player))
        {
            (response.PlayerId, response.DeviceId, response.PlayerName) = (player.Id, player.DeviceId, player.Name);
            (response.PlayerLevel, response.LastLoginDt) = (player.Level, player.LastLoginAt);
        }

        return response;
    }

    public PBAApiPlatformRegResp Register(ServerPlayer player, PBAApiPlatformRegReq request)
    {
        if (LinkOf(player) != null)
        {
            return new() { PlatformRegResult = PlatformRegResult.ErrRegist };
        }

        Links[request.PlatformId] = player;
        return new() { PlatformRegResult = PlatformRegResult.Success };
    }

    public PBAApiPlatformRemoveResp Remove(ServerPlayer player, PBAApiPlatformRemoveReq request) =>
        new() { PlatformRemoveResult = LinkOf(player) is { } link && Links.Remove(link) ? PlatformRemoveResult.Success : PlatformRemoveResult.ErrNotRegist };

    public PBAApiPlatformStatusResp Status(ServerPlayer player, PBAApiPlatformStatusReq request) => new() { IsPlatformReg = LinkOf(player) != null, PlatformId = LinkOf(player) ?? "" };

    public string NewCodeFor(ServerPlayer player)
    {
        var code = RandomNumberGenerator.GetString("ABCDEFGHJKLMNPQRSTUVWXYZ23456789", 10);
        _codes[code] = player;
        return code;
    }

    private string? LinkOf(ServerPlayer player) => Links.FirstOrDefault(link => link.Value == player).Key;
}
