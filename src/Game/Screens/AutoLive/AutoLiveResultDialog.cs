/*
 * Shows the totals of a finished run, all taken once in Init from the result that AutoLiveManager
 * holds. That result must therefore be set before the dialog opens, as the sample does. A button
 * opens a further dialog with the run's rewards.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The sum of a finished run.</summary>
public sealed class AutoLiveResultDialog : BaseDialog
{
    [FromScene] private RichText _playSongCountNow;
    [FromScene] private BoostCoverView _costs;
    [FromScene] private RichText _eventPoint;
    [FromScene] private RichText _favoriteCount;
    [FromScene] private UIButton _openItemDialog;

    public override void Init()
    {
        base.Init();
        // Without a stored result an empty one stands in, so the dialog still opens.
        var result = AutoLiveManager.Instance!.ResultInfo ?? new();
        _playSongCountNow.Text = CountText.Of(result.PlayFinishCount) + MasterManager.GetText("TXT_UI@General_Time");
        // The start values come from the result, but the end is what the player holds when the
        // dialog opens.
        _costs.Show(new BoostCover(result.StartItemCount, result.StartMoneyFree, result.StartMoneyStore), BoostCover.Held);
        _eventPoint.SetCount(result.EventPoint);
        _favoriteCount.SetCount(result.FavoPointHero);
        _openItemDialog.OnAcceptedClickAsObservable().Subscribe(_ =>
        {
            var dialog = NewDialogManager.I.OpenItemGetAllDialog(Object);
            dialog?.Setup(result.RewardCOList);
            dialog?.SetTitleTextById("TXT_UI@AutoLiveEnd_ItemConfirm");
        }).AddTo(this);
    }

    [Sample("AutoLiveResultDialog")]
    private static async Task Sample(Preview preview)
    {
        await preview.HomeAsync();
        AutoLiveManager.Instance!.SetAutoLiveResultInfo(new() { PlayFinishCount = 10, StartItemCount = 4, EventPoint = 1260, FavoPointHero = 38 });
        await preview.DialogAsync<AutoLiveResultDialog>();
    }
}
