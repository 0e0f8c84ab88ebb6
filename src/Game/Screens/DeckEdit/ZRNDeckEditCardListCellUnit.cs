/*
 * Draws one card and its signs, and reports taps and long presses with itself as the argument. The
 * buttons are subscribed once on the first frame, while the card and both handlers can be
 * exchanged at any time. Setup draws only the image; the signs stay as they were until Mark is
 * called.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>One card of the deck editor's list.</summary>
public sealed class ZRNDeckEditCardListCellUnit : Component
{
    [FromScene] private UIButton _button;
    [FromScene] private ZRNCardImageView _cardImage;
    [FromScene] private SceneObject _new;
    [FromScene] private SceneObject _limitBreakEffect;
    [FromScene] private SceneObject _levelUpEffect;
    [FromScene] private SceneObject _growLuckEffect;
    [FromScene] private SceneObject _select;
    [FromScene] private SceneObject _using;
    [FromScene] private SceneObject _lock;
    [FromScene(Optional = true)] private float _longPressSec = 0.5f;

    public Action<ZRNDeckEditCardListCellUnit>? OnSelected { get; set; }

    public Action<ZRNDeckEditCardListCellUnit>? OnLongTapCard { get; set; }

    /// <summary>
    /// Starts as Empty rather than null, so that Redraw and Mark have a card before Setup.
    /// </summary>
    public CardModel CardModel { get; private set; } = CardModel.Empty;

    public UIButton Button => _button;

    /// <summary>
    /// A songId of 0 means no song and turns the bonus display off.
    /// </summary>
    public void Setup(CardModel card, int songId)
    {
        CardModel = card;
        (_cardImage.bonusInfoDisplay, _cardImage.dispArrowOnly, _cardImage.songId) = (songId != 0, true, songId);
        // Comes after the display options are set, so that the image is drawn with them.
        Redraw();
    }

    public void Redraw() => _cardImage.SetCard(CardModel, isThumbnail: true, ZRNCardImageView.FrameState.NoFrame);

    public void Mark(int[] deckCardIds, int baseCardId, int selectedCardId)
    {
        // Compares ids, so one card can be in the deck, be the base card and be selected all at
        // once.
        _using.SetActive(deckCardIds.Contains(CardModel.id));
        _lock.SetActive(CardModel.id == baseCardId);
        _select.SetActive(CardModel.id == selectedCardId);
        _new.SetActive(CardModel.IsMarkedNew);
        CardGrowthMarks.Show(CardModel, _limitBreakEffect, _growLuckEffect, _levelUpEffect);
    }

    protected override void OnFirstFrame()
    {
        // Reads OnSelected at the click, so a reused unit calls its newest handler, and none if
        // that is null.
        _button.OnAcceptedClickAsObservable().Subscribe(_ => OnSelected?.Invoke(this)).AddTo(this);
        _button.OnAcceptedLongPressAsObservable(intervalSecond: _longPressSec).Subscribe(_ => OnLongTapCard?.Invoke(this)).AddTo(this);
    }
}
