/*
 * Plays a whole evening against a server that spoils responses, then checks on the server that
 * nothing was bought twice. PlayAsync prepares the server, its fault and a counting listener
 * before it starts the game, runs the named script to its end and only then looks at the players.
 * The two tests differ in the script and in whether a response is halved or lost.
 */
using Google.Protobuf;
using PBAApiGachaPlay;
using PBAApiStoreGoodsBuy;
using Tempolane.StandIn;

namespace Tempolane.Tests.Evenings;

/// <summary>Online evenings in which the first response of every kind gets lost or damaged, after its request was handled.</summary>
public sealed class BadLineTests
{
    [Fact]
    public Task Trying_again_leads_through_the_evening() => PlayAsync<LossyEvening>(nameof(LossyEvening.WithRetries), Fault.HalveResponse);

    [Fact]
    public Task The_way_over_the_start_leads_through_the_evening() => PlayAsync<ReturningEvening>(nameof(ReturningEvening.WithNewStarts), Fault.LoseResponse);

    private static async Task PlayAsync<TScript>(string method, Fault fault) where TScript : ScreenFixture, new()
    {
        using var online = new OnlineSession();
        online.Server.PublishSampleContent();
        online.Server.FailFirstOfEach(fault);
        var purchases = new Purchases();
        online.Server.AddListener(purchases);
        using var game = new GameProcess(online.Server);
        await game.PlayAsync<TScript>(method);

        // Players without a name are left out, and exactly one other must remain. A second one
        // would mean that the evening went on with a new player.
        var player = Assert.Single(online.Server.Players.Real, player => player.Name != "");
        Assert.Contains(player.Cards.Values, card => card.CardLevel >= 5);
        Assert.Equal((2500, true), (player.MoneyStore, player.Records.Count > 0));
        // The spoiled request had already been handled, so the repeated one must not be carried
        // out again. Two draws and one purchase are what the evening holds.
        Assert.Equal((2, 1), (purchases.Draws, purchases.Goods));
    }

    /// <summary>Counts what was handled, however often it was sent.</summary>
    private sealed class Purchases : EndpointGroup
    {
        public int Draws { get; private set; }

        public int Goods { get; private set; }

        protected override void OnHandled(ServerPlayer player, IMessage request, IMessage response)
        {
            // Only a success counts. Responses of other kinds, or with another result, do not
            // match the pattern and add nothing.
            Draws += response is PBAApiGachaPlayResp { GachaPlayResult: GachaPlayResult.Success } ? 1 : 0;
            Goods += response is PBAApiStoreGoodsBuyResp { StoreGoodsBuyResult: StoreGoodsBuyResult.Success } ? 1 : 0;
        }
    }
}
