/*
 * Fills the result view and answers its cards. InitialzieResultCard receives the reward items and
 * shows either the single card or the list; a tap opens the details, and coming back redraws the
 * views of that card. New cards that were opened are only remembered in _tappedCardModelIds, until
 * ConfirmNewCards confirms and saves them before a further draw or on closing.
 */
using Tempolane.Engine;

namespace Vay;

// The result view: all drawn cards, their details, and the reward items.
public sealed partial class ZRNGachaPerformanceSceneController
{
    [FromScene] private SceneObject _resultCardRoot;
    [FromScene] private ZRNGachaPerformanceResultCard _resultCardSingle;
    [FromScene] private List<ZRNGachaPerformanceResultCard> _resultCards = [];

    private readonly HashSet<int> _tappedCardModelIds = [];

    private void InitialzieResultCard()
    {
        RewardModel.ReceiveAll(_entryParam.Items ?? []);
        // A gacha that can be redrawn keeps the button regardless of the lottery limit; for others
        // the limit is checked against the cost of this draw.
        _resultRelot.SetActive(Gacha.CheckRelottable() || !Gacha.CheckLotteryLimit(CostNum));

        var cards = _entryParam.Cards;
        _resultCardRoot.SetActive(cards.Length != 1);
        _resultCardSingle.Object.SetActive(cards.Length == 1);
        if (cards.Length == 1)
        {
            CardImageSet(_resultCardSingle.ImageView, cards[0]);
            return;
        }

        // Views past the last card are hidden: with 7 cards, indexes 0 to 6 stay. Cards beyond the
        // number of views are not shown.
        foreach (var (index, card) in _resultCards.Index())
        {
            card.Object.SetActive(index < cards.Length);
            if (index < cards.Length)
            {
                CardImageSet(card.ImageView, cards[index]);
            }
        }
    }

    private void CardImageSet(ZRNCardImageView view, CardModel card)
    {
        var isRare = card.StarNum >= _rareStarNum;
        view.Object.SetActive(true);
        view.SetCard(card.id, isThumbnail: true, ZRNCardImageView.FrameState.NoFrame, useParticle: isRare, useNew: IsResultCardIsNew(card));
        if (isRare && Tutorial.Passed)
        {
            // Only raised here, so a common card drawn after a rare one does not lower it.
            VolatileContext.Instance.IsGetMaxRareFromGacha = true;
        }
    }

    private bool IsResultCardIsNew(CardModel card) => GachaRules.IsNew(card, _entryParam.Cards);

    /// <summary>
    /// Null when there are no items or no dialog opened; callers then go on without waiting.
    /// </summary>
    private ItemGetAllDialog? AnnounceItems()
    {
        if (_entryParam.Items is not { Count: > 0 } items)
        {
            return null;
        }

        var dialog = NewDialogManager.I.OpenItemGetAllDialog(Object);
        dialog?.Setup(items);
        return dialog;
    }

    private void OnTapResultCard(int index)
    {
        if (!_processing)
        {
            // The index fits Cards because the views were filled in the same order; the single
            // card uses 0.
            OpenCardDetailAsync(_entryParam.Cards[index]).Forget("Opening a drawn card");
        }
    }

    private async Task OpenCardDetailAsync(CardModel card)
    {
        // Held to the end of the method, so no input gets through until the details are loaded and
        // set up.
        using var guard = Guard.Auto();
        if (await SceneSystem.Instance!.LoadOverMainSceneAsync<ZRNCardDetailSceneController>(SceneKeyDef.CardDetail, new Gpf.SceneEntryParamBase()) is not { } detail)
        {
            return;
        }

        // A card that is still new waits for ConfirmNewCards, so it keeps its mark while this
        // result is shown; any other is confirmed and saved at once.
        if (IsResultCardIsNew(card))
        {
            _tappedCardModelIds.Add(card.id);
        }
        else
        {
            card.ConfirmNewCard(save: true);
        }

        detail.Setup(card.id, false, Gacha.CheckRelottable() ? ZRNCardDetailSceneController.CantEditCard.IN_RELOTTABLE : ZRNCardDetailSceneController.CantEditCard.NONE);
        detail.OnBeforeSceneUnloadCallback = OnResultBackFromDetailScene;
    }

    private void OnResultBackFromDetailScene(int cardId)
    {
        // A draw may hold the same card twice, so all active views with this id are redrawn.
        foreach (var card in _resultCards.Append(_resultCardSingle).Where(card => card.Object.IsActive && card.ImageView.CardId == cardId))
        {
            CardImageSet(card.ImageView, CardModel.Get(cardId));
        }
    }

    private void ConfirmNewCards()
    {
        // The cards are confirmed without saving, and a single save follows for all of them.
        foreach (var id in _tappedCardModelIds)
        {
            CardModel.Get(id).ConfirmNewCard(save: false);
        }

        CardTopModel.SaveLocalData();
        _tappedCardModelIds.Clear();
    }
}
