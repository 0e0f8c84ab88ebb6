/*
 * Draws the card that SetCard stored, or an empty place when there is none. UpdateViewState loads
 * the pictures through Load, then sets heroes, frame, stars and levels, and lights the bonus marks
 * for the song and the event. The bonus steps share motifMatch, attributeMatch and the two bonus
 * roots, so their order matters: later steps switch on or off what earlier ones have set.
 */
using System.Globalization;
using Tempolane.Engine;

namespace Vay;

// What is shown around the picture, and what the card brings to a song and to the event.
public sealed partial class ZRNCardImageView
{
    /// <summary>
    /// Places in the two bonus lists. SecondHeroBonus and EventBonus may both be 2 because the
    /// first is used only with the effect list and the second only with the arrow list.
    /// </summary>
    private const int AttributeBonus = 0;
    private const int HeroBonus = 1;
    private const int SecondHeroBonus = 2;
    private const int EventBonus = 2;

    private bool motifMatch;
    private bool attributeMatch;
    private float eventSlayerRate = 1;

    /// <summary>Draws the view anew with the present settings. With a song drawn by lot nobody knows yet what fits it.</summary>
    public void UpdateViewState(bool isRandomSong, bool dispRandom)
    {
        // A missing card and one with id 0 are both drawn as an empty place.
        if (_cardModel is not { id: not 0 } card)
        {
            SetEmpty();
            return;
        }

        var picture = FindPicture(card);
        Load(_cardImage, LoadId.Card, _isThumbnail ? picture.ThumbnailImageAsset : picture.CardImageAsset, _cardDummySprite);
        ShowHeroes(card);
        ShowHeroBonus(card, isRandomSong);
        Load(_attributeColorIconImage, LoadId.AttributeIcon, card.AttributeColor.IconImageAsset);
        ShowAttributeBonus(card, isRandomSong);
        Load(_frameImage, LoadId.Frame, _frameState == FrameState.Large ? card.AttributeColor.FrameImageLargeAsset : card.AttributeColor.FrameImageAsset);
        ShowMarks(card);
        ShowEventBonus(dispRandom);
        // Has to come last: ShowEventBonus switches the arrow root off, and the two matches are
        // known only after the hero and attribute steps.
        if (!isRandomSong && bonusInfoDisplay && (motifMatch || attributeMatch || eventSlayerRate > 1))
        {
            _SupportBonusArrRoot?.SetActive(true);
        }
    }

    /// <summary>Shows a place without a card.</summary>
    public void SetEmpty()
    {
        // This also forgets the picture names, so a card set later loads its pictures again even
        // if they are the same as before.
        ReleaseImages();
        _cardImage.Sprite = _defaultCardSprite;
        _heroIconImage.Enabled = _attributeColorIconImage.Enabled = _frameImage.Enabled = false;
        SetActive(false, _getCard, _leaderFrame, _normalFrame, _levelBaseNormal?.Object, _levelBaseLerge?.Object, _newThumbnail, _newNormal);
        _stars.ForEach(star => star?.Object.SetActive(false));
        ShowRarity(0);
        _cardLevelText.Text = "1";
        SetActive(false, _limitBreakLevelText?.Object, _eventRateRoot, _SupportBonusEffRoot, _SupportBonusArrRoot);
        SetActive(false, [.. _SupportBonusEffList, .. _SupportBonusArrList]);
        _currentEvent = EventModel.GetCurrent();
        _eventRateRoot?.SetActive(ServerDateTime.AppNow < _currentEvent.EnjoyDt && bonusInfoDisplay);
        _getCardIViewList.ForEach(lamp => lamp.Setup());
        // An empty place has nothing to wait for, so IsLoaded is true at once.
        Array.Fill(_isLoaded, true);
    }

    private CardImageVoiceModel FindPicture(CardModel card)
    {
        if (_cardImageDisp == CardImageDisp.Current)
        {
            return card.CurrentCardImageVoice;
        }

        var step = _cardImageDisp == CardImageDisp.LimitBreakStep ? _imageVoiceLimitBreakStep : 0;
        // A step without a picture of its own falls back to step 0, and a card without that to the
        // empty model. If step 2 is asked for and only 0 exists, the picture of 0 is shown.
        return card.AllCardImageVoices.GetValueOrDefault(step) ?? card.AllCardImageVoices.GetValueOrDefault(0) ?? CardImageVoiceModel.Empty;
    }

    /// <summary>The first hero stands on the second place when there are two.</summary>
    private void ShowHeroes(CardModel card)
    {
        var (hero1, hero2) = (HeroIcon(card.Motif.HeroInfoId1), HeroIcon(card.Motif.HeroInfoId2));
        _heroIconImage.Object.SetActive(hero1.Length > 0);
        _heroIconImage2.Object.SetActive(hero1.Length > 0 && hero2.Length > 0);
        // With heroes 3 and 7 the first image shows 7 and the second shows 3; with hero 3 alone
        // the first image shows 3 and the second is hidden.
        Load(_heroIconImage, LoadId.HeroIcon1, hero1.Length > 0 && hero2.Length > 0 ? hero2 : hero1);
        Load(_heroIconImage2, LoadId.HeroIcon2, hero2.Length > 0 ? hero1 : "");
    }

