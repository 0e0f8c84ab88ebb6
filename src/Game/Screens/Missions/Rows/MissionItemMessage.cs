using Tempolane.Engine;

namespace Vay;

/// <summary>The line that stands in a category without missions.</summary>
public sealed partial class MissionItemMessage : ListScrollerCellView
{
    [FromScene] private UITextPro _titleText;

    public void Setup(int nonRecordKey) =>
        _titleText.TextId = nonRecordKey == (int)ZRNMissionScreenController.NonRecordKey.NoEvent ? "TXT_UI@Mission_NoEvent" : "TXT_UI@Mission_AllReceived";
}
