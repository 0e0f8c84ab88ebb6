using Tempolane.StandIn;

namespace Tempolane.Tests.Evenings;

/// <summary>A player who tries everything, in the game's own executable.</summary>
public sealed class RandomPlayerTests
{
    [Fact]
    public async Task Offline_nothing_breaks_and_escape_leads_home()
    {
        using var game = new GameProcess();
        await game.PlayAsync<RandomPlayer>(nameof(RandomPlayer.Play));
    }

    [Fact]
    public async Task Online_nothing_breaks_and_escape_leads_home()
    {
        using var online = new OnlineSession();
        online.Server.PublishSampleContent();
        using var game = new GameProcess(online.Server);
        await game.PlayAsync<RandomPlayer>(nameof(RandomPlayer.Play));
    }
}
