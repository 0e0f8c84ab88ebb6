/*
 * Builds the page of one gacha and replaces the page before it. SetGachaAsync begins a new
 * Selection, swaps the promotion, and then fills buttons, counters and exchange points. The
 * Selection's token stops a call that a newer one has overtaken, and ends the subscriptions of the
 * old page. The promotion object is static, so static methods can hide or release it without a
 * screen at hand. Draws and exchanges later rewrite single numbers through ShowDrawsLeft and
 * SetExchangePointText.
 */
using System.Numerics;
using PBCommonGacha;
using R3;
using Tempolane.Engine;

namespace Vay;

// The page of the selected gacha: promotion, buttons, counters and exchange points.
public sealed partial class ZRNGachaSceneController
{
    /// <summary>
    /// Shared by all instances of the screen. It may have been destroyed meanwhile, hence the Alive
    /// checks in the methods that can be called at any time.
    /// </summary>
    private static SceneObject? _promoContentObject;

    [FromScene] private SceneObject _pointRewardRoot;
    [FromScene] private UIButton _pointTradeButton;
    [FromScene] private UITextPro _pointTradeLabelText;
    [FromScene] private UITextPro _pointTradeHaveText;
    [FromScene] private GachaExchangeDialog _gachaExchangeDialog;
    [FromScene] private SceneObject _rewardCapLotCounterObject;
    [FromScene] private SceneObject _rewardLotCounterObject;
    [FromScene] private UIImage _rewardLotCounterItemImage;
    [FromScene(Optional = true)] private ZRNCallItemDialog? _rLCallItemDialog;
    [FromScene] private UITextPro _rewardLotCounterTitleText;
    [FromScene] private UITextPro _rewardLotCounterValueText;
    [FromScene] private SceneObject _capLotCounterObject;
    [FromScene] private UIImage _capLotCounterItemImage;
    [FromScene(Optional = true)] private ZRNCallItemDialog? _cLCallItemDialog;
    [FromScene] private UITextPro _capLotCounterTitleText;
    [FromScene] private UITextPro _capLotCounterValueText;

    /// <summary>
    /// The video's bottom edge as laid out in the scene; null until FitPromo first reads it.
    /// </summary>
    private float? _promoBottom;

    static ZRNGachaSceneController() => Statics.OnReset(() => _promoContentObject = null);

    /// <summary>Until another gacha is selected, or the screen closes.</summary>
    private Lifespan Selection => field ??= new(this);

    /// <summary>
    /// Gachas in a group share one balance of points; group 0 means that the gacha keeps its own.
    /// </summary>
    public static int GetGachaExchangePoint(GachaModel model) => model.GachaPointGroupId != 0 ? GachaPointGroupModel.Get(model.GachaPointGroupId).Point : model.GachaPoint;

    public static void SetPromoContent(bool isShown) => _promoContentObject.Alive()?.SetActive(isShown);

    public static void SetExchangePointText(UITextPro target, int point, object? caller) =>
        target.Text = TextFormat.Of("TXT_UI@Gacha_TradePoint_Desc02", point);

    public static void SetExchangeLabelAndPointText(UITextPro labelText, UITextPro pointText, GachaModel gachaModel, object? caller)
    {
        labelText.TextId = gachaModel.GachaPointGroupId != 0 ? $"TXT_UI@Gacha_MemberExchangePtGroup_{gachaModel.GachaPointGroupId}" : "TXT_UI@Gacha_MemberExchangePt";
        SetExchangePointText(pointText, GetGachaExchangePoint(gachaModel), caller);
    }

    public void SetGacha(int gachaId) => SetGachaAsync(gachaId).Forget("Selecting a gacha");

    /// <summary>
    /// Refreshes the marks on the cards now visible, for instance after an exchange has changed
    /// what the player owns.
    /// </summary>
    public void UpdateCardInfo() => _promoContentObject.Alive()?.Get<ZRNGachaPromoContentView>()?.RefreshGetCardInfos();

