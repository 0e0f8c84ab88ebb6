using PBCommonDeck;

namespace Vay;

/// <summary>The cards of the last live.</summary>
public sealed class DeckDataModel : PlayerDataModel<DeckDataEntity>
{
    public override DeckDataEntity Entity { get; } = new();

    public static DeckDataModel Get() => PlayerController.Player.DeckDataUseCase.Model!;

    public static void SaveLocalData() => SaveInBackground(PlayerController.Player.DeckDataUseCase);

    /// <summary>The five ids themselves: change them to change the deck.</summary>
    public int[] GetDeck() => Entity.lastDeckCardIds;

    public int[] GetDeckAsCopy() => [.. Entity.lastDeckCardIds];

    /// <summary>Places that the list does not reach stay empty.</summary>
    public void SetDeck(int[] cardIds)
    {
        for (var place = 0; place < DeckDataEntity.DeckSize; place++)
        {
            Entity.lastDeckCardIds[place] = cardIds.ElementAtOrDefault(place);
        }
    }

    public void SetDeck(IEnumerable<DeckPositionInfo> cards)
    {
        foreach (var card in cards)
        {
            SetDeck(card);
        }
    }

    /// <summary>Places count from 1. A place that does not exist takes no card.</summary>
    public void SetDeck(DeckPositionInfo card)
    {
        if (card.DeckPosition is >= 1 and <= DeckDataEntity.DeckSize)
        {
            Entity.lastDeckCardIds[card.DeckPosition - 1] = card.CardInfoId;
        }
    }
}
