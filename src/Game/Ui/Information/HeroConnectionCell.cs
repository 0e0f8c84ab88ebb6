using Tempolane.Engine;

namespace Vay;

/// <summary>A card that is related to a hero, and what the hero says about it.</summary>
public sealed class HeroConnectionCell : ListScrollerCellView
{
    [FromScene] private ZRNCardImageView _cardImage;
    [FromScene] private UITextPro _nameTxt;
    [FromScene] private UITextPro _infoTxt;

    public void Setup(HeroFriendModel model)
    {
        var card = CardModel.Get(model.CardId);
        _cardImage.SetCard(card, isThumbnail: true, ZRNCardImageView.FrameState.NoFrame);
        _nameTxt.Text = card.CardName;
        _infoTxt.TextId = model.Description;
    }
}
