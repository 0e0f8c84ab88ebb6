using Tempolane.StandIn;

namespace Tempolane.Tests;

/// <summary>A <see cref="ScreenFixture"/> whose player is logged in to a stand-in server. See docs/online.md.</summary>
public abstract class OnlineScreenFixture : ScreenFixture
{
    private readonly OnlineSession _online = new();

    protected StandInServer Server => _online.Server;

    /// <summary>The server's record of the player. The game sees changes to it at its next request, or after <c>Restart()</c>.</summary>
    protected ServerPlayer Account => _online.Player;

    public override void Dispose()
    {
        base.Dispose();
        GC.SuppressFinalize(this);
        _online.Dispose();
    }

    /// <summary>The player has taken part in the event and in the score ranking that are over.</summary>
    protected void TakePartInPastRankings()
    {
        EventEndpoints.EntryOf(Account, 1).Points = 20_000;
        var best = Server.Group<ScoreRankingEndpoints>().BestOf(Account, 200020);
        (best.PlayedFlg, best.Rank) = (true, 1230);
    }

    /// <summary>An override may prepare <see cref="Server"/> before the login; it must call this too.</summary>
    protected override void BeforeStart() => _online.Connect();
}
