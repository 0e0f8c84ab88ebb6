/*
 * Shows the deck for the song with its power and event bonus, and carries out the ways to change
 * it. SetSongId must come before Setup, which needs the song to suggest a deck. The deck itself
 * lives in DeckDataModel: changes are written there, and UpdateViews redraws slots and figures
 * from it. TakeOption also remembers what an option chose, so that UpdateViews can tell when the
 * deck has moved away from it. Tapped and long-pressed slots open other screens through
 * OpenSubSceneAsync, which raises the global input guard first.
 */
using PBAApiDeckRecommend;
using PBCommonDeck;
using Tempolane.Engine;
using Vay.Network;
using Vay.Utils;
using static Vay.SongSelect.Utils;
using ViewMode = Vay.ZRNSongSelectSceneController.ViewMode;
using CantEditCard = Vay.ZRNCardDetailSceneController.CantEditCard;

namespace Vay;

/// <summary>The five cards that will play the song, their power, and the ways to change them.</summary>
public sealed partial class ZRNSongSelectSongDetailDeck : Component
{
    [FromScene] private List<ZRNSongSelectDeckCard> _deckCards;
    [FromScene] private SceneObject _deckHint;
    [FromScene] private RichText _deckPowerText;
    [FromScene] private RichText _deckPowerBaseText;
    [FromScene] private RichText _deckPowerAttributeText;
    [FromScene] private RichText _deckPowerMotifText;
    [FromScene] private RichText _deckEventPtText;
    [FromScene] private SceneObject _deckEventPtObject;
    [FromScene] private ZRNSongSelectSongDetailDeckAutoEdit _autoEdit;
    [FromScene] private ZRNSongSelectDeckCardDrop _dropObject;
    [FromScene] private ZRNDeckEditVoicePlayer _deckEditVoicePlayer;

    /// <summary>
    /// The deck that the preparation opened with, saved or suggested. ResetDeck returns to it.
    /// </summary>
    private int[] _lastTimeDeckCardIds = new int[DeckDataEntity.DeckSize];

    /// <summary>What the option that is lit has chosen. The player may have changed it since.</summary>
    private int[] _optionsDeck = [];
    private int _songId;
    private ViewMode _viewMode;
    private CantEditCard _isCardEditNg;
    private InputGuard? _inputGuard;
    private Lifespan _preparation = null!;

    /// <summary>The shown deck is an automatic choice.</summary>
    public bool IsAutoEdit { get; set; }

    private static DeckDataModel Deck => DeckDataModel.Get();

    private static InputGuard GlobalGuard => GlobalCanvasManager.Instance!.InputGuard;

    public void SetSongId(int songId) => _songId = songId;

    /// <summary>Starts from the song's saved deck. Without one, the strongest deck takes its place.</summary>
    /// <param name="preparation">While it lasts, the deck may change.</param>
    public void Setup(ViewMode viewMode, CantEditCard isCardEditNg, InputGuard inputGuard, Lifespan preparation)
    {
        (_viewMode, _isCardEditNg, _inputGuard, _preparation) = (viewMode, isCardEditNg, inputGuard, preparation);
        _dropObject.Object.SetActive(false);
        _dropObject.OnCardDroped = SwapDeckCard;
        GlobalGuard.Deactivate();
        var saved = VolatileContext.Instance.PrevDeckCardIds;
        // Has to be read before the list is filled below, after which the count no longer tells a
        // suggested deck from a saved one.
        IsAutoEdit = saved.Count == 0;
        if (IsAutoEdit)
        {
            // Deck positions count from 1 and slots from 0, so the card in slot 0 gets position 1.
            saved.AddRange(CardUtils.GetDeckMostPowerCardIds(_songId)
                .Select((cardId, i) => new DeckPositionInfo { DeckPosition = i + 1, CardInfoId = cardId, Index = CardModel.Get(cardId).cardImageVoiceIndex }));
        }

        _lastTimeDeckCardIds = CardIdsOf(saved);
        TakeOption(_lastTimeDeckCardIds);
        _autoEdit.Setup(IsAutoEdit, type => DoAutoDeckAsync(type).Forget("Choosing a deck"), () =>
        {
            ResetDeck();
            UpdateViews();
        });
        foreach (var card in _deckCards)
        {
            card.OnCardSelected = (_, index) => OnDeckCardSelected(index).Forget("Opening the deck editor");
            card.OnCardLongTapped = cardId => OnCardLongTapped(cardId).Forget("Opening the card");
            // Beginning a drag is enough to make the deck the player's own, even if the card is
            // dropped where it came from.
            card.OnBeginDragCard = () => IsAutoEdit = false;
        }

        UpdateViews();
    }

    public void ResetDeck()
    {
        IsAutoEdit = false;
        TakeOption(_lastTimeDeckCardIds);
    }

