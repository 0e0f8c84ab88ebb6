/*
 * Shows one card at one limit-break step and keeps its selection mark in step with the stream of
 * choices that Setup is given.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>A card with a costume as a plain list row.</summary>
public sealed class ZRNGachaCostumeCardCell : ListScrollerCellView
{
    [FromScene] private ZRNCardImageView _cardImageView;
    [FromScene] private SceneObject _selectObject;
    [FromScene] private UIButton _tapButton;

    private readonly CompositeDisposable _disposables = [];

    public void Setup(CardModel model, int limit, bool selected, Action<int, int> tapAction, Observable<(int CardId, int Limit)> onSelected)
    {
        _cardImageView.SetCard(model, isThumbnail: true, ZRNCardImageView.FrameState.NoFrame, cardImageDisp: CardImageDisp.LimitBreakStep, imageVoiceLimitBreakStep: limit);
        _selectObject.SetActive(selected);
        // A reused cell still holds the subscriptions of its last card; without Clear a tap would
        // report both cards. Clear, unlike Dispose, leaves the container usable.
        _disposables.Clear();
        _tapButton.OnAcceptedClickAsObservable().Subscribe(_ => tapAction(model.id, limit)).AddTo(_disposables);
        onSelected.Subscribe(entry => _selectObject.SetActive(entry == (model.id, limit))).AddTo(_disposables);
    }

    protected override void OnDestroy() => _disposables.Dispose();
}