    /// <summary>
    /// Hero 0 and a hero missing from the master data both give an empty name, which Load takes as
    /// nothing to load.
    /// </summary>
    private static string HeroIcon(int heroId) => heroId == 0 ? "" : MasterManager.HeroInfoMaster.Records.GetValueOrDefault(heroId)?.FaceIconImageAssetName ?? "";

    private void ShowHeroBonus(CardModel card, bool isRandomSong)
    {
        var (onFirst, onSecond) = (card.Motif.HeroInfoId1, card.Motif.HeroInfoId2);
        // The same swap as in ShowHeroes, so that each effect lights at the icon of its own hero.
        if (onFirst != 0 && onSecond != 0)
        {
            (onFirst, onSecond) = (onSecond, onFirst);
        }

        // Null stands for no performers, so that neither hero matches when the song is random or
        // bonuses are not displayed.
        var performers = isRandomSong || !bonusInfoDisplay ? null : card.getMotifBonusIdList(songId);
        var (isFirst, isSecond) = (onFirst != 0 && performers?.Contains(onFirst) == true, onSecond != 0 && performers?.Contains(onSecond) == true);
        motifMatch = isFirst || isSecond;
        Show(_SupportBonusEffList, HeroBonus, isFirst && !dispArrowOnly);
        Show(_SupportBonusEffList, SecondHeroBonus, isSecond && !dispArrowOnly);
        _SupportBonusEffRoot?.SetActive(motifMatch && !dispArrowOnly);
        // The arrow list has one place for both heroes, so a match of either lights it.
        Show(_SupportBonusArrList, HeroBonus, motifMatch);
    }

    private void ShowAttributeBonus(CardModel card, bool isRandomSong)
    {
        attributeMatch = !isRandomSong && bonusInfoDisplay && card.isAttributeColorBonusOn(songId);
        Show(_SupportBonusEffList, AttributeBonus, attributeMatch && !dispArrowOnly);
        Show(_SupportBonusArrList, AttributeBonus, attributeMatch);
        // Only ever switches the root on. ShowHeroBonus has just set it for the heroes, and
        // writing false here would hide their effects.
        if (attributeMatch && !dispArrowOnly)
        {
            _SupportBonusEffRoot?.SetActive(true);
        }
    }

    private void ShowMarks(CardModel card)
    {
        _leaderFrame.SetActive(_frameState == FrameState.Leader);
        _normalFrame.SetActive(_frameState == FrameState.Normal);
        _levelBaseLerge?.Object.SetActive(_frameState == FrameState.Large);
        _levelBaseNormal?.Object.SetActive(_frameState != FrameState.Large);
        var isNew = _useNew && card.isNew;
        _newThumbnail?.SetActive(isNew && _isThumbnail);
        _newNormal?.SetActive(isNew && !_isThumbnail);
        foreach (var (place, star) in _stars.Index())
        {
            // Places count from 0, so a card with three stars shows places 0, 1 and 2.
            star?.Object.SetActive(place < card.StarNum);
        }

        ShowRarity(card.StarNum);
        var isCurrent = _cardImageDisp == CardImageDisp.Current;
        if (_limitBreakLevelText != null)
        {
            _limitBreakLevelText.Object.SetActive(card.limitBreakLevel != 0 && isCurrent);
            _limitBreakLevelText.Text = card.limitBreakLevel.ToString(CultureInfo.InvariantCulture);
        }

        // Any picture other than the current one is shown with level 1, and its limit break level
        // stays hidden.
        _cardLevelText.Text = (isCurrent ? card.cardLevel : 1).ToString(CultureInfo.InvariantCulture);
    }

    private void ShowRarity(int starNum)
    {
        for (var i = 0; i < _rarityLooks.Count; i++)
        {
            // Three stars show only the look at place 2; 0 hides them all, as SetEmpty needs.
            _rarityLooks[i]?.SetActive(i + 1 == starNum);
        }
    }

    private void ShowEventBonus(bool dispRandom)
    {
        _currentEvent ??= EventModel.GetCurrent();
        // Both roots start hidden, so that nothing remains from the card or settings drawn before.
        SetActive(false, _eventRateRoot, _SupportBonusArrRoot);
        var isShown = !dispRandom && bonusInfoDisplay && eventSlayerRate > 1 && ServerDateTime.AppNow < _currentEvent.EnjoyDt;
        Show(_SupportBonusArrList, EventBonus, isShown);
        if (isShown && !dispArrowOnly)
        {
            _eventRateRoot?.SetActive(true);
            if (_eventRateValueText != null)
            {
                _eventRateValueText.Text = eventSlayerRate.ToString(CultureInfo.InvariantCulture);
            }
        }
    }

    /// <summary>
    /// A list that is shorter in a scene, or empty, is allowed: a place beyond its end is passed
    /// over.
    /// </summary>
    private static void Show(List<SceneObject> objects, int place, bool isShown) => objects.ElementAtOrDefault(place)?.SetActive(isShown);

    private static void SetActive(bool isActive, params ReadOnlySpan<SceneObject?> objects)
    {
        foreach (var target in objects)
        {
            target?.SetActive(isActive);
        }
    }
}
