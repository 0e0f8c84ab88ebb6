/*
 * Lists the costumes of a gacha's cards in a carousel and shows the chosen one on the hero.
 * StartMe wires the buttons and starts InitializeAsync, which turns the gacha's rates into the
 * card list and picks its first entry. Taps, arrows and that first pick all end in ChangeCostume,
 * which records the choice, loads the hero if needed and refreshes the carousel. An entry is
 * identified by its card id and limit together, since one card can appear with several limits.
 */
using PBCommonGacha;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Previews every costume that a gacha's cards carry, on the hero in 3D.</summary>
public sealed class ZRNGachaCostumeSceneController : UIMenuControllerBase
{
    private const int UnknownGachaId = 99999999;

    [FromScene(Optional = true)] private int _displayArrowCount = 3;
    [FromScene] private UITextPro _costumeNameText;
    [FromScene] private Character3DModel _hero3DModel;
    [FromScene] private UIButton _zoomOutButton;
    [FromScene] private UIButton _arrowL;
    [FromScene] private UIButton _arrowR;
    [FromScene(Optional = true)] private float _cellIntavalOne = 0.25f;
    [FromScene(Optional = true)] private float _scrollOffsetOne;
    [FromScene] private ZRNGachaCostumeScrollView _costumeScroller;
    [FromScene] private UITextPro _heroNameText;
    [FromScene] private SceneObject _preview;
    [FromScene] private SceneObject _emptySign;

    /// <summary>
    /// Tells the cells already on screen about a new choice; cells filled later read Selected from
    /// their data.
    /// </summary>
    private readonly Subject<(int CardId, int Limit)> _onSelected = new();
    private List<(CardModel Card, int Limit)> _cards = [];
    private List<ZRNGachaCostumeData> _costumeDataList = [];
    private int _currentCardId;
    private int _currentLimit;
    private int _heroInfoId;
    private int _costumeInfoId;
    private bool _isZoomOut;

    /// <summary>The costumes of the guaranteed draw come first, then those that only the ordinary draw has.</summary>
    public static List<CardCostumeCellData> BuildCardCostumeCellDataList(IEnumerable<GachaRateInfo> rateInfos)
    {
        List<CardCostumeCellData> ordinary = [], guaranteed = [];
        foreach (var rates in rateInfos)
        {
            AddCostumeCellData(rates, rates.LotNumber == GachaInfoDialog.OrdinaryLot ? ordinary : guaranteed);
        }

        ordinary.Sort();
        guaranteed.Sort();
        // ExceptBy drops ordinary entries whose card and limit are already guaranteed: guaranteed
        // (10, 0) with ordinary (10, 0) and (11, 0) gives (10, 0), (11, 0). The rate is not
        // compared, so the guaranteed entry's rate is the one kept.
        return [.. guaranteed, .. ordinary.ExceptBy(guaranteed.Select(entry => (entry.cardId, entry.limit)), entry => (entry.cardId, entry.limit))];
    }

    /// <summary>
    /// Gives one entry for each costume key of a card: keys 0 and 3 give two entries with the same
    /// rate, and a card without costumes gives none.
    /// </summary>
    public static void AddCostumeCellData(GachaRateInfo rateInfo, List<CardCostumeCellData> target) => target.AddRange(rateInfo.CardRateInfoList.SelectMany(
        card => CardModel.Get(card.CardInfoId).AllCostumes.Keys,
        (card, limit) => new CardCostumeCellData(card.ViewRateStr) { cardId = card.CardInfoId, cardRarity = card.StarNum, limit = limit }));

    public void CloseScene()
    {
        if (TryLeave())
        {
            BackToPreviousScene(dontpop: false, changeInputGuard: true);
        }
    }

    public override void OnPressBackKey()
    {
        OnPressBackKeyForOutgameHeader();

        // The header has no back button when the gacha below was closed while this screen opened.
        if (!GlobalCanvasManager.Instance!.InputGuard.IsActive)
        {
            CloseScene();
        }
    }

    public void ChangeCostume(int cardId, int limit)
    {
        if (IsCurrent(cardId, limit))
        {
            return;
        }

        (_currentCardId, _currentLimit) = (cardId, limit);
        _onSelected.OnNext((cardId, limit));
        // The limit must be a key of AllCostumes; this holds for the carousel's entries, which are
        // built from those keys.
        var costume = CardModel.Get(cardId).AllCostumes[limit];
        // Two entries can carry the same costume; the mark then moves, but the hero is not loaded
        // again.
        if ((costume.HeroInfoId, costume.CostumeInfoId) != (_heroInfoId, _costumeInfoId))
        {
            (_heroInfoId, _costumeInfoId) = (costume.HeroInfoId, costume.CostumeInfoId);
            LoadHeroAsync().Forget("Loading the costume");
            _costumeNameText.Text = costume.Name;
            _heroNameText.Text = HeroModel.Get(_heroInfoId).HeroFullName;
        }

        ChangeSelectCell();
    }

