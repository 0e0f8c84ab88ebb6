/*
 * Sends draws to the server, books their results and stages them. OpenPurchaseDialog goes straight
 * to Purchase for a free cost and asks for confirmation otherwise. PurchaseAsync then requests a
 * normal or a provisional draw; both go through SendDrawAsync, which turns a refusal into a
 * message and null. A normal draw is booked before anything can stop the method, and only then
 * does the screen fade out and the performance load over it. While the performance lives, its
 * events come back here to update points, balances and buttons.
 */
using PBAApiGachaPlay;
using PBAApiGachaPlayRelot;
using R3;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

// A draw, from the press of its button to the start of the performance.
public sealed partial class ZRNGachaSceneController
{
    private const float FadeSeconds = 0.3f;

    /// <summary>
    /// Must stay above RelotErrors, which copies from it: static initialisers run in textual order.
    /// The keys also go to the server call as the codes that SendDrawAsync deals with itself.
    /// </summary>
    private static readonly Dictionary<int, string> PlayErrors = new()
    {
        [(int)GachaPlayResult.ErrDtSpan] = "TXT_GEN@GachaPlayResult_ErrDtSpan",
        [(int)GachaPlayResult.ErrNotOpen] = "TXT_GEN@GachaPlayResult_ErrNotOpen",
        [(int)GachaPlayResult.ErrCountOver] = "TXT_GEN@GachaPlayResult_ErrCountOver",
        [(int)GachaPlayResult.ErrCostCountOver] = "TXT_GEN@GachaPlayResult_ErrCostCountOver",
        [(int)GachaPlayResult.ErrCostShort] = "TXT_GEN@GachaPlayResult_ErrCostShort",
        [(int)GachaPlayResult.ErrRelotCardNone] = "TXT_GEN@GachaPlayResult_ErrRelotCardNone",
    };

    // The codes below the last mean the same for both requests.
    private static readonly Dictionary<int, string> RelotErrors = new(PlayErrors.Where(error => error.Key < (int)GachaPlayRelotResult.ErrNotRelotGacha))
    {
        // This code takes its meaning from the redraw request alone, which is why entries from it
        // upwards are not copied.
        [(int)GachaPlayRelotResult.ErrNotRelotGacha] = "TXT_GEN@GachaPlayResult_ErrNotRelotGacha",
    };

    public void OpenPurchaseDialog(int gachaId, GachaCostMasterRecord costInfo)
    {
        if (NoServerNotice.Refuses())
        {
            // No dialog will open here to lower the guard, so it is lowered by hand, as it is when
            // creating the dialog fails.
            Guard.Deactivate();
            return;
        }

        if (GachaUtil.IsFree(costInfo.GachaCostType))
        {
            Purchase(gachaId, costInfo);
            return;
        }

        // The dialog is tied to LeaveToken and ends when that token does.
        if (NewDialogManager.I.OpenGachaPurchaseDialog()?.EndWith(LeaveToken) is not { } dialog)
        {
            Guard.Deactivate();
            return;
        }

        dialog.Set(gachaId, costInfo);
        dialog.OnSelected.Where(kind => kind == ButtonKind.Ok).Subscribe(_ =>
        {
            // The flags are read at the moment of the press, so they match what the dialog last
            // showed.
            if (dialog.HaveEnoughCost)
            {
                Purchase(gachaId, costInfo);
            }
            else if (dialog.OpenShop)
            {
                OpenShop().Forget("Offering the shop");
            }
        }).AddTo(this);
    }

    public void Purchase(int gachaId, GachaCostMasterRecord costInfo) => PurchaseAsync(gachaId, costInfo).Forget("Drawing");

    /// <summary>The answer of a draw that succeeded, or null.</summary>
    public Task<PBAApiGachaPlayResp?> PurchaseNormalAsync(int gachaId, GachaCostMasterRecord costInfo) =>
        SendDrawAsync(new PBAApiGachaPlayReq { GachaInfoId = gachaId, GachaCostNum = costInfo.GachaCostNum }, PlayErrors, answer => (int)answer.GachaPlayResult);

    /// <summary>The provisional cards of a gacha that may be redrawn, or null.</summary>
    public Task<PBAApiGachaPlayRelotResp?> PurchaseRelotAsync(int gachaId, GachaCostMasterRecord costInfo) =>
        SendDrawAsync(new PBAApiGachaPlayRelotReq { GachaInfoId = gachaId, GachaCostNum = costInfo.GachaCostNum }, RelotErrors, answer => (int)answer.GachaPlayRelotResult);

    /// <summary>
    /// Completes when the player has closed the message, so callers can continue after it has been
    /// read.
    /// </summary>
    public Task OpenNetworkErrorDialogAsync(string messageTextId) => NewDialogManager.I.OpenEmergencyDialog()
        .SetButton1("", MasterManager.GetText(messageTextId), MasterManager.GetText("TXT_UI@General_CloseButton"))
        .EndWith(LeaveToken).AwaitClosedAsync(LeaveToken);

    public Task OpenShop() => GachaScenes.OfferShopAsync(this);

