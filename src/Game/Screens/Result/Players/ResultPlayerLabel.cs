/*
 * Looks up the label's id among the master records and shows the record's text; without a label,
 * or without a record for its id, the whole object is hidden.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>A label that a player has earned, or nothing.</summary>
public sealed class ResultPlayerLabel : Component
{
    [FromScene] private UITextPro _text;
    private int _labelId;

    public bool IsLabelActive => _labelId != 0;

    public void SetLabel(PBCommonFavo.FavoLabelInfo? labelInfo)
    {
        _labelId = labelInfo?.FavoLabelInfoId ?? 0;
        var record = MasterManager.FavoLabelInfoMaster.Records.GetValueOrDefault(_labelId);
        Object.SetActive(_labelId >= 1 && record != null);
        if (record != null)
        {
            _text.TextId = record.LabelTextId;
        }
    }
}
