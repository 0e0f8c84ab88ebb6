using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>One card of the deck editor's list.</summary>
public sealed class ZRNDeckEditCardListCellUnit : Component
{
    [FromScene] private UIButton _button = null!;
    [FromScene] private ZRNCardImageView _cardImage = null!;
    [FromScene] private SceneObject _new = null!;
    [FromScene] private SceneObject _limitBreakEffect = null!;
    [FromScene] private SceneObject _levelUpEffect = null!;
    [FromScene] private SceneObject _growLuckEffect = null!;
    [FromScene] private SceneObject _select = null!;
    [FromScene] private SceneObject _using = null!;
    [FromScene] private SceneObject _lock = null!;
    [FromScene(Optional = true)] private float _longPressSec = 0.5f;

    public Action<ZRNDeckEditCardListCellUnit>? OnSelected { get; set; }

    public Action<ZRNDeckEditCardListCellUnit>? OnLongTapCard { get; set; }

    public CardModel CardModel { get; private set; } = CardModel.Empty;

    public UIButton Button => _button;

    public void Setup(CardModel card, int songId)
    {
        CardModel = card;
        (_cardImage.bonusInfoDisplay, _cardImage.dispArrowOnly, _cardImage.songId) = (songId != 0, true, songId);
        Redraw();
    }

    public void Redraw() => _cardImage.SetCard(CardModel, isThumbnail: true, ZRNCardImageView.FrameState.NoFrame);

    public void Mark(int[] deckCardIds, int baseCardId, int selectedCardId)
    {
        _using.SetActive(deckCardIds.Contains(CardModel.id));
        _lock.SetActive(CardModel.id == baseCardId);
        _select.SetActive(CardModel.id == selectedCardId);
        _new.SetActive(CardModel.IsMarkedNew);
        CardGrowthMarks.Show(CardModel, _limitBreakEffect, _growLuckEffect, _levelUpEffect);
    }

    protected override void OnFirstFrame()
    {
        _button.OnAcceptedClickAsObservable().Subscribe(_ => OnSelected?.Invoke(this)).AddTo(this);
        _button.OnAcceptedLongPressAsObservable(intervalSecond: _longPressSec).Subscribe(_ => OnLongTapCard?.Invoke(this)).AddTo(this);
    }
}
