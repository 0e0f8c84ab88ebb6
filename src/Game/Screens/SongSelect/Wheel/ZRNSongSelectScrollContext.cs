namespace Vay;

/// <summary>What the wheel shares with its cells.</summary>
public sealed class ZRNSongSelectScrollContext
{
    /// <summary>Gets the index of the tapped cell.</summary>
    public Action<int>? OnSelected { get; set; }

    /// <summary>The wheel is on its way to an entry that a button or a tap chose.</summary>
    public bool isAllowForceScroll { get; set; }

    public EventModel? CurrentEvent { get; set; }

    public ScoreRankingEventModel? CurrentScoreRankingEvent { get; set; }
}
