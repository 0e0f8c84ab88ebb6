namespace Vay;

/// <summary>How the player filters and sorts their cards.</summary>
public sealed partial class CardFilterModel : PlayerDataModel<CardFilterEntity>
{
    public enum CardSortType { Standard, Power, Luck, Rarity, CardLevel, LimitBreakLevel, InventoryCount, Entry }

    public enum CardSortOrder { Ascending, Descending }

    /// <summary>Whether cards that the player does not have are listed.</summary>
    public enum CardHideState { Hide, Show }

    public override CardFilterEntity Entity { get; } = new();

    /// <summary>Like its neighbours the list itself: change it to change the filter. An empty one lets everything through.</summary>
    public List<int> Rarities => Entity.rarities;
    public List<int> AttributeColors => Entity.attributeColors;
    public List<int> Heros => Entity.heros;

    public bool EventSlayer
    {
        get => Entity.eventSlayer;
        set => Entity.eventSlayer = value;
    }

    public CardSortType SortType
    {
        get => Entity.sortType;
        set => Entity.sortType = value;
    }

    public CardSortOrder SortOrder
    {
        get => Entity.sortOrder;
        set => Entity.sortOrder = value;
    }

    public CardHideState HideState
    {
        get => Entity.hideState;
        set => Entity.hideState = value;
    }

    public bool IsFiltered => Rarities.Count > 0 || AttributeColors.Count > 0 || Heros.Count > 0 || EventSlayer;

    public bool IsSorted => SortType != CardSortType.Standard || HideState != CardHideState.Hide || SortOrder != CardSortOrder.Ascending;

    public static CardFilterModel Get() => PlayerController.Player.CardFilterUseCase.Model!;

    public static void SaveLocalData() => SaveInBackground(PlayerController.Player.CardFilterUseCase);

    /// <summary>Clears the filter and keeps the order.</summary>
    public override void Reset() => Entity.InitFilterOnly();

    public CardFilterModel Clone()
    {
        var clone = new CardFilterModel();
        CopyTo(clone);
        return clone;
    }

    public void CopyTo(CardFilterModel target) => Entity.CopyTo(target.Entity);

    public void CopyFrom(CardFilterModel source) => source.CopyTo(this);
}
