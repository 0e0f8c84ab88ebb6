/*
 * Feeds a scroller from one list of typed rows. Setup must come before opening: it stores the id,
 * registers the scroller's callbacks and takes the base heights that BuildAsync then extends.
 * BuildAsync fetches the rates, fills _cellDatas and reloads the scroller, which asks back for
 * count, height and cells. Card rows are filled each time a cell is handed out, other content once
 * when its cell is created, and the tabs swap just the card rows.
 */
using PBCommonGacha;
using Tempolane.Engine;

namespace Vay;

/// <summary>A gacha's details as one list: banner, description, rates by rarity, every card with its rate, and a closing note.</summary>
public sealed partial class GachaInfoDialog : BaseDialog, IListScrollerDelegate
{
    /// <summary>The lot number of the ordinary draws; any other belongs to the guaranteed draw.</summary>
    public const int OrdinaryLot = 1;

    [FromScene] private ListScroller _scroller;
    [FromScene] private ListScrollerCellView[] _cellPrefabs = [];
    [FromScene] private Transform _textCalculateParent;
    [FromScene] private SceneObject _waitingSign;
    [FromScene] private SceneObject _failedSign;

    private readonly List<CellData> _cellDatas = [];
    /// <summary>
    /// One height for each type, not for each row; this suffices because each of the two text types
    /// has a single row.
    /// </summary>
    private float[] _cellHeights = [];
    private RateTab _currentRateTab;
    private List<CardCellData> _normalCardRates = [];
    private List<CardCellData> _guaranteeCardRates = [];
    private int _gachaId;
    private EventModel _currentEvent = EventModel.Empty;

    public void Setup(int gachaId)
    {
        _gachaId = gachaId;
        _scroller.Delegate = this;
        _scroller.CellViewInstantiated = OnCellCreated;
        _cellHeights = Array.ConvertAll(_cellPrefabs, template => template.Rect.Height);
    }

    public int GetNumberOfCells(ListScroller scroller) => _cellDatas.Count;

    public float GetCellViewSize(ListScroller scroller, int dataIndex) => _cellHeights[(int)_cellDatas[dataIndex].type];

    public ListScrollerCellView GetCellView(ListScroller scroller, int dataIndex, int cellIndex)
    {
        var cell = scroller.GetCellView(_cellPrefabs[(int)_cellDatas[dataIndex].type]);
        // Cells are reused for different cards, so a card's content is set here rather than in
        // OnCellCreated.
        if (_cellDatas[dataIndex] is CardCellData card)
        {
            ((ZRNGachaInfoCardCell)cell).Setup(card, _currentEvent);
        }

        return cell;
    }

    protected override void OnOpenStartInternal() => BuildAsync().Forget("Listing a gacha's rates");

    private static List<CardCellData> CardRows(IEnumerable<GachaRateInfo> rates) => [.. rates
        .SelectMany(rate => rate.CardRateInfoList)
        .Where(card => IsReleased(CardModel.Get(card.CardInfoId)))
        .Select(card => new CardCellData(card.ViewRateStr) { cardId = card.CardInfoId, cardRarity = card.StarNum })
        .Order()];

    /// <summary>
    /// The start is exclusive and the end inclusive; a card whose period has no record is left out.
    /// </summary>
    private static bool IsReleased(CardModel card) =>
        MasterManager.DatetimeInfoMaster.Records.TryGetValue(card.DatetimeInfoId, out var period) && period.StartDt < ServerDateTime.AppNow && ServerDateTime.AppNow <= period.EndDt;

