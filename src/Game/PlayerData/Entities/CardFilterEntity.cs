/*
 * Keeps the filter and the sorting of the card list. Init sets both, InitFilterOnly clears the
 * filter alone, and CopyTo and CopyFrom move a whole state between two entities. The inherited
 * Migrate starts over when the saved version is not 2, which loses the sorting too.
 */
namespace Vay;

/// <summary>How the list of cards is filtered and sorted.</summary>
public sealed class CardFilterEntity : PlayerDataEntity
{
    public List<int> rarities = [];
    public List<int> attributeColors = [];
    public List<int> heros = [];
    public bool eventSlayer;
    public CardFilterModel.CardSortType sortType;
    public CardFilterModel.CardSortOrder sortOrder;
    public CardFilterModel.CardHideState hideState;

    public override int LatestVersion => 2;

    public override void Init()
    {
        InitFilterOnly();
        sortType = CardFilterModel.CardSortType.Standard;
        sortOrder = CardFilterModel.CardSortOrder.Descending;
    }

    /// <summary>
    /// Leaves sortType and sortOrder as they are, so clearing the filter does not reorder the list.
    /// </summary>
    public void InitFilterOnly()
    {
        rarities = [];
        attributeColors = [];
        heros = [];
        eventSlayer = false;
        hideState = CardFilterModel.CardHideState.Hide;
    }

    public void CopyTo(CardFilterEntity destination)
    {
        // New lists keep later edits of one entity out of the other.
        destination.rarities = [.. rarities];
        destination.attributeColors = [.. attributeColors];
        destination.heros = [.. heros];
        destination.eventSlayer = eventSlayer;
        destination.sortType = sortType;
        destination.sortOrder = sortOrder;
        destination.hideState = hideState;
    }

    public void CopyFrom(CardFilterEntity source) => source.CopyTo(this);
}
