using Tempolane.Engine;

namespace Vay;

/// <summary>How far the run has come and what it has cost. OK ends it.</summary>
public sealed class AutoLivePauseDialog : BaseDialog2Buttons
{
    [FromScene] private RichText _playSongCount;
    [FromScene] private BoostCoverView _costs;

    public override void Refresh()
    {
        var manager = AutoLiveManager.Instance!;
        _playSongCount.Text = $"{CountText.Of(manager.PlayCount)}/{CountText.Of(manager.RequirePlayCount)}{MasterManager.GetText("TXT_UI@General_Time")}";
        _costs.Show(manager.AtStart, BoostCover.Held);
    }
}