    public void UpdatePlayerAssets(int gachaId, PBAApiGachaPlayResp result)
    {
        // The answer carries totals, which replace the local balances instead of being subtracted.
        // Each part may be missing, and then its balance stays as it is.
        if (result.MoneyInfo is { } money)
        {
            var player = PlayerInfoModel.Get();
            (player.MoneyStore, player.MoneyFree) = (money.MoneyStore, money.MoneyFree);
        }

        if (result.CostItemInfo is { } ticket)
        {
            ItemModel.Get(ticket.ItemInfoId).count = ticket.ItemCount;
        }

        if (MasterManager.GachaInfoMaster.GetRecord(gachaId) is { } record)
        {
            /// <summary>
            /// Draws move the reward counters too, so their remaining numbers are written again.
            /// </summary>
            ShowDrawsLeft(record);
        }
    }

    private async Task<TResponse?> SendDrawAsync<TResponse>(IApiRequest<TResponse> request, Dictionary<int, string> errors, Func<TResponse, int> codeOf)
        where TResponse : class, Google.Protobuf.IMessage<TResponse>, new()
    {
        GameHttpResult<TResponse> result;
        // The guard covers the request alone; it is released before an error message needs the
        // player's press.
        using (Guard.Auto())
        {
            result = await GameHttp.I.Send(request, errors.Keys);
        }

        if (!result.Succeeded)
        {
            return null;
        }

        var code = codeOf(result.Resp!);
        // Both requests are tested against the success value of GachaPlayResult, so the two enums
        // must agree on it.
        if (code == (int)GachaPlayResult.Success)
        {
            return result.Resp;
        }

        // A code without an entry shows no message here, but the caller still gets null.
        if (errors.TryGetValue(code, out var messageId))
        {
            await OpenNetworkErrorDialogAsync(messageId);
        }

        // The period did not fit, so the list is rebuilt with no particular gacha selected, after
        // the message has been closed.
        if (code == (int)GachaPlayResult.ErrDtSpan)
        {
            ListupGacha(NoSpecificGachaId);
        }

        return null;
    }

    private async Task PurchaseAsync(int gachaId, GachaCostMasterRecord costInfo)
    {
        // Kept in a local, so that the later checks all ask about the opening in which the draw
        // began.
        var opening = LeaveToken;
        using (Guard.Auto())
        {
            await Wait.Frame(opening);
        }

        var model = GachaModel.Get(gachaId);
        var drawn = model.CheckRelottable() ? null : await PurchaseNormalAsync(gachaId, costInfo);
        // A gacha that can be redrawn gives provisional cards: they are staged, but neither
        // imported nor charged at this point.
        var provisional = model.CheckRelottable() ? await PurchaseRelotAsync(gachaId, costInfo) : null;
        // Both are null after a refusal or failure. If the screen is still open, the tutorial is
        // brought up to date and the draw ends.
        if ((drawn?.CardInfoIdList ?? provisional?.CardInfoIdList) is not { } cardIds)
        {
            opening.ThrowIfCancellationRequested();
            await _tutorialController.UpdateAsync();
            return;
        }

        // What was drawn is the player's, also when a room's live has closed the screen meanwhile.
        if (drawn != null)
        {
            GachaRules.Import(drawn);
            UpdatePlayerAssets(gachaId, drawn);
        }

        opening.ThrowIfCancellationRequested();
        using var guard = Guard.Auto();
        // Waits with HomeToken instead of the opening's token, so whether the screen has closed
        // must be asked again afterwards.
        await TransitionManager.FadeOut(FadeSeconds, Color.Black).FirstAsync(HomeToken);
        opening.ThrowIfCancellationRequested();
        OnStartPerformance?.Invoke();
        if (drawn != null)
        {
            // Changed behind the black picture, so the new numbers do not give the result away
            // before the performance.
            SetExchangePointText(_pointTradeHaveText, GetGachaExchangePoint(model), this);
            ShowDrawn(gachaId, costInfo);
        }

        ShowHeader();

        var entry = new ZRNGachaPerformanceSceneController.Param { GachaId = gachaId, CostInfo = costInfo };
        entry.Setup(cardIds, drawn?.RewardCOList);
        if (await SceneSystem.Instance!.LoadOverMainSceneAsync<ZRNGachaPerformanceSceneController>(SceneKeyDef.GachaPerformance, entry) is not { } performance)
        {
            // Without a performance nobody else would lift the black picture or report the end
            // that matches OnStartPerformance.
            TransitionManager.InAsync()?.Subscribe();
            OnEndedPerformance?.Invoke();
            return;
        }

        // These subscriptions end with the performance, not with this screen.
        performance.OnUpdateGachaPoint.Subscribe(point => SetExchangePointText(_pointTradeHaveText, point, this)).AddTo(performance);
        // Answers outside the gacha's period are ignored. The others are booked like a normal
        // draw, with the cost the first draw was made with.
        performance.OnRelotteryGacha
            .Where(draw => !GachaModel.CheckErrorOutSpan(draw.Response))
            .Subscribe(draw =>
            {
                UpdatePlayerAssets(draw.GachaId, draw.Response);
                ShowDrawn(draw.GachaId, costInfo);
            })
            .AddTo(performance);
    }

    private void ShowDrawn(int gachaId, GachaCostMasterRecord costInfo)
    {
        var model = GachaModel.Get(gachaId);
        // A reached limit can change the list itself, so all of it is rebuilt; otherwise new
        // buttons are enough, and only for costs that ask for it.
        if (CheckListupLimit(model))
        {
            ListupGacha(_currentGachaId);
        }
        else if (model.IsNeedRefreshButtonEveryTime(costInfo.GachaCostNum))
        {
            _purhcaseButtonManager.SetButtons(gachaId, false, null, null, null);
        }
    }
}
