using System.Numerics;
using Tempolane.Engine;

namespace Vay;

// The list's step of the tutorial: one card, which cannot be scrolled away.
public sealed partial class ZRNCardListSceneController
{
    private ZRNCardListListCellUnit? TutorialUnit => (_scrollView.ListScroller.GetCellViewAtDataIndex(0) as ZRNCardListListCell)?.FindTutorialUnit();

    public void StartTutorial()
    {
        // A filter that hides everything must not leave the tutorial without a card.
        var cardId = TutorialUnit?.CardModel is { count: > 0 } card ? card.id : CardModel.GetInventoryCardIds().FirstOrDefault();
        _cardIds.Clear();
        _cardIds.Add(cardId);
        _blankListText.SetActive(false);
        _scrollView.Reload();
        if (TutorialUnit is not { } unit)
        {
            return;
        }

        PinToTop();
        var area = _tutorialController.CardAreaRectTransform;
        area.SetParent(unit.Transform);
        area.AnchoredPosition = area.SizeDelta = Vector2.Zero;
        _tutorialController.CardButton = unit.Button;
        _tutorialController.UpdateAsync().Forget("The card list's tutorial");
    }

    public void BackTutorial()
    {
        PinToTop();
        _tutorialController.UpdateBackAsync().Forget("The card list's tutorial");
    }

    private void PinToTop() => _scrollView.ListScroller.ScrollerScrolled = static (list, position) =>
    {
        if (position != 0)
        {
            list.ScrollPosition = 0;
        }
    };

    /// <summary>Takes the tutorial's area out of its row before the rows are destroyed.</summary>
    private void ReleaseTutorial()
    {
        _scrollView.ListScroller.ScrollerScrolled = null;
        _tutorialController.CardAreaRectTransform.SetParent(_root.Transform);
    }
}
