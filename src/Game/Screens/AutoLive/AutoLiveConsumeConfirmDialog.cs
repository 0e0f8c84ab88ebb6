/*
 * Shows the player what a run of automatic lives costs before it starts: Init takes the number of
 * songs from AutoLiveManager, which must exist by then, and sets the boost held now beside what
 * will remain afterwards.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>What the whole run will cost. OK starts it.</summary>
public sealed class AutoLiveConsumeConfirmDialog : BaseDialog2Buttons
{
    [FromScene] private RichText _playSongCount;
    [FromScene] private AmountChange _boostPoints;
    [FromScene] private BoostCoverView _costs;

    public override void Init()
    {
        base.Init();
        var manager = AutoLiveManager.Instance!;
        _playSongCount.Text = CountText.Of(manager.RequirePlayCount) + MasterManager.GetText("TXT_UI@PlayLog_Unit_Song");
        _boostPoints.Show(BoostCover.HeldPoints, manager.GetBPAfterAutoLive(), CountText.OfBoost);
        _costs.Show(BoostCover.Held, manager.AfterAutoLive);
    }
}
