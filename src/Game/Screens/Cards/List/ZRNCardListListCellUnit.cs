/*
 * Shows one card as a thumbnail with its number, name and growth marks, and reports clicks and
 * long presses through two subjects that carry the unit itself. Setup stores the card model and
 * UpdateViewState redraws from it, so after a change to the model a redraw alone is enough.
 */
using System.Globalization;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>One card of the card list.</summary>
public sealed partial class ZRNCardListListCellUnit : Component
{
    private readonly Subject<ZRNCardListListCellUnit> _onSelectedSubject = new();
    private readonly Subject<ZRNCardListListCellUnit> _onLongPressSubject = new();

    [FromScene] private UIButton _button;
    [FromScene] private ZRNCardImageView _cardImage;
    [FromScene] private SceneObject _limitBreakEffect;
    [FromScene] private SceneObject _levelUpEffect;
    [FromScene] private SceneObject _growLuckEffect;
    [FromScene] private SceneObject _new;
    [FromScene] private SceneObject _ungainedObject;
    [FromScene] private RichText _cardNumber;
    [FromScene] private RichText _cardName;
    [FromScene(Optional = true)] private float _longPressSec = 0.5f;

    /// <summary>
    /// Starts as the empty card, so reading it before Setup gives no null.
    /// </summary>
    public CardModel CardModel { get; private set; } = CardModel.Empty;

    public UIButton Button => _button;

    public Observable<ZRNCardListListCellUnit> OnSelectedAsObservable() => _onSelectedSubject;

    public Observable<ZRNCardListListCellUnit> OnLongPressAsObservable() => _onLongPressSubject;

    public void Setup(int cardId) => Setup(CardModel.Get(cardId));

    public void Setup(CardModel cardModel)
    {
        CardModel = cardModel;
        UpdateViewState();
    }

    public void UpdateViewState()
    {
        // Brings back a unit that its row hid earlier for lack of a card.
        Object.SetActive(true);
        _cardImage.SetCard(CardModel, isThumbnail: true, ZRNCardImageView.FrameState.NoFrame);
        _new.SetActive(CardModel.IsMarkedNew);
        CardGrowthMarks.Show(CardModel, _limitBreakEffect, _growLuckEffect, _levelUpEffect);
        // Pads to four digits: 7 becomes 0007, and a longer number stays whole.
        _cardNumber.Text = CardModel.CardNumber.ToString("D4", CultureInfo.InvariantCulture);
        _cardName.Text = CardModel.CardName;
        _ungainedObject.SetActive(CardModel.count == 0);
        // A card without copies still has its place in the list, but its button is off.
        _button.Interactable = CardModel.count > 0;
    }

    /// <summary>
    /// Subscribing in Setup instead would add another subscription for each card the unit shows.
    /// </summary>
    protected override void OnFirstFrame()
    {
        _button.OnAcceptedClickAsObservable().Subscribe(_ => _onSelectedSubject.OnNext(this)).AddTo(this);
        _button.OnAcceptedLongPressAsObservable(intervalSecond: _longPressSec).Subscribe(_ => _onLongPressSubject.OnNext(this)).AddTo(this);
    }

    /// <summary>
    /// Disposing an R3 subject also completes it, which ends the row's subscriptions to this unit.
    /// </summary>
    protected override void OnDestroy()
    {
        _onSelectedSubject.Dispose();
        _onLongPressSubject.Dispose();
    }
}
