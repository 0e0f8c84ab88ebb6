/*
 * Lists the offers of one gacha's point exchange and carries out trades. Set stores the offers and
 * makes the dialog the list's delegate; the list is loaded when the opening starts. A click on a
 * row's button leads to Confirm, whose dialog calls TradeAsync on OK. A successful answer goes to
 * Apply, which stores the new balance, updates the label and the visible rows, and then tells the
 * subscribers of OnUpdateGachaPoint.
 */
using PBAApiGachaPointTrade;
using R3;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

/// <summary>Lists what a gacha's points buy, and trades them.</summary>
public sealed partial class GachaExchangeDialog : BaseDialog, IListScrollerDelegate
{
    /// <summary>
    /// Serves twice: the keys go to GameHttp.Send along with the request, and the values are the
    /// text ids that TradeAsync shows for those results. A result that is neither Success nor
    /// listed here brings up no message from TradeAsync.
    /// </summary>
    private static readonly Dictionary<int, string> TradeErrors = new()
    {
        [(int)GachaPointTradeResult.ErrDtSpan] = "TXT_GEN@GachaPointTradeResult_ErrDtSpan",
        [(int)GachaPointTradeResult.ErrPointShort] = "TXT_GEN@GachaPointTradeResult_ErrPointShort",
    };

    [FromScene] private ListScroller _scroller;
    [FromScene] private UITextPro _pointLabelText;
    [FromScene] private UITextPro _pointText;
    [FromScene] private UITextPro _limitDateText;
    [FromScene] private GachaExchangeCell _itemCellPrefab;
    [FromScene] private GachaExchangeConfirmDialog _confirmDialogPrefab;
    [FromScene] private SceneObject _emptySign;

    private readonly Subject<int> _onUpdateGachaPoint = new();
    private int _gachaInfoId;
    private GachaPointTradeMasterRecord[]? _records;
    private float _cellSize;
    private EventModel _currentEvent = EventModel.Empty;

    public Observable<int> OnUpdateGachaPoint => _onUpdateGachaPoint;

    public void Set(GachaInfoMasterRecord gachaInfo)
    {
        _currentEvent = EventModel.GetCurrent();
        _scroller.Delegate = this;
        _scroller.CellViewInstantiated = OnCellCreated;
        _gachaInfoId = gachaInfo.GachaInfoId;
        var gacha = GachaModel.Get(_gachaInfoId);
        ZRNGachaSceneController.SetExchangeLabelAndPointText(_pointLabelText, _pointText, gacha, this);
        _limitDateText.Text = gacha.IsLimitedTime() ? GachaRules.EndDateText(gacha) : MasterManager.GetText("TXT_UI@General_NotAvailable");
        // Sorted with the highest ViewOrder first, so 1, 3, 2 is listed as 3, 2, 1. A gacha
        // without an entry gives null, which counts as zero rows and turns on the empty sign.
        _records = MasterManager.GachaPointTradeMaster.Records.GetValueOrDefault(_gachaInfoId)?.Values.OrderByDescending(offer => offer.ViewOrder).ToArray();
        _cellSize = _itemCellPrefab.Rect.Height;
        _emptySign.SetActive(_records == null);
    }

    public int GetNumberOfCells(ListScroller scroller) => _records?.Length ?? 0;

    public float GetCellViewSize(ListScroller scroller, int dataIndex) => _cellSize;

    public ListScrollerCellView GetCellView(ListScroller scroller, int dataIndex, int cellIndex)
    {
        var cell = (GachaExchangeCell)scroller.GetCellView(_itemCellPrefab);
        // _records is not null here, as GetNumberOfCells reports no rows for null.
        cell.Set(_records![dataIndex], _currentEvent);
        return cell;
    }

    /// <summary>
    /// The list asks the delegate assigned in Set, so Set has to come before the opening starts.
    /// </summary>
    protected override void OnOpenStartInternal() => _scroller.ReloadData();

    protected override void OnDestroy()
    {
        DisposeSubject(_onUpdateGachaPoint);
        base.OnDestroy();
    }

    private void OnCellCreated(ListScroller scroller, ListScrollerCellView view)
    {
        var cell = (GachaExchangeCell)view;
        // Belongs here and not in GetCellView, which fills rows again and again and would add a
        // subscription each time.
        cell.Init();
        cell.OnExchange = Confirm;
    }

    private void Confirm(GachaPointTradeMasterRecord offer)
    {
        var confirmation = NewDialogManager.I.OpenDialog(_confirmDialogPrefab, Transform).SetDisableLifetimeParent(Object);
        confirmation.Set(offer, _currentEvent);
        // The confirmation is passed along because TradeAsync has to close it once the answer is
        // there.
        confirmation.OnConfirmedExchange = tradeSeq => TradeAsync(tradeSeq, confirmation).Forget("Trading gacha points");
    }

    private async Task TradeAsync(int tradeSeq, GachaExchangeConfirmDialog confirmation)
    {
        GameHttpResult<PBAApiGachaPointTradeResp> result;
        // The guard covers just the request; the using block releases it even if Send throws.
        using (GlobalCanvasManager.Instance!.InputGuard.Auto())
        {
            result = await GameHttp.I.Send(new PBAApiGachaPointTradeReq { GachaInfoId = _gachaInfoId, GachaPointTradeSeq = tradeSeq }, TradeErrors.Keys);
        }

        // Closed after a failed trade too. Either dialog may have been destroyed during the wait,
        // hence the two checks for life.
        confirmation.Alive()?.Close();
        if (!this.IsAlive() || result is not { Succeeded: true, Resp: { } answer })
        {
            return;
        }

        if (answer.GachaPointTradeResult == GachaPointTradeResult.Success)
        {
            Apply(answer);
        }
        else if (TradeErrors.TryGetValue((int)answer.GachaPointTradeResult, out var messageId))
        {
            NewDialogManager.I.OpenCommonDialog(CommonDialogSize.Small, Object).SetButton1("", MasterManager.GetText(messageId), MasterManager.GetText("TXT_UI@General_CloseButton"));
        }
    }

    private void Apply(PBAApiGachaPointTradeResp answer)
    {
        var point = answer.GachaPoint;
        // Group 0 means that the gacha keeps its own balance; with any other id the points belong
        // to the group and are stored there.
        if (GachaModel.Get(_gachaInfoId).GachaPointGroupId is not 0 and var groupId)
        {
            GachaPointGroupModel.SetHaveGachaPoint(groupId, point);
        }
        else
        {
            GachaModel.SetHaveGachaPoint(_gachaInfoId, point);
        }

        ZRNGachaSceneController.SetExchangePointText(_pointText, point, this);
        RewardModel.ReceiveAll(answer.RewardCOList);
        // Visible rows need the new balance at once. Rows that scroll in later get theirs through
        // Set, which is why the models are updated first.
        foreach (var cell in _scroller.ActiveCellViews.Cast<GachaExchangeCell>())
        {
            cell.RefreshExchangeButtonInteractable(point);
        }

        _onUpdateGachaPoint.OnNext(point);
        // Exactly one reward gets the dialog for a single item; none or several go to the dialog
        // for lists.
        if (answer.RewardCOList is [var only])
        {
            NewDialogManager.I.OpenItemGetDialog(Object)?.SetItem(only, isNewLine: true);
        }
        else
        {
            NewDialogManager.I.OpenItemGetAllDialog(Object)?.Setup(answer.RewardCOList);
        }
    }
}
