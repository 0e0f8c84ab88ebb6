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
        // Needs the same GameProcess as the first run, whose notes it reads and compares.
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
        // Read from the server's record, so a level that only the game knows of does not count.
        Assert.Contains(player.Cards.Values, card => card.CardLevel >= 5);
        Assert.Equal((2500, true), (player.MoneyStore, player.Records.Count > 0));
    }
}
