/*
 * Previews a trade with the balance now and afterwards, and shows the offer in a
 * GachaExchangeCell. Set fills the texts and keeps the trade's number, which the OK button passes
 * to OnConfirmedExchange.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Shows the points before and after a trade. It stays open until the trade has ended.</summary>
public sealed partial class GachaExchangeConfirmDialog : BaseDialog
{
    [FromScene] private UITextPro _pointBeforeText;
    [FromScene] private UITextPro _pointAfterText;
    [FromScene] private GachaExchangeCell _itemDetail;
    [FromScene] private UIButton _okButton;

    private int _tradeSeq;

    public Action<int>? OnConfirmedExchange { get; set; }

    public void Set(GachaPointTradeMasterRecord record, EventModel currentEvent)
    {
        _tradeSeq = record.GachaPointTradeSeq;
        var held = ZRNGachaSceneController.GetGachaExchangePoint(GachaModel.Get(record.GachaInfoId));
        _pointBeforeText.RichText.SetCount(held);
        // Can be negative: 140 points held for an offer of 200 gives -60, and the next line then
        // disables the button.
        _pointAfterText.RichText.SetCount(held - record.NeededGachaPoint);
        _okButton.Interactable = held >= record.NeededGachaPoint;
        // Init subscribes the cell's buttons at every call, so call Set once per dialog.
        _itemDetail.Init();
        _itemDetail.Set(record, currentEvent);
    }

    protected override void OnWake() =>
        _okButton.OnAcceptedClickAsObservable().Where(_ => IsButtonClickableState()).Subscribe(_ => OnConfirmedExchange?.Invoke(_tradeSeq)).AddTo(this);
}
