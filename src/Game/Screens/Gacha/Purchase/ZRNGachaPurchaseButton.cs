/*
 * Shows one way to pay for a draw and reports presses with the button itself as the value. Set
 * must come first: it stores the gacha and cost, fills the texts and decides which label is used.
 * SetupPopTwoChanger then starts the alternating label and does nothing for buttons without one.
 * ZRNGachaPurchaseButtonManager reuses these objects for different costs, so Set has to overwrite
 * whatever the previous cost left behind.
 */
using PBCommonGacha;
using R3;
using Tempolane.Engine;

namespace Vay;

public enum ZRNGachaPurchaseButtonSize { Standard, Large }

public enum ZRNGachaPurchaseButtonColor { Standard, StoreMoney }

/// <summary>A draw button: number of cards, cost, and a label that pops up above it.</summary>
public sealed partial class ZRNGachaPurchaseButton : Component
{
    [FromScene(Optional = true)] private ZRNGachaPurchaseButtonSize _buttonSize;
    [FromScene(Optional = true)] private ZRNGachaPurchaseButtonColor _buttonColor;
    [FromScene] private AlphaGroup _canvasGroup;
    [FromScene] private UIButton _button;
    [FromScene] private UITextPro _titleText;
    [FromScene] private UITextPro _costText;
    [FromScene] private UIImage _costImage;
    [FromScene(Optional = true)] private SceneObject? _moneyStoreOnlyObject;
    [FromScene] private HorizontalLayout _costLayoutGroup;
    [FromScene] private SceneObject _popOneRoot;
    [FromScene] private UITextPro _popOneText;
    [FromScene] private ZRNGachaPurchasePopChanger _popTwoChanger;
    [FromScene] private RectTransform _withLabel;

    private readonly Subject<ZRNGachaPurchaseButton> _onClickedSubject = new();
    private PopType _popType;
    /// <summary>
    /// Name of the picture loaded last, which LoadIfChanged compares and updates through the
    /// reference.
    /// </summary>
    private string _costImageAssetName = "";

    public enum PopType { None, One, Two }

    public ZRNGachaPurchaseButtonSize ButtonSize => _buttonSize;

    public ZRNGachaPurchaseButtonColor ButtonColor => _buttonColor;

    public UIButton Button => _button;

    /// <summary>The area of the button and its label; null while it has none.</summary>
    public RectTransform? WithLabel => _popType == PopType.None ? null : _withLabel;

    public int GachaId { get; private set; }

    public GachaCostMasterRecord CostInfo { get; private set; } = GachaCostMasterRecord.Empty;

    /// <summary>
    /// Each read makes a new delegate, but delegates with the same target and method are equal, so
    /// the manager can remove what SetupPopTwoChanger added.
    /// </summary>
    public Action OnVideoLoopPointReached => _popTwoChanger.OnVideoLoopPointReached;

    public Observable<ZRNGachaPurchaseButton> OnClickedAsObservable() => _onClickedSubject;

    public void Set(int gachaId, GachaCostMasterRecord costInfo)
    {
        (GachaId, CostInfo) = (gachaId, costInfo);
        var isDaily = costInfo.GachaCostType == GachaCostType.MoneyStoreDaily;
        var draws = GachaRules.CardCount(costInfo);
        // A daily draw uses the wording for a single draw whatever its number of cards.
        _titleText.Text = isDaily || draws == 1 ? MasterManager.GetText("TXT_UI@Gacha_Unit_Times_Single") : TextFormat.Of("TXT_UI@Gacha_Unit_Times", draws);
        _costImage.LoadIfChanged(ref _costImageAssetName, GachaUtil.GetCostImageAssetName(costInfo));
        _costText.RichText.SetCount(GachaUtil.GetCostValue(costInfo));
        // Runs up to its first wait at once, so the button is already invisible while the rest of
        // Set changes it.
        ShowAfterLayoutAsync().Forget(Object.Path);

        var model = GachaModel.Get(gachaId);

        // The labels promise cards and further draws, which only a server can give.
        ChangePopType(DebugSettingsAsset.IsOffline ? PopType.None : isDaily ? PopType.Two : costInfo.PopTextId.Length > 0 ? PopType.One : PopType.None);
        if (isDaily)
        {
            // The second value is the day's limit, which for this cost type stands in
            // GachaCostParam2.
            ShowDailyPop(model.GetPaidToday(costInfo.GachaCostNum), costInfo.GachaCostParam2);
        }
        else if (_popType == PopType.One)
        {
            _popOneText.TextId = costInfo.PopTextId;
        }

        // Once the lottery limit for this cost is reached, the button stays visible but cannot be
        // pressed.
        _button.Interactable = !model.CheckLotteryLimit(costInfo.GachaCostNum);
    }

    public void SetupPopTwoChanger(List<int>? changeTimeList, ZRNGachaPromoVideo? promoVideo, CancellationToken cancellationToken)
    {
        // Relies on the type chosen by the last Set.
        if (_popType != PopType.Two)
        {
            return;
        }

        // Hands over the token first, as both modes below wait with it.
        _popTwoChanger.ResetToInitialState(cancellationToken);
        // With a timetable the label also changes at each loop of the video; with null or an empty
        // list it changes at the fixed interval.
        if (changeTimeList is { Count: > 0 })
        {
            _popTwoChanger.SetLoopModeChangeTime(changeTimeList);
            promoVideo?.OnVideoLoopPointReached += OnVideoLoopPointReached;
        }
        else
        {
            _popTwoChanger.SetLoopModeInfinityAsync().Forget(Object.Path);
        }
    }

    /// <summary>
    /// Subscribed once per button object, so reuse by Set does not multiply the clicks.
    /// </summary>
    protected override void OnFirstFrame() => _button.OnAcceptedClickAsObservable(autoGuard: true).Subscribe(_ => _onClickedSubject.OnNext(this)).AddTo(this);

    protected override void OnDestroy() => _onClickedSubject.Dispose();

    private void ShowDailyPop(int today, int limit)
    {
        _popTwoChanger.SetPop1Text(TextFormat.Of("TXT_UI@GachaDesc_DailyCount", limit));
        // With a limit of 5 and 2 draws paid today the text offers 3 more. At 0 draws, and from 5
        // on, the reset text is shown instead.
        _popTwoChanger.SetPop2Text(today != 0 && today < limit ? TextFormat.Of("TXT_UI@GachaDesc_DailyRemainFormat", limit - today) : MasterManager.GetText("TXT_UI@GachaDesc_Reset"));
    }

    private void ChangePopType(PopType type)
    {
        _popType = type;
        _popOneRoot.SetActive(type == PopType.One);
        _popTwoChanger.SetActive(type == PopType.Two);
    }

    private async Task ShowAfterLayoutAsync()
    {
        // Hidden for one frame, so that the cost row is not seen before its layout fits the new
        // texts and picture.
        _canvasGroup.Alpha = 0;
        await Wait.Frame(DestroyToken);
        LayoutPass.Rebuild(_costLayoutGroup.Rect);
        _canvasGroup.Alpha = 1;
    }
}
