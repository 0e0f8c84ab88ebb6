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

    public void SetDeck(int[] cardIds) => Array.Copy(cardIds, Entity.lastDeckCardIds, DeckDataEntity.DeckSize);

    public void SetDeck(IEnumerable<DeckPositionInfo> cards)
    {
        foreach (var card in cards)
            SetDeck(card);
    }

    /// <summary>Places count from 1.</summary>
    public void SetDeck(DeckPositionInfo card) => Entity.lastDeckCardIds[card.DeckPosition - 1] = card.CardInfoId;
}
