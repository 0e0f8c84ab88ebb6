/*
 * Shows a category heading and keeps whether it is unfolded. A press flips that state and redraws
 * the heading before the cell is passed on, and the listener then rebuilds the list from
 * IsExpanded.
 */
using System.Numerics;
using ExcelAsset;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>A heading in the label list; pressing it folds its labels.</summary>
public sealed class ZRNProfileLabelCategoryCell : ListScrollerCellView
{
    [FromScene] private UIButton _button;
    [FromScene] private RichText _text;
    [FromScene] private RectTransform _expandedMarkRectTransition;
    [FromScene] private Graphic _bgImage;
    [FromScene] private Color[] _bgColors;

    public ProfileLabelCategory Category { get; private set; }
    public bool IsExpanded { get; private set; }

    /// <summary>
    /// The flip belongs to the subscription, so a second subscriber would flip the state back on
    /// the same press.
    /// </summary>
    public Observable<ZRNProfileLabelCategoryCell> OnClickedAsObservable() => _button.OnAcceptedClickAsObservable().Do(_ => SetExpanded(!IsExpanded)).Select(_ => this);

    public void Setup(ProfileLabelCategory category, bool expanded)
    {
        Category = category;
        SetExpanded(expanded);
    }

    public void SetExpanded(bool expanded)
    {
        IsExpanded = expanded;
        // Text ids count from 01, so category 0 reads the text ending in 01.
        _text.Text = MasterManager.GetText(FormattableString.Invariant($"TXT_UI@ProfileCardEdit_LabelCategory{(int)Category + 1:D2}"));
        _expandedMarkRectTransition.LocalAngles = new Vector3(0, 0, expanded ? 0 : 90);
        _bgImage.Color = _bgColors[expanded ? 0 : 1];
    }
}
