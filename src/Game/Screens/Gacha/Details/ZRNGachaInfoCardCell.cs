/*
 * Fills a list row with a card's looks, event bonus and rate. Init connects the detail button and
 * Setup fills the row; they share _cardId, through which a click finds the card last set up.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>A card that can be drawn, with its rate.</summary>
public sealed partial class ZRNGachaInfoCardCell : ListScrollerCellView
{
    [FromScene] private UITextPro _rarityText;
    [FromScene] private UIImage _attributeImage;
    [FromScene] private UIImage _motif1Image;
    [FromScene] private UIImage _motif2Image;
    [FromScene] private UITextPro _cardName;
    [FromScene] private SceneObject _eventUp;
    [FromScene] private UITextPro _eventUpRateText;
    [FromScene] private UIImage _costumeIcon;
    [FromScene] private UITextPro _rateText;
    [FromScene] private UIButton _cardDetailButton;

    private int _cardId;

    /// <summary>
    /// Call it once per cell, since a second subscription would open the card twice for one click.
    /// _cardId is read at the click, so a new Setup needs no new subscription.
    /// </summary>
    public void Init() => _cardDetailButton.OnAcceptedClickAsObservable().Subscribe(_ => GachaScenes.OpenCardAsync(_cardId).Forget("Opening a card")).AddTo(this);

    public void Setup(GachaInfoDialog.CardCellData data, EventModel currentEvent)
    {
        var card = CardModel.Get(_cardId = data.cardId);
        _rarityText.Text = card.StarNumString;
        _attributeImage.LoadHidden(card.AttributeColor.IconImageAsset);
        ShowHero(_motif1Image, card.Motif.HeroInfoId1);
        ShowHero(_motif2Image, card.Motif.HeroInfoId2);
        _cardName.Text = card.CardName;
        var bonus = GachaRules.EventBonusPercent(card, currentEvent);
        _eventUp.SetActive(bonus != null);
        _eventUpRateText.Text = TextFormat.Of("TXT_UI@Gacha_Info_EventPtMaxFormat", bonus ?? 0);
        _costumeIcon.LoadHidden(card.GetFirstCostumes(needOwned: false)?.IconImageAsset);
        _rateText.Text = data.viewRateStr + MasterManager.GetText("TXT_UI@General_Percentage");
    }

    private static void ShowHero(UIImage image, int heroId)
    {
        // A hero id without a record gives an empty name, which hides the picture.
        var icon = GachaRules.FaceIconOf(heroId);
        image.Object.SetActive(icon.Length > 0);
        image.LoadHidden(icon);
    }
}
