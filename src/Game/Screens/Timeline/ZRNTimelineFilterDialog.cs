/*
 * Turns toggle positions into a filter number and a tag number, and back. Setup shows the current
 * choice, and the Ok button hands the new one to OnExecuteFilterButton.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Chooses whose posts the timeline shows, and with which hash tag. Tag toggle i stands for tag number i + 1.</summary>
public sealed partial class ZRNTimelineFilterDialog : BaseDialog2Buttons
{
    [FromScene] private List<Toggle> _filterToggles;
    [FromScene] private List<Toggle> _hashTagToggles;

    public Action<int, int>? OnExecuteFilterButton { get; set; }

    public void Setup(int onFilter, int onHashTagNo)
    {
        foreach (var (i, toggle) in _filterToggles.Index())
        {
            toggle.SetSilently(i == onFilter);
        }

        foreach (var (i, toggle) in _hashTagToggles.Index())
        {
            toggle.SetSilently(i + 1 == onHashTagNo);
        }
    }

    protected override void InitButtons()
    {
        base.InitButtons();
        OnSelected.Where(kind => kind == ButtonKind.Ok).Subscribe(_ => Execute()).AddTo(this);
    }

    /// <summary>
    /// FindIndex gives -1 when nothing is on: the filter then falls back to 0, and the tag becomes
    /// -1 + 1 = 0, no tag.
    /// </summary>
    private void Execute() => OnExecuteFilterButton?.Invoke(Math.Max(0, _filterToggles.FindIndex(toggle => toggle.IsOn)), _hashTagToggles.FindIndex(toggle => toggle.IsOn) + 1);
}
