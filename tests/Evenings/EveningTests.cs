using Tempolane.StandIn;

namespace Tempolane.Tests.Evenings;

/// <summary>Whole evenings in the game's own executable, from an empty data folder. Each step leaves a picture in TestResults/screens.</summary>
public sealed class EveningTests
{
    [Fact]
    public async Task Offline_a_newcomer_plays_an_evening_and_finds_everything_at_the_next_start()
    {
        using var game = new GameProcess();
        await game.PlayAsync<OfflineEvening>(nameof(OfflineEvening.FirstEvening));
        await game.PlayAsync<OfflineEvening>(nameof(OfflineEvening.NextStart));
    }

    [Fact]
    public async Task Online_a_newcomer_plays_an_evening_and_the_server_knows_of_it()
    {
        using var online = new OnlineSession();
        online.Server.PublishSampleContent();
        using var game = new GameProcess(online.Server);
        await game.PlayAsync<OnlineEvening>(nameof(OnlineEvening.FirstEvening));

        var player = Assert.Single(online.Server.Players.Real);
        Assert.Contains(player.Cards.Values, card => card.CardLevel >= 5);
        Assert.Equal((2500, true), (player.MoneyStore, player.Records.Count > 0));
    }
    [Fact]
    public Task On_a_line_that_loses_responses_trying_again_leads_through_the_evening() =>
        PlayOnBadLineAsync<LossyEvening>(nameof(LossyEvening.WithRetries));

    [Fact]
    public Task On_a_line_that_loses_responses_the_way_over_the_start_leads_through_the_evening() =>
        PlayOnBadLineAsync<ReturningEvening>(nameof(ReturningEvening.WithNewStarts));

    /// <summary>The first response of every kind gets lost, after its request was handled.</summary>
    private static async Task PlayOnBadLineAsync<TScript>(string method) where TScript : ScreenFixture, new()
    {
        using var online = new OnlineSession();
        online.Server.PublishSampleContent();
        online.Server.FailFirstOfEach(Fault.LoseResponse);
        var purchases = new Purchases();
        online.Server.AddListener(purchases);
        using var game = new GameProcess(online.Server);
        await game.PlayAsync<TScript>(method);

        var player = Assert.Single(online.Server.Players.Real, player => player.Name != "");
        Assert.Contains(player.Cards.Values, card => card.CardLevel >= 5);
        Assert.Equal((2500, true), (player.MoneyStore, player.Records.Count > 0));
        Assert.Equal((2, 1), (purchases.Draws, purchases.Goods));
    }

    /// <summary>Counts what was handled, however often it was sent.</summary>
    private sealed class Purchases : EndpointGroup
    {
        public int Draws { get; private set; }

        public int Goods { get; private set; }

        protected override void OnHandled(ServerPlayer player, Google.Protobuf.IMessage request, Google.Protobuf.IMessage response)
        {
            Draws += response is PBAApiGachaPlay.PBAApiGachaPlayResp { GachaPlayResult: PBAApiGachaPlay.GachaPlayResult.Success } ? 1 : 0;
            Goods += response is PBAApiStoreGoodsBuy.PBAApiStoreGoodsBuyResp { StoreGoodsBuyResult: PBAApiStoreGoodsBuy.StoreGoodsBuyResult.Success } ? 1 : 0;
        }
    }
}
