/*
 * Shows one card in its large frame and reports clicks on _actionFilter through PressActionFilter.
 * Initialize runs from OnEnable and may also be called earlier; its flag keeps the subscription
 * single, so one click gives one callback.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>A card's picture over the whole window.</summary>
public sealed class ZRNCardDetailCardImageView : Component
{
    [FromScene] private ZRNCardImageView _cardImage;
    [FromScene] private UIButton _actionFilter;

    private bool _initialized;

    public Action? PressActionFilter { get; set; }

    public void Setup(CardModel card) => _cardImage.SetCard(card, isThumbnail: false, ZRNCardImageView.FrameState.Large);

    public void Initialize()
    {
        if (!_initialized)
        {
            _initialized = true;
            _actionFilter.OnAcceptedClickAsObservable().Subscribe(_ => PressActionFilter?.Invoke()).AddTo(this);
        }
    }

    protected override void OnEnable() => Initialize();
}
