using PBAApiCardLevelUp;
using PBAApiScoreRankingResult;
using PBAApiSongFavorite;
using Tempolane.StandIn;

namespace Tempolane.Tests.Evenings;

/// <summary>A window that closes waits for the server.</summary>
public sealed class ClosedWindowTests
{
    /// <summary>
    /// nameof gives the attribute a constant and still breaks the build when a script is renamed.
    /// </summary>
    [Theory]
    [InlineData(nameof(ClosedWindow.AtTheLastNote))]
    [InlineData(nameof(ClosedWindow.AtTheEndOfTheMusic))]
    [InlineData(nameof(ClosedWindow.AsTheResultOpens))]
    public Task An_online_song_that_is_played_to_its_last_note_counts(string moment) => PlayOnlineAsync(moment, (_, player) =>
    {
        Assert.Contains(player.Records.Values, record => record.HighScore > 0);
        Assert.True(player.Exp > 0);
    });

    /// <summary>
    /// Assert.Single also fails when the result arrives twice, so a repeated send would not pass.
    /// </summary>
    [Fact]
    public Task So_does_a_try_at_the_ranking() =>
        PlayOnlineAsync(nameof(ClosedWindow.AtTheLastNoteOfARankingTry), static (server, _) => Assert.NotEqual(0, Assert.Single(server.Received<PBAApiScoreRankingResultReq>()).Score));

    /// <summary>Leaving the screen sends the levels, and the first time nothing arrives.</summary>
    [Fact]
    public Task Levels_are_kept_that_the_player_is_just_buying() =>
        PlayOnlineAsync(nameof(ClosedWindow.HoldingTheLevelUpButton), static (_, player) => Assert.Contains(player.Cards.Values, card => card.CardLevel > 1), static server => server.Fail<PBAApiCardLevelUpReq>(Fault.Cut));

    /// <summary>
    /// The first request is cut, so the favourite can only come from a later send.
    /// </summary>
    [Fact]
    public Task What_got_lost_is_sent_again_while_the_player_is_still_being_asked() =>
        PlayOnlineAsync(nameof(ClosedWindow.AskedWhetherToTryAgain), static (_, player) => Assert.Single(player.FavoriteSongs), static server => server.Fail<PBAApiSongFavoriteReq>(Fault.Cut));

    [Theory]
    [InlineData(nameof(ClosedWindow.AtTheLastNote))]
    [InlineData(nameof(ClosedWindow.AtTheEndOfTheMusic))]
    public async Task An_offline_song_counts_as_well(string moment)
    {
        using var game = new GameProcess();
        await game.PlayAsync<ClosedWindow>(moment);
        // It has to be the same GameProcess, because this run looks for what the first one left
        // behind.
        await game.PlayAsync<ClosedWindow>(nameof(ClosedWindow.ToFindTheScore));
    }

    /// <summary>
    /// Failures are arranged before the game starts, so that the first matching request already
    /// meets them. The check runs only after the script has ended, and needs exactly one real
    /// player on the server.
    /// </summary>
    private static async Task PlayOnlineAsync(string script, Action<StandInServer, ServerPlayer> check, Action<StandInServer>? prepare = null)
    {
        using var online = new OnlineSession();
        prepare?.Invoke(online.Server);
        using var game = new GameProcess(online.Server);
        await game.PlayAsync<ClosedWindow>(script);
        check(online.Server, Assert.Single(online.Server.Players.Real));
    }
}
