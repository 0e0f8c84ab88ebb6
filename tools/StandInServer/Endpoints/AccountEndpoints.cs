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
    [Kept("codes")] private readonly Dictionary<string, ServerPlayer> _codes = [];

    /// <summary>The code by which a player has moved to a device that has not logged in yet.</summary>
    [Kept("moved")] private readonly Dictionary<ServerPlayer, string> _moved = [];

    /// <summary>Prepared sign-ins, with the authorization code that has used them.</summary>
    private readonly Dictionary<string, string?> _states = [];

    /// <summary>The linked player of each platform account.</summary>
    [field: Kept("links")]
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

        // Requests before the login have no key. Until the new device has logged in, its answer may have been lost, and the
        // old device has lost the account already: so the code gives the same answer again.
        if (_moved.GetValueOrDefault(player) != request.DeviceChangeCode)
        {
            _moved[player] = request.DeviceChangeCode;
            player.FormerDeviceIds.Add(player.DeviceId);
            (player.DeviceId, player.Token) = (LoginEndpoints.NewSecret(), LoginEndpoints.NewSecret());
        }

        return new() { DeviceChangeResult = DeviceChangeResult.Success, PlayerId = player.Id, DeviceId = player.DeviceId };
    }

    public PBApiPlatformAuthPrepResp Prepare(PBApiPlatformAuthPrepReq request)
    {
        var state = LoginEndpoints.NewSecret();
        _states[state] = null;
        return new() { PlatformAuthPrepResult = PlatformAuthPrepResult.Success, State = state };
    }

    public PBApiPlatformAuthResp Authenticate(PBApiPlatformAuthReq request)
    {
        if (request.AuthCode.Length == 0 || !_states.TryGetValue(request.State, out var used) || (used ?? request.AuthCode) != request.AuthCode)
        {
            return new() { PlatformAuthResult = PlatformAuthResult.ErrAuth };
        }

        _states[request.State] = request.AuthCode;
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

    /// <summary>The move has arrived, which uses up its code.</summary>
    protected internal override void OnLogin(ServerPlayer player)
    {
        if (_moved.Remove(player, out var code))
        {
            _codes.Remove(code);
        }
    }

    private string? LinkOf(ServerPlayer player) => Links.FirstOrDefault(link => link.Value == player).Key;
}
