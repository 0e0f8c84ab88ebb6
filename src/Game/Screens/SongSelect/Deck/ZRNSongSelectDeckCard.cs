/*
 * Turns taps, long presses and drags on one deck slot into callbacks for its owner, which changes
 * the deck. Setup stores the card, slot and hidden state that decide which gestures count. A drag
 * lifts the shared drag object, moves it with the pointer and leaves it to find the slot it was
 * dropped on.
 */
using System.Numerics;
using R3;
using Tempolane.Engine;
using static Vay.SongSelect.Utils;

namespace Vay;

/// <summary>A slot of the deck. A tap replaces its card, a long press shows it, a drag swaps it with another.</summary>
public sealed partial class ZRNSongSelectDeckCard : Component, IDragBegin, IDrag, IDragEnd
{
    private const float LongPressSeconds = 0.5f;

    [FromScene] private UIButton _button;
    [FromScene] private ZRNCardImageView _cardImage;
    [FromScene] private SceneObject _randomMark;
    [FromScene] private ZRNSongSelectDeckCardDrop _dragObject;

    private int _cardId;
    private bool _isHidden;
    private bool _dragging;
    private bool _wasHeld;

    /// <summary>Gets the card id and the slot.</summary>
    public Action<int, int>? OnCardSelected { get; set; }

    public Action<int>? OnCardLongTapped { get; set; }

    public Action? OnBeginDragCard { get; set; }

    public int DeckIndex { get; private set; }

    /// <param name="isHidden">Shows the random mark in the card's place.</param>
    public void Setup(int cardId, int index, int songId, bool isHidden)
    {
        (_cardId, DeckIndex, _isHidden) = (cardId, index, isHidden);
        _cardImage.bonusInfoDisplay = true;
        _cardImage.songId = songId;
        _cardImage.SetCard(cardId, isThumbnail: true, index == 0 ? ZRNCardImageView.FrameState.Leader : ZRNCardImageView.FrameState.Normal);
        _randomMark.SetActive(isHidden);
        _cardImage.UpdateViewState(songId == RandomSongId, isHidden);
    }

    public void SetDummyCard(Sprite picture)
    {
        // Id 0 rules out dragging and the long press; a tap is still reported, with card id 0.
        _cardId = 0;
        _cardImage.SetCardImageDirect(picture);
    }

    public void OnDragBegin(PointerEvent pointer)
    {
        // Decided once per drag: OnDrag and OnDragEnd do nothing unless the slot held a visible
        // card and no live tutorial was running.
        _dragging = _cardId != 0 && !_isHidden && !IsInLiveTutorial();
        if (_dragging)
        {
            _dragObject.Lift(_cardId, DeckIndex);
            // Puts the lifted card under the pointer at once; otherwise it would show at its
            // previous position until the next move.
            OnDrag(pointer);
            OnBeginDragCard?.Invoke();
        }
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (_dragging)
        {
            _dragObject.Transform.Position = new Vector3(pointer.Position, Transform.Position.Z);
        }
    }

    public void OnDragEnd(PointerEvent pointer)
    {
        if (_dragging)
        {
            _dragging = false;
            _dragObject.Drop(pointer.Position);
        }
    }

    protected override void OnWake()
    {
        // Each press starts afresh. A long press sets the flag, so that a click from the same
        // press does not also select the card.
        _button.Pressed.Add(_ => _wasHeld = false);
        _button.OnAcceptedClickAsObservable().Where(_ => !_isHidden && !_wasHeld).Subscribe(_ => OnCardSelected?.Invoke(_cardId, DeckIndex)).AddTo(this);
        // A long press during a drag is ignored. The sound is played by hand below, so that
        // rejected presses stay silent.
        _button.OnAcceptedLongPressAsObservable(playSE: false, intervalSecond: LongPressSeconds).Where(_ => !_isHidden && !_dragging && _cardId != 0).Subscribe(_ =>
        {
            _wasHeld = true;
            UIButton.PlaySE(_button);
            OnCardLongTapped?.Invoke(_cardId);
        }).AddTo(this);
    }
}