    private async Task BuildAsync()
    {
        var rates = await GachaModel.Get(_gachaId).GetRateInfos();
        // Stops before the signs are touched when the dialog was destroyed during the request.
        DestroyToken.ThrowIfCancellationRequested();
        _waitingSign.SetActive(false);
        if (rates == null || MasterManager.GachaInfoMaster.GetRecord(_gachaId) is not { } record)
        {
            _failedSign.SetActive(true);
            return;
        }

        // Set before the reload, since GetCellView passes it to the card cells.
        _currentEvent = EventModel.GetCurrent();
        _normalCardRates = CardRows(rates.Where(rate => rate.LotNumber == OrdinaryLot));
        _guaranteeCardRates = CardRows(rates.Where(rate => rate.LotNumber != OrdinaryLot));
        var rarity = new RarityCellData(rates, GachaRules.CostsOf(_gachaId));
        var spacing = new CellData(CellType.Spacing);

        // Without a banner the spacing below it is left out too, so the list does not open with a
        // gap.
        if (record.BannerInfoId > 0 && BannerModel.Get(record.BannerInfoId).BannerUri is { Length: > 0 } url)
        {
            _cellDatas.AddRange(new BannerCellData { url = url }, spacing);
        }

        _cellDatas.AddRange(MeasureText(CellType.Information, record.DescTextId), spacing, rarity, spacing);
        // With no guaranteed draw there is no tab row, and the list stays on the ordinary cards.
        if (rarity.GetHeaderTextId(out var normalId, out var guaranteeId))
        {
            _cellDatas.Add(new TabButtonCellData { normalTextId = normalId, guaranteeTextId = guaranteeId });
        }

        // The ordinary cards go in first to match _currentRateTab, which starts at Normal. Both
        // texts are measured before the reload, because the scroller then asks for their heights.
        _cellDatas.AddRange([new CellData(CellType.CardSection), .. _normalCardRates, spacing, MeasureText(CellType.Attention, record.Desc2TextId), spacing]);
        _scroller.ReloadData();
    }

    private TextCellData MeasureText(CellType type, string textId)
    {
        var data = new TextCellData(type) { text = MasterManager.GetText(textId) };
        var probe = (VariableTextBaseCell)_cellPrefabs[(int)type].Copy(_textCalculateParent);
        probe.Setup(data);
        // Adds to the template's height: 40 plus a text of 120 gives 160. A second call for the
        // same type would add again, so each type is measured once.
        _cellHeights[(int)type] += probe.TextHeight;
        probe.Object.Destroy();
        return data;
    }

    private void OnCellCreated(ListScroller scroller, ListScrollerCellView cell)
    {
        // Apart from the card, the types handled here have one row at most, so their data can be
        // looked up by type and stays right when the cell is reused.
        switch (cell)
        {
            case ZRNGachaInfoBannerCell banner:
                banner.Setup(_cellDatas.OfType<BannerCellData>().First(), DestroyToken);
                break;
            case ZRNGachaInfoInformationCell information:
                information.Setup(_cellDatas.OfType<TextCellData>().First(row => row.type == CellType.Information));
                break;
            case ZRNGachaInfoAttentionCell attention:
                attention.Setup(_cellDatas.OfType<TextCellData>().Last(row => row.type == CellType.Attention));
                break;
            case ZRNGachaInfoRarityCell rarity:
                rarity.Setup(_cellDatas.OfType<RarityCellData>().First());
                break;
            case ZRNGachaInfoTabButtonCell tabs:
                tabs.Setup(_cellDatas.OfType<TabButtonCellData>().First(), RebuildCellDatas);
                break;
            case ZRNGachaInfoCardCell card:
                card.Init();
                break;
        }
    }

    private void RebuildCellDatas(RateTab tab)
    {
        if (tab == _currentRateTab)
        {
            return;
        }

        _currentRateTab = tab;
        // The old cards must go before the new ones come in, as both have the same type. With a
        // banner the section row is at index 7, so the new cards start at 8.
        _cellDatas.RemoveAll(row => row.type == CellType.Card);
        _cellDatas.InsertRange(_cellDatas.FindIndex(row => row.type == CellType.CardSection) + 1, tab == RateTab.Normal ? _normalCardRates : _guaranteeCardRates);
        _scroller.ReloadKeepingPosition();
    }
}
