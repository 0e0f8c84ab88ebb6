using PBAApiPlayerAssets;
using PBAApiPlayerAssetsUpdate;

namespace Tempolane.StandIn;

/// <summary>
/// A group of related endpoints. Every subclass is found by reflection and created once per server. Each public method
/// whose last parameter is a request handles that request:
/// <code>
/// public PBAApiXResp X(ServerPlayer player, PBAApiXReq request)   // game API, logged in
/// public PBApiXResp X(PBApiXReq request)                          // game API, before the login
/// public LSWSXResp X(Connection connection, LSWSXReq request)     // socket; void for a report
/// </code>
/// The server checks the token and fills in the response header. Handlers and hooks run one at a time.
/// </summary>
public abstract class EndpointGroup
{
    public StandInServer Server { get; internal set; } = null!;

    protected Tables Tables => Server.Tables;

    protected Players Players => Server.Players;

    /// <summary>The server's time in Unix seconds.</summary>
    protected long Now => Server.Now;

    /// <summary>A player was created with the starting inventory. Also called for the made-up players.</summary>
    protected internal virtual void OnPlayerCreated(ServerPlayer player) { }

    protected internal virtual void OnLogin(ServerPlayer player) { }

    /// <summary>Adds this group's part to the assets that the game loads at its start.</summary>
    protected internal virtual void OnAssets(ServerPlayer player, PBAApiPlayerAssetsResp response, Func<ReqPlayerAssetsType, bool> wants) { }

    /// <summary>Adds this group's part to the update that the game fetches on every return to the home.</summary>
    protected internal virtual void OnAssetsUpdate(ServerPlayer player, PBAApiPlayerAssetsUpdateResp response, Func<ReqPlayerAssetsUpdateType, bool> wants) { }

    /// <summary>Called once per player and live, after the basic rewards and before the result is sent. May add to the result.</summary>
    protected internal virtual void OnLiveFinished(FinishedLive live) { }

    /// <summary>Any game API request of a player was handled, successfully or not. Lets missions count what other groups do.</summary>
    protected internal virtual void OnHandled(ServerPlayer player, IMessage request, IMessage response) { }

    /// <summary>The server's clock has moved on: the place to check deadlines against <see cref="Now"/>.</summary>
    protected internal virtual void OnTick() { }

    protected internal virtual void OnDisconnected(Connection connection) { }
}