    public void UpdateViews()
    {
        var deck = Deck.GetDeck();
        // Compares card by card in slot order, so swapping two different cards also unlights the
        // option.
        if (!deck.SequenceEqual(_optionsDeck))
        {
            _autoEdit.ShowNone();
        }

        // Nobody knows yet which cards suit a song that is still to be drawn.
        var isHidden = _songId == RandomSongId && IsAutoEdit;
        foreach (var (i, card) in _deckCards.Index())
        {
            // A slot beyond the end of the deck gets card id 0 and is drawn empty.
            card.Setup(deck.ElementAtOrDefault(i), i, _songId, isHidden);
        }

        _deckHint.SetActive(!isHidden);
        var powers = CardUtils.CalcDeckPower_Single(deck, _songId);
        var basePower = powers.Sum(card => card.PowerBase);
        // Rounded down for each card before adding: two cards with base 1005 and a bonus of 0.1
        // give 100 + 100 = 200, where rounding the sum would give 201.
        var attribute = powers.Sum(card => (int)MathF.Floor(card.PowerAttribute * card.PowerBase));
        var motif = powers.Sum(card => (int)MathF.Floor(card.PowerMotif * card.PowerBase));
        // Adds the same rounded parts that are shown below, so the figures always match the total.
        Show(_deckPowerText, CountText.Of(basePower + attribute + motif));
        Show(_deckPowerBaseText, CountText.Of(basePower));
        Show(_deckPowerAttributeText, CountText.Of(attribute));
        Show(_deckPowerMotifText, CountText.Of(motif));
        _deckEventPtObject.SetActive(!DebugSettingsAsset.IsOffline);
        var isEventOn = ServerDateTime.AppNow < EventModel.GetCurrent().EnjoyDt;
        // The bonus is a fraction: card values of 0.1 and 0.15 add up to "+25.0%". While the deck
        // is hidden, Show replaces this text like the power figures.
        Show(_deckEventPtText, isEventOn ? FormattableString.Invariant($"+{powers.Sum(card => card.EventPt) * 100:F1}%") : "0.0%");

        void Show(RichText label, string text) => label.Text = isHidden ? MasterManager.GetText("TXT_UI@LivePrepare_UnknownPower") : text;
    }

    /// <summary>
    /// A pause can interrupt a drag, so the lifted card is hidden here as well as on a drop.
    /// </summary>
    protected override void OnPause(bool paused) => _dropObject.Object.SetActive(false);

    /// <summary>
    /// Takes cards in list order, without looking at DeckPosition. Missing slots become 0 and
    /// surplus cards are cut off, so the result has exactly DeckSize entries.
    /// </summary>
    private static int[] CardIdsOf(IReadOnlyList<DeckPositionInfo> cards) => [.. Enumerable.Range(0, DeckDataEntity.DeckSize).Select(i => i < cards.Count ? cards[i].CardInfoId : 0)];

    /// <summary>The opened screen lowers the guard; one that does not open cannot.</summary>
    private static async Task<T?> OpenSubSceneAsync<T>(string sceneKey, UIMenuEntryParamBase entryParam) where T : Gpf.SceneBase
    {
        // Raised before the load starts, so that input is held back while the screen is still
        // loading.
        GlobalGuard.Activate();
        var scene = await SceneSystem.Instance!.LoadOverMainSceneAsync<T>(sceneKey, entryParam);
        if (scene == null)
        {
            GlobalGuard.Deactivate();
        }

        return scene;
    }

    /// <summary>
    /// Sets both sides of the comparison in UpdateViews. Writing the deck alone would make the
    /// chosen option look abandoned and unlight it.
    /// </summary>
    private void TakeOption(int[] deck)
    {
        _optionsDeck = deck;
        Deck.SetDeck(deck);
    }

    private async Task DoAutoDeckAsync(DeckRecommendType type)
    {
        if (DebugSettingsAsset.IsOffline)
        {
            TakeOption(CardUtils.GetDeckMostPowerCardIds(_songId));
        }
        else
        {
            // Both guards last to the end of this block, so they are also released when the
            // request fails and the method returns early.
            using var screenGuard = _inputGuard?.Auto();
            using var globalGuard = GlobalGuard.Auto();
            var result = await GameHttp.I.Send(new PBAApiDeckRecommendReq { SongInfoId = _songId, DeckRecommendType = type }, cancellationToken: _preparation.Token);
            if (!result.Succeeded)
            {
                // The deck stays as it was, so the option just pressed must not remain lit.
                _autoEdit.ShowNone();
                return;
            }

            TakeOption(CardIdsOf(result.Resp.DeckPositionInfoList));
        }

        // They may be the same cards, but now the player wants them.
        VolatileContext.Instance.StandInDeck?.Clear();
        // Must be set before UpdateViews, which reads it to hide the cards of a random song.
        IsAutoEdit = true;
        UpdateViews();
    }

    /// <summary>By slot, since empty slots all have the same card id.</summary>
    private void SwapDeckCard(int targetIndex, int draggedIndex)
    {
        var deck = Deck.GetDeckAsCopy();
        (deck[targetIndex], deck[draggedIndex]) = (deck[draggedIndex], deck[targetIndex]);
        // Goes past TakeOption on purpose of the comparison: the remembered choice stays, and
        // UpdateViews sees that the deck differs from it.
        Deck.SetDeck(deck);
        UpdateViews();
    }

    private async Task OnDeckCardSelected(int index)
    {
        if (await OpenSubSceneAsync<ZRNDeckEditSceneController>(SceneKeyDef.DeckEdit, new ZRNDeckEditSceneEntryParam { VoicePlayer = _deckEditVoicePlayer }) is not { } editor)
        {
            return;
        }

        // The editor learns the song and slot only once it has loaded; if it does not open,
        // IsAutoEdit keeps its value too.
        editor.Initialize(_songId, index, _isCardEditNg);
        IsAutoEdit = false;
    }

    private async Task OnCardLongTapped(int cardId)
    {
        if (_isCardEditNg == CantEditCard.IN_RELOTTABLE || IsInLiveTutorial())
        {
            return;
        }

        // Done before the detail screen opens, so the card counts as seen even if loading fails.
        CardModel.Get(cardId).ConfirmNewCard(save: true);
        if (await OpenSubSceneAsync<ZRNCardDetailSceneController>(SceneKeyDef.CardDetail, new UIMenuEntryParamBase()) is not { } detail)
        {
            return;
        }

        detail.Setup(cardId, tutorialActive: false, _isCardEditNg);
    }
}
