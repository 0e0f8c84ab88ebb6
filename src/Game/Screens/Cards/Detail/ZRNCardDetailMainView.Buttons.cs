/*
 * Brings the luck, level and limit-break buttons in line with _cardModel and IsCardEditNg.
 * UpdateGrowthButtons is the way in: it chooses which buttons are visible, ShowOffer and
 * ShowLimitBreak write prices and decide what can be pressed, and ShowReason swaps labels for a
 * notice when the card is viewed from a room. Nothing here watches the model, so the method has to
 * be called again after the card, its items or IsCardEditNg change.
 */
using Tempolane.Engine;
using CantEditCard = Vay.ZRNCardDetailSceneController.CantEditCard;

namespace Vay;

// What the four growth buttons show.
public sealed partial class ZRNCardDetailMainView
{
    [FromScene] private UIButton _luckGrowButton;
    [FromScene] private SceneObject _luckGrowButtonMaxImage;
    [FromScene] private UITextPro _luckGrowButtonDisabledText;
    [FromScene] private SceneObject _luckGrowButtonLetsPlayDisabledText;
    [FromScene] private SceneObject _luckGrowButtonIdRoomDisabledText;
    [FromScene] private SceneObject _luckGrowRectangle;
    [FromScene] private SceneObject _luckGrowAmount;

    [FromScene] private UIButton _maxLevelUpButton;
    [FromScene] private UITextPro _maxLevelUpButtonDisabledText;
    [FromScene] private SceneObject _maxLevelUpButtonLetsPlayDisabledText;
    [FromScene] private SceneObject _maxLevelUpButtonIdRoomDisabledText;
    [FromScene] private SceneObject _maxLevelUpRectangle;
    [FromScene] private SceneObject _maxLevelUpAmount;

    [FromScene] private UIButton _levelUpButton;
    [FromScene] private UITextPro _levelUpButtonDisabledText;
    [FromScene] private SceneObject _levelUpButtonLetsPlayDisabledText;
    [FromScene] private SceneObject _levelUpButtonIdRoomDisabledText;
    [FromScene] private SceneObject _levelUpRectangle;
    [FromScene] private SceneObject _levelUpAmount;

    [FromScene] private UIButton _limitBreakButton;
    [FromScene] private UITextPro _limitBreakMaxText;
    [FromScene] private SceneObject _limitBreakButtonLetsPlayDisabledText;
    [FromScene] private SceneObject _limitBreakButtonIdRoomDisabledText;
    [FromScene] private SceneObject _limitBreakRectangle;

    [FromScene] private StackableItemsView _buttonItemsView;

    /// <summary>For a price that can be paid, and for one that cannot.</summary>
    [FromScene] private List<Color> _buttonItemsTextColors = [];

    /// <summary>On the full button, and on the faded one.</summary>
    [FromScene] private List<Color> _limitBreakHintColors = [];

    /// <summary>
    /// The values serve as indexes into _buttonItemsView, so their order has to match the items
    /// laid out there.
    /// </summary>
    private enum Cost { LuckGrow, MaxLevelUp, LevelUp, LimitBreak }

    /// <summary>
    /// In these two cases a notice about the room takes the place of the usual labels.
    /// </summary>
    private bool IsInRoom => IsCardEditNg is CantEditCard.FROM_LETSPLAY or CantEditCard.FROM_IDROOM;

