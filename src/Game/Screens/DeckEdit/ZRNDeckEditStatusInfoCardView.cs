/*
 * Draws the card that ZRNDeckEditStatusInfo passes to Show, or hides the image if there is none,
 * and opens the detail on a long press. Initialize must come before the first press, since its
 * edit restriction is passed on to the detail scene.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>One of the two compared cards. Holding it opens its detail.</summary>
public sealed class ZRNDeckEditStatusInfoCardView : Component
{
    [FromScene] private ZRNCardImageView _cardImage;
    [FromScene] private SceneObject _leaderDecoration;
    [FromScene] private UIButton _button;
    [FromScene(Optional = true)] private float _longPressSec = 0.5f;

    private ZRNCardDetailSceneController.CantEditCard _isCardEditNg;

    /// <summary>
    /// Starts as the empty card, so a long press before the first Show opens nothing.
    /// </summary>
    public CardModel CardModel { get; private set; } = CardModel.Empty;

    public void Initialize(ZRNCardDetailSceneController.CantEditCard isCardEditNg) => _isCardEditNg = isCardEditNg;

    public void Show(int cardId, bool isLeader, int songId)
    {
        CardModel = CardModel.Get(cardId);
        _leaderDecoration.SetActive(isLeader);
        _button.Enabled = !CardModel.IsEmpty;
        _cardImage.Object.SetActive(!CardModel.IsEmpty);
        // The bonus is displayed only for a real song; song id 0 turns it off.
        if (!CardModel.IsEmpty)
        {
            (_cardImage.bonusInfoDisplay, _cardImage.dispArrowOnly, _cardImage.songId) = (songId != 0, true, songId);
            _cardImage.SetCard(CardModel, isThumbnail: false, ZRNCardImageView.FrameState.Large);
        }
    }

    /// <summary>
    /// The card is read at the moment of the press, so one subscription serves each card shown
    /// later.
    /// </summary>
    protected override void OnFirstFrame() => _button.OnAcceptedLongPressAsObservable(intervalSecond: _longPressSec).Where(_ => !CardModel.IsEmpty)
        .Subscribe(_ => ZRNDeckEditSceneController.OpenCardDetailAsync(CardModel, _isCardEditNg).Forget("Opening a card")).AddTo(this);
}
