namespace Vay;

/// <summary>Picks and sorts the cards of a list.</summary>
public sealed partial class CardFilterModel
{
    /// <summary>Asking for an event's bonus cards ends with them, also in the saved filter. Gives the current event, or the empty one.</summary>
    public EventModel ValidateEventSlayerFlag()
    {
        var current = EventModel.GetCurrent();
        if (EventSlayer && !current.HasBonusCards)
        {
            EventSlayer = false;
            SaveLocalData();
        }

        return current;
    }

    public void FilterOut(List<int> cardIds) => FilterOut(cardIds, ValidateEventSlayerFlag());

    /// <summary>Takes out every card that is not there now or that the filter hides. The others keep their order.</summary>
    public void FilterOut(List<int> cardIds, EventModel? eventModel)
    {
        var now = ServerDateTime.AppNow;
        cardIds.RemoveAll(id =>
        {
            var card = CardModel.Get(id);
            return now <= MasterManager.DatetimeInfoMaster.GetStartDate(card.DatetimeInfoId)
                || MasterManager.DatetimeInfoMaster.GetEndDate(card.DatetimeInfoId) < now
                || CheckRemoveRarity(card)
                || CheckRemoveAttributeColor(card)
                || CheckRemoveHero(card)
                || CheckRemoveEventSlayer(card, eventModel)
                || CheckRemoveNotGainYet(card);
        });
    }

    /// <summary>Like its neighbours true for a card that the filter hides.</summary>
    public bool CheckRemoveHero(CardModel card) => Heros.Count > 0 && !Heros.Any(card.HasHero);

    public bool CheckRemoveEventSlayer(CardModel card, EventModel? eventModel)
        => EventSlayer && eventModel is not null && !card.IsEventSlayer(eventModel, out _, isEventBonusMax: false, alltime: false);

    public bool CheckRemoveRarity(CardModel card) => Rarities.Count > 0 && !Rarities.Contains(card.StarNum);

    public bool CheckRemoveAttributeColor(CardModel card) => AttributeColors.Count > 0 && !AttributeColors.Contains(card.AttributeColor.Id);

    public bool CheckRemoveNotGainYet(CardModel card) => HideState == CardHideState.Hide && card.count == 0;

    /// <summary>Cards that are alike in what counts follow the order of the table.</summary>
    public void SortCardIds(List<int> cardIds)
    {
        var keys = cardIds.ConvertAll(id => KeyOf(CardModel.Get(id)));
        keys.Sort();
        if (SortOrder == CardSortOrder.Descending)
        {
            keys.Reverse();
        }

        for (var i = 0; i < keys.Count; i++)
        {
            cardIds[i] = keys[i].Id;
        }
    }

    private (long First, int Second, int Order, int Id) KeyOf(CardModel card) => SortType switch
    {
        CardSortType.Power => (card.CardPower, 0, card.SortOrder, card.id),
        CardSortType.Luck => (card.luck, 0, card.SortOrder, card.id),
        CardSortType.Rarity => (card.StarNum, 0, card.SortOrder, card.id),
        CardSortType.CardLevel => (card.cardLevel, 0, card.SortOrder, card.id),
        CardSortType.LimitBreakLevel => (card.limitBreakLevel, 0, card.SortOrder, card.id),
        CardSortType.InventoryCount => (card.count, 0, card.SortOrder, card.id),
        CardSortType.Entry => (card.entryDateTime, card.cardViewSeq, card.SortOrder, card.id),
        _ => (card.SortOrder, 0, 0, card.id),
    };
}
