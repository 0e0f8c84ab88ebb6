using Tempolane.Engine;

namespace Vay;

/// <summary>A card of a replay's deck, with the level that it had then.</summary>
public sealed class ZRNReplayDeckCard : Component
{
    [FromScene] private ZRNCardImageView _cardImage;
    [FromScene] private RichText _playedLevel;

    public void SetEmpty() => _cardImage.SetEmpty();

    public void Setup(int cardId, bool isLeader, int level)
    {
        _cardImage.SetCard(cardId, isThumbnail: true, isLeader ? ZRNCardImageView.FrameState.Leader : ZRNCardImageView.FrameState.Normal);
        _playedLevel.SetText(level);
    }
}
