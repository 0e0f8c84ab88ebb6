/*
 * Fills the views that both card details share. A subclass puts its card into _cardModel and calls
 * ShowCard, which writes the picture, texts and background from the card, its skill and the first
 * hero of its motif. The icons and the power gauge are only declared here, for subclasses to fill.
 */
using System.Globalization;
using Tempolane.Engine;

namespace Vay;

/// <summary>What the full and the read-only card detail both show.</summary>
public abstract class CardSheetView : Component
{
    public static readonly Color DisableldIconColor = new(0xA7 / 255f, 0xAE / 255f, 0xB0 / 255f, 1);
    public static readonly Color EnabledIconColor = Color.White;

    [FromScene] protected UITextPro _cardName;
    [FromScene] protected UITextPro _cardNumberText;
    [FromScene] protected UITextPro _cardArtistText;
    [FromScene] protected Image _costumeIcon;
    [FromScene] protected Image _cardImageIcon;
    [FromScene] protected ZRNCardImageView _cardImage;
    [FromScene] protected ZRNCardDetailParameterGauge _cardPowerGauge;
    [FromScene] protected UIAutoScrollText _memberSkillText;
    [FromScene] protected UITextPro _skillName;
    [FromScene] protected UITextPro _heroName;
    [FromScene] protected UIImage _ground;

    protected CardModel _cardModel = CardModel.Empty;

    /// <summary>
    /// Kept between calls and passed by reference, so LoadIfChanged can compare the new background
    /// with the last one.
    /// </summary>
    private string _groundName = "";

    public enum ImageZoomMode { None, GameOrientation, Rotate, MAX }

    protected void ShowCard()
    {
        var hero = HeroModel.Get(_cardModel.Motif.HeroInfoId1);
        _cardImage.SetCard(_cardModel, isThumbnail: false, ZRNCardImageView.FrameState.Large);
        _cardName.Text = _cardModel.CardName;
        // A missing hero comes as an empty model, not as null, and leaves the name blank.
        _heroName.Text = hero.IsEmpty ? "" : hero.HeroFullName;
        // Pads to four digits: 37 becomes 0037, while 12345 stays whole.
        _cardNumberText.Text = _cardModel.CardNumber.ToString("D4", CultureInfo.InvariantCulture);
        _cardArtistText.Text = _cardModel.ArtistName;
        _skillName.Text = _cardModel.Skill.SkillName;
        _memberSkillText.Text.Text = _cardModel.Skill.SkillDescription;
        _ground.LoadIfChanged(ref _groundName, hero.DetailBackImage);
    }
}