    public void ChangeIndex(int offset)
    {
        if (_cards.Count == 0)
        {
            return;
        }

        var current = _cards.FindIndex(entry => IsCurrent(entry.Card.id, entry.Limit));
        // Past either end the index goes to the other: of 5 cards, 4 with +1 gives 5 and so 0, and
        // 0 with -1 gives 4. When no entry is current the start is 5, so +1 gives 6 and so 0, and
        // -1 gives 4.
        var index = (current < 0 ? _cards.Count : current) + offset;
        index = index < 0 ? _cards.Count - 1 : index >= _cards.Count ? 0 : index;
        ChangeCostume(_cards[index].Card.id, _cards[index].Limit);
        _costumeScroller.JumpToIndex(index);
    }

    public void ChangeSelectCell()
    {
        _costumeDataList.ForEach(item => item.Selected = IsCurrent(item.Model.id, item.Limit));
        _costumeScroller.UpdateData(_costumeDataList);
    }

    public void SwitchHero3DImage()
    {
        _isZoomOut = !_isZoomOut;
        _hero3DModel.SetCameraTransform(_isZoomOut ? Character3DModel.CameraTransformType.HeroCostumeZoom : Character3DModel.CameraTransformType.HeroCostume);
    }

    protected override void StartMe()
    {
        base.StartMe();
        var header = CommonUIManager.Instance!.CreateOutgameHeader();
        header.PushOnBackButtonClickedAsObservable().Subscribe(_ => CloseScene()).AddTo(this);
        _zoomOutButton.OnAcceptedClickAsObservable().Subscribe(_ => SwitchHero3DImage()).AddTo(this);
        _arrowL.OnAcceptedClickAsObservable().Subscribe(_ => ChangeIndex(-1)).AddTo(this);
        _arrowR.OnAcceptedClickAsObservable().Subscribe(_ => ChangeIndex(1)).AddTo(this);
        // The arrows can be clicked before the list has come; ChangeIndex ignores them while it is
        // empty.
        InitializeAsync().Forget("Listing the costumes");
    }

    private bool IsCurrent(int cardId, int limit) => cardId == _currentCardId && limit == _currentLimit;

    private async Task InitializeAsync()
    {
        // Without an entry parameter the fallback id is used. Rates of null count as an empty
        // list, which leads to the empty sign.
        var rates = await GachaModel.Get((EntryParam as Param)?.GachaInfoId ?? UnknownGachaId).GetRateInfos();
        DestroyToken.ThrowIfCancellationRequested();
        _cards = BuildCardCostumeCellDataList(rates ?? []).ConvertAll(entry => (CardModel.Get(entry.cardId), entry.limit));
        _emptySign.SetActive(_cards.Count == 0);
        _preview.SetActive(_cards.Count > 0);
        if (_cards.Count == 0)
        {
            return;
        }

        // With the default of 3, one or two cards hide the arrows, and the strip neither drags nor
        // loops; a tap still chooses.
        var canTurn = _cards.Count >= _displayArrowCount;
        _arrowL.SetActive(canTurn);
        _arrowR.SetActive(canTurn);
        _costumeScroller.SetScrollerDrag(canTurn);
        if (_cards.Count == 1)
        {
            _costumeScroller.SetDataOne(_cellIntavalOne, _scrollOffsetOne);
        }

        // Must precede ChangeCostume, which hands this list to the carousel through
        // ChangeSelectCell.
        _costumeDataList = _cards.ConvertAll(entry => new ZRNGachaCostumeData(entry.Card, entry.Limit, ChangeCostume, _onSelected));
        ChangeCostume(_cards[0].Card.id, _cards[0].Limit);
    }

    private async Task LoadHeroAsync()
    {
        // Runs up to the await within ChangeCostume, so the ids read here are those it has just
        // stored.
        _hero3DModel.Unload();
        _hero3DModel.Setup(_heroInfoId, _costumeInfoId);
        if (await _hero3DModel.LoadAsync())
        {
            _hero3DModel.blinkAct = true;
        }
    }

    public sealed class Param : VaySceneEntryParamBase
    {
        public int GachaInfoId;
    }

    public sealed class CardCostumeCellData(string viewRateStr) : GachaInfoDialog.CardCellData(viewRateStr)
    {
        public int limit;

        /// <summary>
        /// Entries of one card with the same rate tie in the base order and are then sorted by
        /// limit, so limit 0 comes before limit 3.
        /// </summary>
        public override int CompareTo(GachaInfoDialog.CardCellData? other) =>
            base.CompareTo(other) is not 0 and var order ? order : limit.CompareTo((other as CardCostumeCellData)?.limit ?? 0);
    }
}
