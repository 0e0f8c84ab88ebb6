using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>The card that follows the pointer during a drag.</summary>
public sealed partial class ZRNSongSelectDeckCardDrop : Component
{
    [FromScene] private ZRNCardImageView _cardImage;

    private int _deckIndex;

    /// <summary>Gets the slot that was dropped on and the slot that the card came from.</summary>
    public Action<int, int>? OnCardDroped { get; set; }

    public void Lift(int cardId, int deckIndex)
    {
        _deckIndex = deckIndex;
        Object.SetActive(true);
        _cardImage.SetCard(cardId, isThumbnail: true, ZRNCardImageView.FrameState.NoFrame);
    }

    public void Drop(Vector2 point)
    {
        Object.SetActive(false);
        if (UiRay.Cast(point)?.GetInParents<ZRNSongSelectDeckCard>() is { } target && target.DeckIndex != _deckIndex)
        {
            OnCardDroped?.Invoke(target.DeckIndex, _deckIndex);
        }
    }
}
