/*
 * Asks how to go on when a live costs more boost points than are held. Setup works out the cost in
 * items and money and decides whether it can be covered; the buttons then settle the result. The
 * caller reads DecideBP and IsBuyBoostPoint after the dialog closes. Nothing is paid here: the
 * dialog only records the choice, or leads to the store when the means do not suffice.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Offers to cover the missing boost points when a live costs more than the player holds.</summary>
public sealed class ZRNSongSelectShortageDialog : BaseDialog
{
    public const int BoostNotEnoughValue = -1;
    private const string AnimStateClipOpen = "Open_BoostShortage";
    private const string AnimStateClipClose = "Close_BoostShortage";

    [FromScene] private UIButton _notBuyButton;
    [FromScene] private UIButton _expandButton;
    [FromScene] private BoostCoverView _costs;

    private int _possessionBP;

    /// <summary>The points to spend; <see cref="BoostNotEnoughValue"/> when they cannot be paid for.</summary>
    public int DecideBP { get; private set; } = BoostNotEnoughValue;

    /// <summary>
    /// Means something only together with DecideBP, as it also turns true on the way to the store,
    /// where DecideBP is still BoostNotEnoughValue.
    /// </summary>
    public bool IsBuyBoostPoint { get; private set; }

    protected override string AnimOpenClipName => AnimStateClipOpen;

    protected override string AnimCloseClipName => AnimStateClipClose;

    protected override int AnimOpenHash => Animator.Hash(AnimStateClipOpen);

    protected override int AnimCloseHash => Animator.Hash(AnimStateClipClose);

    public void Setup(int consume, int possession, bool notBuyVisible)
    {
        _possessionBP = possession;
        _notBuyButton.SetActive(notBuyVisible);
        var before = BoostCover.Held;
        // Items go first, then money. Holding 1 point and 2 items of 3 points each, a cost of 9
        // leaves 2 points missing; at 10 money per point that takes 20 from the free money, and
        // paid money only if free runs out.
        var after = before.After(consume, possession);
        _costs.Show(before, after);
        // Already decided before any click, and BuyAsync chooses its path by it.
        DecideBP = after.IsCovered ? consume : BoostNotEnoughValue;
    }

    protected override void InitButtons()
    {
        base.InitButtons();
        // Declining to buy spends just the points at hand. Both results are set before the dialog
        // is told to close, so that they are ready for whoever waits for it.
        _notBuyButton.OnAcceptedClickAsObservable().Where(_ => IsButtonClickableState()).Subscribe(_ =>
        {
            (DecideBP, IsBuyBoostPoint) = (_possessionBP, false);
            OnButtonClicked(ButtonKind.Ok);
        }).AddTo(this);
        _expandButton.OnAcceptedClickAsObservable().Where(_ => IsButtonClickableState()).Subscribe(_ => BuyAsync().Forget("Covering the boost points")).AddTo(this);
    }

    protected override void OnOpenEndInternal() => LowerInputGuard();

    private async Task BuyAsync()
    {
        IsBuyBoostPoint = true;
        // Covered, so the dialog ends with Ok and DecideBP keeps the full cost.
        if (DecideBP >= 0)
        {
            OnButtonClicked(ButtonKind.Ok);
        }
        else if (await this.ConfirmAsync("TXT_UI@General_Title_Confirm", "TXT_UI@LackOfBB_Desc01", okId: "TXT_UI@LackOfBM_Button01"))
        {
            // Ends with Close rather than Ok, so the live does not go ahead, and then opens the
            // store. If the question is declined, this dialog stays open for another choice.
            OnButtonClicked(ButtonKind.Close);
            await StoreOpener.OpenAsync(StoreOpener.BoostPage);
        }
    }
}

public sealed partial class NewDialogManager
{
    public ZRNSongSelectShortageDialog? OpenSongSelectBoostShortageDialog(SceneObject? lifetimeParent = null) =>
        LoadAndCreateDialog<ZRNSongSelectShortageDialog>("SongSelectBoostShortageDialog", _parentOverlay, lifetimeParent);
}
