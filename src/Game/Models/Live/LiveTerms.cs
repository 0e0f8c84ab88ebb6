namespace Vay.Ingame;

/// <summary>
/// What a live is played for, and with what. Every way into a live states all of it in <see cref="VolatileContext.Context.Terms"/>;
/// the live takes it when it begins and hands it down to its rules, which ask nobody else for it.
/// </summary>
public sealed record LiveTerms
{
    public int SongId { get; init; } = 1;

    public int VocalIndex { get; init; } = SongSoundMaster.DefaultVocalIndex;

    /// <summary>
    /// The version that sounds. A record or another player may have chosen one that may not be broadcast: whoever streams
    /// hears the original, which has the same charts. The live still counts and is recorded as the chosen one.
    /// </summary>
    public int HeardVocalIndex => SongVocalModel.Get(SongId, VocalIndex).IsHiddenFromStream ? SongSoundMaster.DefaultVocalIndex : VocalIndex;

    /// <summary>Before the player has chosen one over the stage: that of the live before.</summary>
    public ChartPlayer.Difficulty Difficulty { get; init; }

    /// <summary>The flat stage and its charts.</summary>
    public bool Is2D { get; init; }

    /// <summary>The cards on the deck's places, the leader first.</summary>
    public IReadOnlyList<int> Deck { get; init; } = [];

    /// <summary>Boost points to spend.</summary>
    public int Boost { get; init; }

    /// <summary>The song was picked at random for the player.</summary>
    public bool IsRandomSong { get; init; }

    /// <summary>Practice: nobody else plays, and nothing is won.</summary>
    public bool IsSolo { get; init; }

    /// <summary>The live belongs to a score-ranking event.</summary>
    public bool IsRanking { get; init; }

    /// <summary>The event whose screen led to the song, 0 for none: the way back leads there.</summary>
    public int EventId { get; init; }

    /// <summary>A recorded live is shown.</summary>
    public bool IsReplay { get; init; }

    /// <summary>The live plays itself and the player watches the stage.</summary>
    public bool IsWatched { get; init; }

    /// <summary>One of a run of lives that play themselves from records.</summary>
    public bool IsAutomatic { get; init; }

    /// <summary>A live of the tutorial.</summary>
    public bool IsTutorial { get; init; }

    public bool IsTutorialRetry { get; init; }

    /// <summary>The very first live of a player.</summary>
    public bool IsFirstLive { get; init; }

    /// <summary>The first live that the player chose in the song select; it is played on the tutorial's stage.</summary>
    public bool IsFirstChosenLive { get; init; }

    /// <summary>Played again at once, so nothing is left to choose.</summary>
    public bool IsRetry { get; init; }

    /// <summary>When the player asked for the retry.</summary>
    public double? RetriedAt { get; init; }

    /// <summary>Notes ask for the hand that belongs to their side.</summary>
    public bool HasSides => Difficulty.HasSides();

    /// <summary>Nothing is left to choose before the song.</summary>
    public bool IsChosen => IsRetry || IsReplay;

    /// <summary>The live has one place only.</summary>
    public bool IsForOne => IsSolo || IsRanking;

    /// <summary>The grades come from a record.</summary>
    public bool PlaysRecord => IsReplay || IsAutomatic;

    /// <summary>A try at the ranking, and not a recording of one, which costs nothing and counts for nothing.</summary>
    public bool IsRankingTry => IsRanking && !IsReplay;

    /// <summary>The live runs without the live server.</summary>
    public bool IsOffline => DebugSettingsAsset.IsOffline || IsTutorial || IsForOne || IsReplay;

    /// <summary>What is chosen by now, with the deck as the player has it.</summary>
    public static LiveTerms Take() => VolatileContext.Instance.Terms with { Deck = DeckDataModel.Get().GetDeckAsCopy() };

    /// <summary>The terms of another live: song, difficulty, stage and boost stay chosen, everything else begins anew.</summary>
    public LiveTerms Anew() => new() { SongId = SongId, VocalIndex = VocalIndex, Difficulty = Difficulty, Is2D = Is2D, Boost = Boost };

    /// <summary>The terms of this live once more, right after it.</summary>
    public LiveTerms Again(double now) => this with { IsRetry = true, RetriedAt = now };
}
