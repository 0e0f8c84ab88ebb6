/*
 * Runs the draws that the result view's buttons start. Relottery chooses the cost anew, asks and
 * draws; RelotteryRelottableGacha redraws at once through a request of its own;
 * DecideRelotCardAsync asks, keeps the cards by sending the ordinary draw, and leaves the screen.
 * After a successful draw _entryParam holds the new cards, which ProcessAgainAsync plays.
 * _processing is set before the first await and blocks the buttons until a failed path or the end
 * of Process clears it.
 */
using PBAApiGachaPlay;
using PBAApiGachaPlayRelot;
using R3;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

// The draws that start from the result view: once again, redraw, and keeping the redrawn cards.
public sealed partial class ZRNGachaPerformanceSceneController
{
    private readonly Subject<int> _onUpdateGachaPoint = new();
    private readonly Subject<(int GachaId, PBAApiGachaPlayResp Response)> _onRelotteryGacha = new();
    private readonly Subject<(int GachaId, PBAApiGachaPlayRelotResp Response)> _onRelotteryRelottableGacha = new();

    public Observable<int> OnUpdateGachaPoint => _onUpdateGachaPoint;

    public Observable<(int GachaId, PBAApiGachaPlayResp Response)> OnRelotteryGacha => _onRelotteryGacha;

    private int CostNum => _entryParam.CostInfo?.GachaCostNum ?? 0;

    private async Task Relottery()
    {
        _processing = true;
        ConfirmNewCards();
        if (_entryParam.CostInfo is { } paid)
        {
            // The last ticket may be spent by now, or new ones bought.
            _entryParam.CostInfo = GachaRules.ChooseAnew(_entryParam.GachaId, paid);
        }

        if (await ConfirmCostAsync() && await DrawAsync())
        {
            await ProcessAgainAsync();
        }
        else
        {
            _processing = false;
        }
    }

    private async Task<bool> ConfirmCostAsync()
    {
        // A gacha id below 1, a missing cost or a free cost type needs no dialog, so the draw goes
        // ahead.
        if (_entryParam is not { GachaId: >= 1, CostInfo: { } cost } || GachaUtil.IsFree(cost.GachaCostType))
        {
            return true;
        }

        var dialog = NewDialogManager.I.OpenGachaPurchaseDialog(Object);
        dialog?.Set(_entryParam.GachaId, cost);
        // A dialog that did not open counts as a refusal.
        if (dialog == null || await dialog.AwaitSelectedAsync(DestroyToken) != ButtonKind.Ok)
        {
            return false;
        }

        if (!dialog.HaveEnoughCost && dialog.OpenShop)
        {
            // The draw is refused even if the player then buys enough, so it has to be started
            // again from the button.
            OpenShop().Forget("Offering the shop");
            return false;
        }

        return true;
    }

    /// <summary>Sends the draw that counts. What was drawn is the player's, also when this screen has gone meanwhile.</summary>
    private static async Task<GameHttpResult<PBAApiGachaPlayResp>> PlayAsync(PBAApiGachaPlayReq request)
    {
        var result = await GameHttp.I.Send(request);
        if (result is { Succeeded: true, Resp: { GachaPlayResult: GachaPlayResult.Success } answer })
        {
            GachaRules.Import(answer);
        }

        return result;
    }

    private async Task<bool> DrawAsync(Action? onSuccess = null)
    {
        // DestroyToken ends only the waiting. PlayAsync gets no token, so the request and its
        // import still finish when the screen goes, while the lines below do not run.
        var result = await PlayAsync(new() { GachaInfoId = _entryParam.GachaId, GachaCostNum = CostNum }).WaitAsync(DestroyToken);
        if (result is not { Succeeded: true, Resp: { GachaPlayResult: GachaPlayResult.Success } answer })
        {
            if (GachaModel.CheckErrorOutSpan(result.Resp))
            {
                // DecideRelotCardAsync reads this hidden button as the sign that the gacha is
                // over.
                _resultRelot.SetActive(false);
                _onRelotteryGacha.OnNext((_entryParam.GachaId, result.Resp!));
            }

            return false;
        }

        onSuccess?.Invoke();
        _onUpdateGachaPoint.OnNext(ZRNGachaSceneController.GetGachaExchangePoint(Gacha));
        _onRelotteryGacha.OnNext((_entryParam.GachaId, answer));
        // The old cards are replaced only after a success, so a failed draw leaves the result view
        // and its card taps matching each other.
        _entryParam.Setup(answer.CardInfoIdList, answer.RewardCOList);
        return true;
    }

    private async Task RelotteryRelottableGacha()
    {
        _processing = true;
        var result = await GameHttp.I.Send(new PBAApiGachaPlayRelotReq { GachaInfoId = _entryParam.GachaId, GachaCostNum = CostNum }, cancellationToken: DestroyToken);
        if (result is not { Succeeded: true, Resp: { GachaPlayRelotResult: GachaPlayRelotResult.Success } answer })
        {
            if (GachaModel.CheckErrorOutSpan(result.Resp))
            {
                _resultRelot.SetActive(false);
                _onRelotteryRelottableGacha.OnNext((_entryParam.GachaId, result.Resp!));
            }

            _processing = false;
            return;
        }

        _onUpdateGachaPoint.OnNext(ZRNGachaSceneController.GetGachaExchangePoint(Gacha));
        _onRelotteryRelottableGacha.OnNext((_entryParam.GachaId, answer));
        // A redraw brings no items, so the next run receives and announces none.
        _entryParam.Setup(answer.CardInfoIdList, null);
        await ProcessAgainAsync();
    }

    private async Task DecideRelotCardAsync()
    {
        // Who still turns the cards with Enter has not chosen to keep them.
        if (!await this.ConfirmAsync("TXT_UI@General_Title_Confirm", "TXT_UI@GachaResult_KeepQuestion", "TXT_UI@GachaResult_OnceAgain3", "TXT_UI@GachaResult_LookAgain", isFinal: true))
        {
            _processing = false;
            return;
        }

        ConfirmNewCards();
        bool isKept;
        using (Guard.Auto())
        {
            // Input stays locked until the answer is in. The tutorial passes only if the draw
            // succeeds.
            isKept = await DrawAsync(onSuccess: () => Tutorial.Pass().Forget("Passing the gacha tutorial"));
        }

        if (!isKept)
        {
            // Once the gacha is over, nothing can be kept or redrawn, and this button is the only way out.
            _processing = false;
            if (!_resultRelot.Object.ActiveSelf)
            {
                CloseScene();
            }

            return;
        }

        // DrawAsync has put the kept draw's rewards into Items. Process does not run again on this
        // path, so they are received and announced here.
        RewardModel.ReceiveAll(_entryParam.Items ?? []);
        if (AnnounceItems() is { } dialog)
        {
            await dialog.AwaitClosedAsync(DestroyToken);
        }

        CloseScene();
    }

    private async Task ProcessAgainAsync()
    {
        // The next run starts by uncovering the screen, so the transition kept from the last one
        // covers it first.
        if (_useTransition.IsAlive())
        {
            await TransitionManager.OutAsync(_useTransition)!.FirstAsync(DestroyToken);
        }

        Process().Forget("The gacha performance");
    }

    private Task OpenShop() => GachaScenes.OfferShopAsync(this);
}
