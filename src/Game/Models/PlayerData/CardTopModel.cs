namespace Vay;

/// <summary>What this device remembers about the cards: which are new, and how they look.</summary>
public sealed class CardTopModel : PlayerDataModel<CardEntity>
{
    public override CardEntity Entity { get; } = new();

    public static CardTopModel Get() => PlayerController.Player.CardUseCase.Model!;

    public static void SaveLocalData() => SaveInBackground(PlayerController.Player.CardUseCase);

    public CardModel GetCard(int cardInfoId) => CardModel.Get(cardInfoId);

    /// <summary>Forgets the cards that were only looked at. Until the player's own cards have come in, nobody knows which these are.</summary>
    public override void OnSerializingEntity()
    {
        var cards = CardModel.GetCacheDictionary();
        if (cards.Values.Any(card => card.count > 0))
        {
            Entity.RemoveItemData([.. cards.Where(card => card.Value.count < 1).Select(card => card.Key)]);
        }

        Entity.Sort();
    }
}
