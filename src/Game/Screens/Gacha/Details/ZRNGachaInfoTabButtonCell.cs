/*
 * Labels a two-part segmented control and hands the chosen part to the caller's callback as a
 * RateTab. The labels can be set by text id or by plain text, and both ways end in
 * TabText.SetText.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Switches the card rows between the ordinary and the guaranteed draw.</summary>
public sealed partial class ZRNGachaInfoTabButtonCell : ListScrollerCellView
{
    [FromScene] private ZRNConfigSegmentedControl _tabToggle;
    [FromScene] private TabText _tabText1 = new();
    [FromScene] private TabText _tabText2 = new();

    public void Setup(GachaInfoDialog.TabButtonCellData data, Action<GachaInfoDialog.RateTab> onClick)
    {
        // The segment's index is cast straight to RateTab, so the order of the segments must match
        // the enum's values.
        ZRNConfigUiUtil.InitializeSegmentedControl(_tabToggle, 0, (int index) => onClick((GachaInfoDialog.RateTab)index));
        SetTabTextById(data.normalTextId, data.guaranteeTextId);
    }

    public void SetTabTextById(string? textId1, string? textId2)
    {
        _tabText1.SetTextById(textId1);
        _tabText2.SetTextById(textId2);
    }

    public void SetTabText(string text1, string text2)
    {
        _tabText1.SetText(text1);
        _tabText2.SetText(text2);
    }

    /// <summary>A tab's label in its selected and its unselected look.</summary>
    [SceneData]
    public sealed class TabText
    {
        [FromScene] private UITextPro _on;
        [FromScene] private UITextPro _off;

        /// <summary>
        /// A null or empty id clears the label instead of being looked up.
        /// </summary>
        public void SetTextById(string? textId) => SetText(string.IsNullOrEmpty(textId) ? "" : MasterManager.GetText(textId));

        public void SetText(string text) => _on.Text = _off.Text = text;
    }
}
