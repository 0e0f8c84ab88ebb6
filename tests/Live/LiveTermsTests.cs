using Vay;
using Vay.Ingame;
using Difficulty = Vay.Ingame.ChartPlayer.Difficulty;

namespace Tempolane.Tests.Live;

public sealed class LiveTermsTests
{
    /// <summary>What no live before could leave at once. Whoever leads into the next one must not care.</summary>
    internal static LiveTerms Leftovers { get; } = new()
    {
        SongId = 100200,
        VocalIndex = 101,
        Difficulty = Difficulty.Hard,
        Is2D = true,
        Boost = 2,
        IsRandomSong = true,
        IsSolo = true,
        IsRanking = true,
        IsReplay = true,
        IsWatched = true,
        IsAutomatic = true,
        IsTutorial = true,
        IsTutorialRetry = true,
        IsFirstLive = true,
        IsFirstChosenLive = true,
    };

    /// <summary>What the player chose last, and what screens hand to each other, must not change a grade in the midst of a song.</summary>
    [Fact]
    public void The_rules_know_a_live_only_by_its_terms()
    {
        var live = Path.Combine(WhereTests.FindRoot(), "src/Game/Live");
        string[] rules = ["ChartPlayer", "Notes", "Input", "Score", "Skills", "NoteSounds", "Replay"];
        var files = rules.SelectMany(folder => Directory.GetFiles(Path.Combine(live, folder), "*.cs", SearchOption.AllDirectories)).ToList();
        Assert.True(files.Count > rules.Length);
        string[] ways = [nameof(VolatileContext), nameof(AutoLiveManager), nameof(LiveRoomPlayers), nameof(IngameControllerBase.IsOfflinePlay), $"{nameof(LiveTerms)}.{nameof(LiveTerms.Take)}"];
        Assert.Equal([], files.Where(file => File.ReadAllText(file) is var code && ways.Any(code.Contains)).Select(Path.GetFileName));
    }

    [Fact]
    public void Another_live_keeps_the_choice_of_song_and_stage_and_no_mode() =>
        Assert.Equal(new LiveTerms { SongId = 100200, VocalIndex = 101, Difficulty = Difficulty.Hard, Is2D = true, Boost = 2 }, Leftovers.Again(now: 5).Anew());
}
