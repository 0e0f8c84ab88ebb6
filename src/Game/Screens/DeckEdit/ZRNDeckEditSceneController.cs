/*
 * Runs the deck editor from opening to leaving: the player picks a candidate for one slot, sees it
 * compared with the present card, and confirms or goes back. StartMe wires the buttons and the
 * list, then Initialize supplies the song, the slot and a copy of the deck. Select only changes
 * the candidate and the display; the decide button writes the deck through ApplySettings and then
 * leaves through CloseScene. An input guard is up from StartMe until OnOpened, and again from
 * CloseScene on.
 */
using R3;
using Tempolane.Engine;
using static Vay.SongSelect.Utils;
using CantEditCard = Vay.ZRNCardDetailSceneController.CantEditCard;

namespace Vay;

/// <summary>Replaces one card of the deck, after comparing it with the candidate for a song.</summary>
public sealed partial class ZRNDeckEditSceneController : UIMenuControllerBase
{
    [FromScene] private ZRNDeckEditStatusInfo _statusInfo;
    [FromScene] private UIButton _decideButton;
    [FromScene] private InputGuard _myInputGuard;
    [FromScene] private Animator _animator;
    [FromScene] private UIImage _songAttributeIcon;
    [FromScene] private ZRNTutorialDeckEditController _tutorialController;

    private int _songId;
    private int _deckCardIndex;
    private CantEditCard _isCardEditNg;
    /// <summary>
    /// A working copy: the saved deck stays as it is until ApplySettings hands this array to
    /// SetDeck.
    /// </summary>
    private int[] _deckCardIds = [];
    private int _baseCardId;
    private int _selectedCardId;
    private ZRNDeckEditVoicePlayer? _voicePlayer;

    private static bool IsLiveTutorialRunning =>
        PlayerController.Player.LiveTutorialProgress is not (LiveTutorialProgress.NotStarted or LiveTutorialProgress.Finished);

    /// <summary>
    /// The index must lie within the deck. StartMe must have run first, since ChangeFilter uses the
    /// default button colour and the row height that SetUpList reads.
    /// </summary>
    public void Initialize(int songId, int cardIndex, CantEditCard isCardEditNg)
    {
        (_songId, _deckCardIndex, _isCardEditNg) = (songId, cardIndex, isCardEditNg);
        _deckCardIds = DeckDataModel.Get().GetDeckAsCopy();
        (_baseCardId, _selectedCardId) = (_deckCardIds[cardIndex], ZRNDeckEditStatusInfo.InvalidCardId);

        var icon = ZRNDeckEditStatusInfo.ColorOf(songId).IconImageAsset;
        _songAttributeIcon.Object.SetActive(!string.IsNullOrEmpty(icon));
        _songAttributeIcon.LoadHidden(icon);
        _statusInfo.Initialize(isCardEditNg);
        _statusInfo.SetBaseCard(_deckCardIds, _baseCardId, songId);
        // Comes after the ids are set, because the rows it creates are marked with the deck, base
        // and selected cards.
        ChangeFilter();
        GuardedScenes.LowerGuard();
        _animator.Play("Open_L_DeckEdit");
    }

    public void CloseScene()
    {
        // If leaving is refused, the guard, the dialogs and the animation are left untouched.
        if (!TryLeave(raiseGuard: false))
        {
            return;
        }

        _myInputGuard.Activate();
        // A filter or sort dialog may still be open over the editor, or already destroyed; Alive
        // covers the second case.
        _filterDialog.Alive()?.CloseImmediately();
        _sortDialog.Alive()?.CloseImmediately();
        (_filterDialog, _sortDialog) = (null, null);
        _animator.Play("Close_L_DeckEdit");
    }

    public void OnOpened()
    {
        _myInputGuard.Deactivate();
        _scrollView.ListScroller.FocusRow(0);
    }

    public void OnClosed() => BackToPreviousScene(dontpop: false, changeInputGuard: false);

    public override void OnPressBackKey()
    {
        // The back key does nothing while the live tutorial runs, so the player can't leave it
        // halfway.
        if (!IsLiveTutorialRunning)
        {
            OnPressBackKeyForOutgameHeader();
        }
    }

    /// <summary>Opens a card's detail over the editor, except during the live tutorial.</summary>
    internal static async Task OpenCardDetailAsync(CardModel card, CantEditCard isCardEditNg)
    {
        if (IsLiveTutorialRunning)
        {
            return;
        }

        // The card loses its new mark even if the detail scene then fails to load; in that case
        // only Setup is skipped.
        card.ConfirmNewCard(save: true);
        (await GuardedScenes.OpenAsync<ZRNCardDetailSceneController>(SceneKeyDef.CardDetail))?.Setup(card.id, tutorialActive: false, isCardEditNg);
    }

    protected override void StartMe()
    {
        base.StartMe();
        _voicePlayer = (EntryParam as ZRNDeckEditSceneEntryParam)?.VoicePlayer;
        _tutorialController.OnTutorialStart = OnLiveTutorialStart;
        SetUpList();
        // ApplySettings runs before CloseScene can check whether leaving is allowed, so a press
        // while already leaving has to be dropped here.
        _decideButton.OnAcceptedClickAsObservable().Where(_ => !IsLeaving).Subscribe(_ =>
        {
            ApplySettings();
            CloseScene();
        }).AddTo(this);
        CommonUIManager.Instance!.CreateOutgameHeader().PushOnBackButtonClickedAsObservable().Subscribe(_ => CloseScene()).AddTo(this);
        // The detail scene may have changed the card, so the list, the comparison and the row
        // marks are brought up to date before the guard is lowered.
        GuardedScenes.OnUnloaded(SceneKeyDef.CardDetail).Subscribe(_ =>
        {
            _scrollView.Refresh();
            _statusInfo.ApplyStatus();
            MarkRows();
            GuardedScenes.LowerGuard();
        }).AddTo(this);
        GuardedScenes.RestoreHeaderAfterStore(SceneKeyDef.DeckEdit).AddTo(this);
        _myInputGuard.Activate();
    }

    private void Select(ZRNDeckEditCardListCellUnit unit)
    {
        // The slot's own card is no candidate; tapping it keeps the earlier selection.
        if (unit.CardModel.id == _baseCardId)
        {
            return;
        }

        _selectedCardId = unit.CardModel.id;
        unit.CardModel.ConfirmNewCard(save: true);
        _statusInfo.SetSelectedCard(_deckCardIds, _selectedCardId);
        MarkRows();
    }

    private void ApplySettings()
    {
        // Without a different card the deck isn't saved and no voice is played.
        if (_selectedCardId == ZRNDeckEditStatusInfo.InvalidCardId || _selectedCardId == _baseCardId)
        {
            return;
        }

        // Place changes the working copy itself, which SetDeck then stores.
        DeckEditRules.Place(_deckCardIds, _deckCardIndex, _selectedCardId);
        DeckDataModel.Get().SetDeck(_deckCardIds);
        // The bank has to be loaded before its cue is played. Without a voice player from the
        // opener both calls are skipped.
        _voicePlayer.Alive()?.LoadCardMemberVoiceBank(CardModel.Get(_selectedCardId));
        _voicePlayer.Alive()?.PlayCardMemberVoice("V_Member_Selection");
    }
}
