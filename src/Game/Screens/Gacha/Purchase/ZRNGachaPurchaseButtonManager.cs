using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Fills the row of draw buttons from a fixed pool.</summary>
public sealed partial class ZRNGachaPurchaseButtonManager : Component
{
    private const int MostCardsOfStandardSize = 9;
    private const double RefreshSeconds = 0.5;

    [FromScene] private Transform _purchaseButtonRoot;
    [FromScene] private Transform _purchaseButtonPool;

    private readonly Subject<ZRNGachaPurchaseButton> _onClickedSubject = new();
    private List<ZRNGachaPurchaseButton> _purchaseButtons = [];
    private UIButton? _firstButton;
    private IDisposable? _refresh;
    private int _gachaId;
    private List<(GachaCostMasterRecord Cost, bool IsUsedUp, int PaidToday)> _shown = [];

    /// <summary>The first button that was ever put into the row.</summary>
    public UIButton? FirstButton => _firstButton;

    public Observable<ZRNGachaPurchaseButton> OnClickedAsObservable() => _onClickedSubject;

    public void SetButtons(int gachaId, bool initPopChangeTime, List<int>? moneyDailyPopChangeTimeList, SceneObject? moneyDailyPopCancellationObject, ZRNGachaPromoVideo? promoVideo)
    {
        (_gachaId, _shown) = (gachaId, StateOf(gachaId));
        foreach (var button in _purchaseButtons)
        {
            button.Transform.SetParent(_purchaseButtonPool, keepWorldPlace: false);
            promoVideo?.OnVideoLoopPointReached -= button.OnVideoLoopPointReached;
        }

        var available = _purchaseButtons.ToList();
        foreach (var (cost, _, _) in _shown)
        {
            var size = GachaRules.CardCount(cost) > MostCardsOfStandardSize ? ZRNGachaPurchaseButtonSize.Large : ZRNGachaPurchaseButtonSize.Standard;
            var color = GachaUtil.IsStoreMoneyOnly(cost.GachaCostType) ? ZRNGachaPurchaseButtonColor.StoreMoney : ZRNGachaPurchaseButtonColor.Standard;
            if (available.Find(candidate => candidate.ButtonSize == size && candidate.ButtonColor == color) is not { } button)
            {
                continue;
            }

            button.Set(gachaId, cost);
            available.Remove(button);
            button.Transform.SetParent(_purchaseButtonRoot, keepWorldPlace: false);
            _firstButton ??= button.Button;
            if (initPopChangeTime)
            {
                button.SetupPopTwoChanger(moneyDailyPopChangeTimeList, promoVideo, (moneyDailyPopCancellationObject ?? Object).Transform.DestroyToken);
            }
        }
    }

    /// <summary>Follows what the player can pay by now: tickets are spent, bought and received, and a new day brings new draws.</summary>
    public void Refresh()
    {
        if (!StateOf(_gachaId).SequenceEqual(_shown))
        {
            SetButtons(_gachaId, false, null, null, null);
        }
    }

    protected override void OnEnable() => RefreshWhileShown();

    protected override void OnDisable() => _refresh?.Dispose();

    protected override void OnFirstFrame()
    {
        _purchaseButtons = _purchaseButtonPool.Object.GetAllInChildren<ZRNGachaPurchaseButton>(includeInactive: true);
        foreach (var button in _purchaseButtons)
        {
            button.OnClickedAsObservable().Subscribe(_onClickedSubject.OnNext).AddTo(this);
        }
    }

    protected override void OnDestroy() => _onClickedSubject.Dispose();

    private static List<(GachaCostMasterRecord Cost, bool IsUsedUp, int PaidToday)> StateOf(int gachaId)
    {
        var model = GachaModel.Get(gachaId);
        return [.. GachaRules.ChooseCosts(GachaRules.CostsOf(gachaId)).Select(cost => (cost, model.CheckLotteryLimit(cost.GachaCostNum), model.GetPaidToday(cost.GachaCostNum)))];
    }

    private void RefreshWhileShown()
    {
        Refresh();
        _refresh = After(RefreshSeconds, RefreshWhileShown);
    }
}
