/*
 * Shows one label with its slot mark and reports its id when pressed. The same cell serves as a
 * slot, where 0 leaves it visible but empty, and as a list entry, where 0 hides it. SetLabel and
 * SetFrameIndex can be called alone, to change the label or the mark without a full setup.
 */
using System.Globalization;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>A label that can be pressed: one of the two slots, or an entry of the list.</summary>
public sealed class ZRNProfileLabelSelectCell : Component
{
    [FromScene] private ZRNProfileLabelItem _label;
    [FromScene] private AlphaGroup _canvasGroup;
    [FromScene] private SceneObject _selectedFrameObject;
    [FromScene] private SceneObject _editingCursor;
    [FromScene] private RichText _frameNumberText;
    [FromScene] private UIButton _button;
    [FromScene] private Graphic _frameImage;
    [FromScene] private Color[] _frameColors;

    public int ProfileLabelInfoId { get; private set; }

    /// <summary>
    /// The id is read at the time of the press, so a cell that was given another label reports the
    /// new one.
    /// </summary>
    public Observable<int> OnClickedAsObservable() => _button.OnAcceptedClickAsObservable().Select(_ => ProfileLabelInfoId);

    public void SetupForSelected(int labelId, int index)
    {
        SetLabel(labelId);
        _canvasGroup.Alpha = 1;
        SetFrameIndex(index);
    }

    public void SetupForList(int labelId, int index)
    {
        SetupForSelected(labelId, index);
        // The list passes 0 for the missing partner of a last odd label.
        Object.SetActive(labelId != 0);
    }

    public void SetLabel(int labelId)
    {
        ProfileLabelInfoId = labelId;
        _label.Object.SetActive(labelId > 0);
        if (labelId > 0)
        {
            _label.Setup(labelId);
        }
    }

    /// <param name="index">The slot that holds the label; -1 for none.</param>
    public void SetFrameIndex(int index)
    {
        _selectedFrameObject.SetActive(index >= 0);
        _frameNumberText.Text = index switch { 0 => "MAIN", 1 => "SUB", _ => (index - 1).ToString(CultureInfo.InvariantCulture) };
        // Slots 0 and 1 use colours 1 and 2; any other index, -1 included, uses colour 0.
        _frameImage.Color = _frameColors[index is 0 or 1 ? index + 1 : 0];
    }

    public void SetEditingCursorVisible(bool isVisible) => _editingCursor.SetActive(isVisible);
}