    /// <summary>Shows the costume button once the rates tell that a card of the gacha has a costume.</summary>
    public async Task SetCostumeButtonEnable(GachaModel model)
    {
        // Hidden first, so the button of the former gacha does not linger while the rates are
        // fetched.
        _cardCostumeButton.SetActive(false);

        // Offline the request could only raise the "needs a server" notice, for something the player did not ask for.
        if ((model.GachaType == GachaType.Daily && model.IsFree) || DebugSettingsAsset.IsOffline)
        {
            return;
        }

        // The wait is given up when another gacha is selected, so a late answer cannot show the
        // button on the wrong page. Null rates leave it hidden.
        if (await model.GetRateInfos().WaitAsync(Selection.Token) is { } rates)
        {
            _cardCostumeButton.SetActive(rates.SelectMany(rate => rate.CardRateInfoList).Any(card => CardModel.Get(card.CardInfoId).AllCostumes.Count > 0));
        }
    }

    private static void ReleasePromoContent()
    {
        ResourceManager.ReleaseInstance(_promoContentObject);
        _promoContentObject = null;
    }

    /// <summary>
    /// Null means that there is no counter: either the period is below 1 or the item is unknown.
    /// </summary>
    private static ItemInfoMasterRecord? CounterItem(int period, int itemId) => period >= 1 ? MasterManager.ItemInfoMaster.Records.GetValueOrDefault(itemId) : null;

    private static void ShowCounterItem(ItemInfoMasterRecord? item, SceneObject counter, UIImage image, ZRNCallItemDialog? explanation, UITextPro title)
    {
        counter.SetActive(item != null);
        if (item != null)
        {
            image.LoadHidden(item.ImageAsset);
            explanation?.itemId = item.ItemNameTextId;
            explanation?.Init();
            title.Text = TextFormat.Of("TXT_UI@Gacha_ItemGet_Desc01", MasterManager.GetText(item.ItemNameTextId));
        }
    }

    private async Task SetGachaAsync(int gachaId)
    {
        // Selecting the gacha already shown does nothing, and neither does an id without a record.
        if (gachaId == _currentGachaId || MasterManager.GachaInfoMaster.GetRecord(gachaId) is not { } record)
        {
            return;
        }

        // Set before the first wait, so a second call for the same gacha returns at once instead
        // of loading it twice.
        _currentGachaId = gachaId;
        Selection.Begin();
        // Read after Begin, so that it belongs to this selection and is cancelled by the next.
        var selection = Selection.Token;
        _videoLoadingRoot.SetActive(true);
        // Throws when another gacha was selected meanwhile, so nothing below runs for an outdated
        // page.
        await LoadPromoContentAsync(record.ContentAsset, selection);

        var model = GachaModel.Get(gachaId);
        var promo = _promoContentObject?.Get<ZRNGachaPromoContentView>();
        promo?.Setup(model, _promoVideo, _videoLoadingRoot);
        if (promo == null)
        {
            // Setup takes the loading sign down after the video; without a promotion this must
            // happen here.
            _videoLoadingRoot.SetActive(false);
        }

        var isOver = model.IsOnlyTrading();
        _endedSign.SetActive(isOver);
        // A time of 0 would flip the label at once, so it is dropped: 0, 4000 and 8000 become 4000
        // and 8000. If nothing is left, or there is no promotion, the label falls back to its
        // fixed interval. A gacha open only for trading does not pass its own id, so its costs are
        // not offered.
        _purhcaseButtonManager.SetButtons(isOver ? NoSpecificGachaId : gachaId, true, promo?.GetCardChangeTimeList().FindAll(time => time != 0), _promoContentObject ?? Object, _promoVideo);
        _tutorialController.PurchaseButton = _purhcaseButtonManager.FirstButton;
        // Shown if at least one cost is not free and the gacha cannot be redrawn.
        _policyButton.SetActive(!model.CheckRelottable() && GachaRules.CostsOf(gachaId).Any(cost => !GachaUtil.IsFree(cost.GachaCostType)));
        ShowCounters(record);

        _pointTradeButton.Interactable = record.AddGachaPoint > 0;
        // Tied to the selection: otherwise each gacha visited would leave a handler behind, and
        // one press would open several exchanges.
        _pointTradeButton.OnAcceptedClickAsObservable().Subscribe(_ => OpenExchange(record)).AddTo(selection);
        SetExchangeLabelAndPointText(_pointTradeLabelText, _pointTradeHaveText, model, this);
        _pointRewardRoot.SetActive(model.GachaPointGroupId != 0 || model.AddGachaPoint != 0);
        // Has to follow the counters and the point row, because it reads which of them are active.
        FitPromo();
        SetHeaderTicketInfo();
        // Not awaited, so the page does not wait for the rates.
        SetCostumeButtonEnable(model).Forget("Looking for costumes");
    }