    private void UpdateGrowthButtons()
    {
        var card = _cardModel;
        // The level decides between two sets of buttons: at 39 of 40 both level-up buttons show,
        // at 40 of 40 the limit-break button replaces them. Luck at or above the maximum swaps its
        // button for the max image.
        var (canRise, hasAllLuck) = (card.cardLevel < card.CardLevelMax, card.luck >= CardModel.CardLuckMax);
        _luckGrowButton.SetActive(!hasAllLuck);
        _luckGrowButtonMaxImage.SetActive(hasAllLuck);
        _maxLevelUpButton.SetActive(canRise);
        _levelUpButton.SetActive(canRise);
        _limitBreakButton.SetActive(!canRise);

        ShowOffer(_luckGrowButton, Cost.LuckGrow, card.LuckGrowItem, card.LuckGrowItemRequiredCount, _luckGrowButtonDisabledText);
        ShowOffer(_maxLevelUpButton, Cost.MaxLevelUp, card.LevelUpItem, card.GetRequiredItemCountToMaxLevel(), _maxLevelUpButtonDisabledText);
        ShowOffer(_levelUpButton, Cost.LevelUp, card.LevelUpItem, card.LevelUpItemRequiredCount, _levelUpButtonDisabledText);
        ShowReason(_luckGrowButtonLetsPlayDisabledText, _luckGrowButtonIdRoomDisabledText, _luckGrowRectangle, _luckGrowAmount);
        ShowReason(_maxLevelUpButtonLetsPlayDisabledText, _maxLevelUpButtonIdRoomDisabledText, _maxLevelUpRectangle, _maxLevelUpAmount);
        ShowReason(_levelUpButtonLetsPlayDisabledText, _levelUpButtonIdRoomDisabledText, _levelUpRectangle, _levelUpAmount);
        ShowLimitBreak();
    }

    private void ShowOffer(UIButton button, Cost cost, ItemModel item, int price, UITextPro shortage)
    {
        // Holding exactly the price is enough: 10 items pay for a price of 10, 9 do not.
        var isAffordable = item.count >= price;
        button.Interactable = isAffordable && IsCardEditNg == CantEditCard.NONE;
        // The colour follows the button and not the stock alone, so a price that could be paid
        // still gets the second colour while editing is barred.
        ShowCost(cost, item, price, button.Interactable);
        shortage.Text = TextFormat.Of("TXT_UI@CardPreview_ItemShortage_Button", item.ItemName);
        // Hidden in a room even when items are short, so that it does not appear together with the
        // room's notice.
        shortage.Object.SetActive(!isAffordable && !IsInRoom);
    }

    private void ShowLimitBreak()
    {
        var card = _cardModel;
        var isPossible = _limitBreakButton.Interactable = card.CanLimitBreak() && IsCardEditNg == CantEditCard.NONE;
        ShowCost(Cost.LimitBreak, card.LimitBreakItem, card.LimitBreakItemUseCount, isPossible);
        // Unlike the other three costs, this one disappears altogether when the limit cannot be
        // broken.
        _buttonItemsView.GetItem((int)Cost.LimitBreak).SetActive(isPossible);
        _limitBreakRectangle.SetActive(isPossible);
        // A finished card is tested first, then whether a break is possible. IsCardEditNg plays no
        // part in the wording, so a card barred from editing can still show the hint, in the faded
        // colour.
        _limitBreakMaxText.Text = MasterManager.GetText(
            card.IsMaxLimitBreakLevel() ? "TXT_UI@CardPreview_LimitBreak_Done" : card.CanLimitBreak() ? "TXT_UI@CardPreview_LimitBreak_Hint" : "TXT_UI@CardPreview_LimitBreak_Short");
        _limitBreakMaxText.Color = _limitBreakHintColors[isPossible ? 0 : 1];
        // Only the text needs replacing: isPossible is false in a room, so the rectangle and the
        // cost are already hidden.
        ShowReason(_limitBreakButtonLetsPlayDisabledText, _limitBreakButtonIdRoomDisabledText, _limitBreakMaxText.Object);
    }

    private void ShowCost(Cost cost, ItemModel item, int price, bool isPossible)
    {
        var stack = _buttonItemsView.GetItem((int)cost);
        stack.SetIconImageAssset(item.ImageAsset);
        // The price comes first, then the amount owned.
        stack.amount.Text = $"{CountText.Of(price)} / {CountText.Of(item.count)}";
        stack.amount.Color = _buttonItemsTextColors[isPossible ? 0 : 1];
    }

    /// <summary>
    /// Shows at most one of the two notices and hides the replaced labels with it. With any other
    /// value of IsCardEditNg both notices go and the replaced labels come back.
    /// </summary>
    private void ShowReason(SceneObject letsPlayLabel, SceneObject idRoomLabel, params ReadOnlySpan<SceneObject> replaced)
    {
        letsPlayLabel.SetActive(IsCardEditNg == CantEditCard.FROM_LETSPLAY);
        idRoomLabel.SetActive(IsCardEditNg == CantEditCard.FROM_IDROOM);
        foreach (var label in replaced)
        {
            label.SetActive(!IsInRoom);
        }
    }
}
