/*
 * Shows the player's items as a grid and the state of their prime membership. Setup reads both
 * from the models each time it is called, drops items with no count or an unlisted type, and binds
 * the rest to the scroller in rows.
 */
using PBCommonItem;
using Tempolane.Engine;

namespace Vay;

/// <summary>The hub's grid of the consumable items that the player owns.</summary>
public sealed class ZRNFriendItemList : BackKeyPanel
{
    /// <summary>
    /// Must not exceed the units in the row template, because a row fills only the units it has.
    /// </summary>
    private const int ITEM_LIST_CALL = 5;

    [FromScene] private UIButton _backButton;
    [FromScene] private SceneObject _prime;
    [FromScene] private SceneObject _blankListText;
    [FromScene] private RichText _primeTime;
    [FromScene] private ListScroller _scroller;
    [FromScene] private ZRNFriendItemListCall _itemTemplate;

    public Action<bool>? OnClickBackButton { get; set; }

    public void Init() => _backButton.WhenClicked(() => OnClickBackButton?.Invoke(false));

    public void Setup()
    {
        // Sorting by id after ViewOrder makes the order definite. Twelve items give rows of 5, 5
        // and 2.
        var rows = ItemModel.GetAll().Values.Where(item => item.count != 0 && IsListed(item.ItemType))
            .OrderBy(item => item.ViewOrder).ThenBy(item => item.id).Chunk(ITEM_LIST_CALL).ToList();
        _blankListText.SetActive(rows.Count == 0);
        _prime.SetActive(PlayerController.Player.PlayerInfoUseCase.IsPrime);
        _primeTime.Text = ServerDateTime.ToLocalDateTimeStringDayMonthYearHourMinute(PlayerInfoModel.Get().PrimeEndDt);
        _scroller.Bind(rows, _itemTemplate, (row, items) => row.Setup(items));
    }

    public override void OnPressBackKey() => EventSystemUtility.ClickIfUsable(_backButton);

    /// <summary>
    /// The range follows the numeric order of ItemType, so a new value between the two ends is
    /// listed unless excluded like Frame.
    /// </summary>
    private static bool IsListed(ItemType type) => type is >= ItemType.CardLevel and <= ItemType.FinalTicket and not ItemType.Frame;
}
