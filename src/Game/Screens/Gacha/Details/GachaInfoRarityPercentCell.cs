/*
 * Fills one row of a rate table with one or two texts. SetAsHeader and SetAsElement both end in
 * Show, where a null second text means that the row has no guaranteed column.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>One line of the table of rates: the ordinary draw and, if there is one, the guaranteed draw.</summary>
public sealed partial class GachaInfoRarityPercentCell : Component
{
    [FromScene] private UITextPro _normal;
    [FromScene] private UITextPro _guarantee;

    public SceneObject GuaranteeRoot => _guarantee.Transform.Parent!.Object;

    public void SetAsHeader(GachaInfoDialog.RarityCellData data)
    {
        var hasGuarantee = data.GetHeaderTextId(out var normalId, out var guaranteeId);
        Show(MasterManager.GetText(normalId), hasGuarantee ? MasterManager.GetText(guaranteeId) : null);
    }

    public void SetAsElement(int star, GachaInfoDialog.RateFlag rateFlag, Dictionary<int, string> normalDict, Dictionary<int, string> fixDict)
    {
        Show(RateIn(normalDict), rateFlag.HasFlag(GachaInfoDialog.RateFlag.Guarantee) ? RateIn(fixDict) : null);

        // A star number missing from the table gives "-" without a percent sign; a rate of "4.00"
        // becomes "4.00%".
        string RateIn(Dictionary<int, string> rates) => rates.TryGetValue(star, out var rate) ? rate + "%" : "-";
    }

    private void Show(string normal, string? guarantee)
    {
        _normal.Text = normal;
        _guarantee.Text = guarantee ?? "";
        // Hides the label's parent, not just the label, so that whatever surrounds the text goes
        // with it.
        GuaranteeRoot.SetActive(guarantee != null);
        LayoutPass.Rebuild(Rect);
    }
}
