/*
 * Deals out ready-made buttons to the costs of a gacha and merges their clicks into one stream.
 * OnFirstFrame collects the buttons from the pool, so SetButtons has nothing to place before it.
 * SetButtons returns all buttons to the pool and takes one of matching size and colour for each
 * chosen cost. A watcher compares a hash of the player's means with the one last shown and refills
 * the row when they differ.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Fills the row of draw buttons from a fixed pool.</summary>
public sealed partial class ZRNGachaPurchaseButtonManager : Component
{
    /// <summary>
    /// A cost of 9 cards still gets a standard button, one of 10 a large one.
    /// </summary>
    private const int MostCardsOfStandardSize = 9;

    [FromScene] private Transform _purchaseButtonRoot;
    [FromScene] private Transform _purchaseButtonPool;

    private readonly Subject<ZRNGachaPurchaseButton> _onClickedSubject = new();
    private List<ZRNGachaPurchaseButton> _purchaseButtons = [];
    private UIButton? _firstButton;
    private int _gachaId;
    private int _shownMeans;

    /// <summary>The first button that was ever put into the row.</summary>
    public UIButton? FirstButton => _firstButton;

    public Observable<ZRNGachaPurchaseButton> OnClickedAsObservable() => _onClickedSubject;

    public void SetButtons(int gachaId, bool initPopChangeTime, List<int>? moneyDailyPopChangeTimeList, SceneObject? moneyDailyPopCancellationObject, ZRNGachaPromoVideo? promoVideo)
    {
        (_gachaId, _shownMeans) = (gachaId, MeansFor(gachaId));
        foreach (var button in _purchaseButtons)
        {
            button.Transform.SetParent(_purchaseButtonPool, keepWorldPlace: false);
            // Pooled buttons must not go on reacting to the video. A refill that passes no video
            // leaves these handlers in place.
            promoVideo?.OnVideoLoopPointReached -= button.OnVideoLoopPointReached;
        }

        // A copy that shrinks as buttons are dealt out, so that no button serves two costs.
        var available = _purchaseButtons.ToList();
        foreach (var cost in GachaRules.ChooseCosts(GachaRules.CostsOf(gachaId)))
        {
            var size = GachaRules.CardCount(cost) > MostCardsOfStandardSize ? ZRNGachaPurchaseButtonSize.Large : ZRNGachaPurchaseButtonSize.Standard;
            var color = GachaUtil.IsStoreMoneyOnly(cost.GachaCostType) ? ZRNGachaPurchaseButtonColor.StoreMoney : ZRNGachaPurchaseButtonColor.Standard;
            // A cost is left out of the row when no free button has its size and colour.
            if (available.Find(candidate => candidate.ButtonSize == size && candidate.ButtonColor == color) is not { } button)
            {
                continue;
            }

            button.Set(gachaId, cost);
            available.Remove(button);
            button.Transform.SetParent(_purchaseButtonRoot, keepWorldPlace: false);
            // Assigned once and then kept, even when later gachas put other buttons first.
            _firstButton ??= button.Button;
            if (initPopChangeTime)
            {
                // The label's waits end with the given object, such as the promotion, or with this
                // manager if there is none.
                button.SetupPopTwoChanger(moneyDailyPopChangeTimeList, promoVideo, (moneyDailyPopCancellationObject ?? Object).Transform.DestroyToken);
            }
        }
    }

    protected override void OnFirstFrame()
    {
        _purchaseButtons = _purchaseButtonPool.Object.GetAllInChildren<ZRNGachaPurchaseButton>(includeInactive: true);
        foreach (var button in _purchaseButtons)
        {
            button.OnClickedAsObservable().Subscribe(_onClickedSubject.OnNext).AddTo(this);
        }

        // Tickets are spent, bought and received, and a new day brings new draws.
        Follow(() => MeansFor(_gachaId), means =>
        {
            // SetButtons has already stored the new value when it was called for another reason,
            // such as a change of gacha, so the row is not filled twice.
            if (means != _shownMeans)
            {
                // Without the set-up of the label, its running timetable goes on undisturbed.
                SetButtons(_gachaId, false, null, null, null);
            }
        });
    }

    protected override void OnDestroy() => _onClickedSubject.Dispose();

    /// <summary>A number that changes with what the player can pay, and with how often they may still draw.</summary>
    private static int MeansFor(int gachaId)
    {
        // The hash serves only for comparison while the game runs: HashCode is seeded per process,
        // so it must not be stored.
        var (model, costs, means) = (GachaModel.Get(gachaId), GachaRules.CostsOf(gachaId), new HashCode());
        for (var i = 0; i < costs.Count; i++)
        {
            // The count paid today is included because the daily label shows what remains, which
            // changes before the limit is reached.
            means.Add((GachaUtil.HaveEnoughCost(costs[i]), model.CheckLotteryLimit(costs[i].GachaCostNum), model.GetPaidToday(costs[i].GachaCostNum)));
        }

        return means.ToHashCode();
    }
}