    private async Task LoadPromoContentAsync(string asset, CancellationToken token)
    {
        // Asked before the children are destroyed, as the answer decides whether a frame must pass
        // before new content is added.
        var hadContent = _promoContentRoot.ChildCount > 0;
        ReleasePromoContent();
        _promoContentRoot.DestroyChildren();
        // Also clears the video's handlers, so the old panel and buttons are detached before the
        // new ones attach theirs.
        _promoVideo.ResetComponent();
        if (hadContent)
        {
            await Wait.Frame(token);
        }

        var content = await ResourceManager.RequestInstantiateAsync(asset, _promoContentRoot);
        // The request itself takes no token, so content that arrives too late is released here
        // instead of replacing that of the newer selection.
        if (token.IsCancellationRequested)
        {
            ResourceManager.ReleaseInstance(content);
            throw new OperationCanceledException(token);
        }

        _promoContentObject = content;

        // The list is also rebuilt behind a running performance, which has hidden the promotion.
        SetPromoContent(!ZRNGachaPerformanceSceneController.IsStaging);
    }

    private void ShowCounters(GachaInfoMasterRecord record)
    {
        var (reward, cap) = (CounterItem(record.RewardLotCount, record.RewardItemInfoId), CounterItem(record.CapLotCount, record.CapItemInfoId));
        ShowCounterItem(reward, _rewardLotCounterObject, _rewardLotCounterItemImage, _rLCallItemDialog, _rewardLotCounterTitleText);
        ShowCounterItem(cap, _capLotCounterObject, _capLotCounterItemImage, _cLCallItemDialog, _capLotCounterTitleText);
        // The common frame stays while at least one of the two counters is shown.
        _rewardCapLotCounterObject.SetActive(reward != null || cap != null);
        ShowDrawsLeft(record);
    }

    /// <summary>
    /// Both counters derive from the gacha's total number of draws, each with its own period.
    /// </summary>
    private void ShowDrawsLeft(GachaInfoMasterRecord record)
    {
        Show(_rewardLotCounterValueText, record.RewardLotCount, record.RewardItemInfoId);
        Show(_capLotCounterValueText, record.CapLotCount, record.CapItemInfoId);

        void Show(UITextPro text, int period, int itemId)
        {
            if (CounterItem(period, itemId) != null)
            {
                text.Text = TextFormat.Of("TXT_UI@Gacha_ItemGet_Desc02", GachaRules.DrawsLeft(GachaModel.Get(record.GachaInfoId).LotCount, period));
            }
        }
    }

    /// <summary>The promotion also fills the row of counters and points where a gacha has none of them.</summary>
    private void FitPromo()
    {
        var promo = _promoVideo.Rect;
        // Remembered once, because the line below overwrites the edge. With a scene value of 200
        // and a row bottom of 40 the video ends at 200 above a row and at 40 without one, and can
        // return to 200 later.
        _promoBottom ??= promo.OffsetMin.Y;
        var hasRow = _rewardCapLotCounterObject.ActiveSelf || _pointRewardRoot.ActiveSelf;
        promo.OffsetMin = new Vector2(promo.OffsetMin.X, hasRow ? _promoBottom.Value : _pointRewardRoot.Rect.OffsetMin.Y);
    }

    private void OpenExchange(GachaInfoMasterRecord record)
    {
        var dialog = OpenOwnDialog(_gachaExchangeDialog);
        dialog.Set(record);
        // An exchange spends points and may bring a card, so the number, the card marks and the
        // header are all renewed.
        dialog.OnUpdateGachaPoint.Subscribe(point =>
        {
            SetExchangePointText(_pointTradeHaveText, point, this);
            UpdateCardInfo();
            ShowHeader();
        }).AddTo(this);
    }
}
