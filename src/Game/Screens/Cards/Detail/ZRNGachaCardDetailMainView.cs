/*
 * Draws a card for looking at only, with the highest power it can reach. Setup stores the model
 * and UpdateViewState fills the widgets inherited from CardSheetView.
 */
using CantEditCard = Vay.ZRNGachaCardDetailSceneController.CantEditCard;

namespace Vay;

/// <summary>A card's picture and what it can become.</summary>
public sealed class ZRNGachaCardDetailMainView : CardSheetView
{
    /// <summary>
    /// Compared with a strict "greater than", so a card needs 5 stars or more for enabled icons.
    /// </summary>
    private const int ExtrasAboveStars = 4;

    public CantEditCard IsCardEditNg { get; private set; }

    public void Setup(int cardId, CantEditCard isCardEditNg) => Setup(CardModel.Get(cardId), isCardEditNg);

    public void Setup(CardModel cardModel, CantEditCard isCardEditNg)
    {
        (_cardModel, IsCardEditNg) = (cardModel, isCardEditNg);
        UpdateViewState();
    }

    public void UpdateViewState()
    {
        ShowCard();
        // A card without limit breaks takes its top power from SpecialCardMaxPower, and its icons
        // stay disabled whatever its stars.
        var hasLimitBreaks = _cardModel.LimitBreakLevelMax != 0;
        _costumeIcon.Color = _cardImageIcon.Color = hasLimitBreaks && _cardModel.StarNum > ExtrasAboveStars ? EnabledIconColor : DisableldIconColor;
        _cardPowerGauge.SetGaugeValue(hasLimitBreaks ? _cardModel.CardMaxPower : _cardModel.SpecialCardMaxPower);
    }

    public bool OnPressBackKeyMethod() => false;
}
