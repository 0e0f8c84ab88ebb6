/*
 * Draws a category's heading row and turns a tap on it into a call that flips the category open or
 * shut. Setup runs each time the list asks for the cell, so it sets the arrow, sprite, colours,
 * texts and tap handler anew. It lets IsTitleTextIDs look for a fixed title first, and otherwise
 * takes the event title or a song's own.
 */
using System.Numerics;
using R3;
using Tempolane.Engine;
using NonRecordKey = Vay.ZRNMissionScreenController.NonRecordKey;

namespace Vay;

/// <summary>The title of a category; a tap expands or collapses it.</summary>
public sealed partial class MissionItemTitle : ListScrollerCellView
{
    /// <summary>Indexed by <see cref="NonRecordKey"/>.</summary>
    private static readonly string[] TitleTextIds =
    [
        "", "", "TXT_UI@Mission_Category_Main", "TXT_UI@Mission_Category_Loop", "TXT_UI@Mission_Category_Daily", "TXT_UI@Mission_Category_Weekly",
        "TXT_UI@Mission_Category_Tutorial", "", "", "TXT_UI@Mission_Achieve", "TXT_UI@Mission_AlreadyReceived", "", "",
    ];

    [FromScene] private UITextPro _titleText;
    [FromScene] private UITextPro _limitText;
    [FromScene] private UIButton _button;
    [FromScene] private Image _buttonImage;
    [FromScene] private Transform _expandedMarkRectTransition;

    // Expanded, then collapsed.
    [FromScene] private Sprite[] _sprites;
    [FromScene] private Color[] _textColors;

    private IDisposable? _dispose;

    public void Setup(MissionModel.TabType tab, int nonRecordKey, int songInfoID, bool isShow, Action<MissionModel.TabType, int>? changeAction)
    {
        // 0 stands for expanded and 1 for collapsed, so the mark is turned by 0 or by 90.
        var look = isShow ? 0 : 1;
        _expandedMarkRectTransition.LocalRotation = Angles.ToRotation(new Vector3(0, 0, 90 * look));
        _buttonImage.Sprite = _sprites[look];
        _titleText.Color = _limitText.Color = _textColors[look];
        // A reused cell may still hold the handler of its former category; without this, one tap
        // would toggle both.
        _dispose?.Dispose();
        _dispose = _button.OnAcceptedClickAsObservable().Subscribe(_ => changeAction?.Invoke(tab, nonRecordKey));
        if (!IsTitleTextIDs(nonRecordKey))
        {
            _titleText.TextId = nonRecordKey == (int)NonRecordKey.EventName ? "TXT_UI@Mission_Category_Event" : SongModel.Get(songInfoID).TitleId;
        }

        var renews = (NonRecordKey)nonRecordKey is NonRecordKey.Daily or NonRecordKey.Weekly;
        _limitText.Object.SetActive(renews);
        if (renews)
        {
            _limitText.TextId = nonRecordKey == (int)NonRecordKey.Daily ? "TXT_UI@Mission_Category_DailyDesc" : "TXT_UI@Mission_Category_WeeklyDesc";
        }
    }

    /// <summary>Shows the fixed title of a category; false when it has none.</summary>
    public bool IsTitleTextIDs(int nonRecordKey)
    {
        // The table follows the order of NonRecordKey, so 4 finds the daily title. A number past
        // its 13 entries gives null, and an empty entry such as EventName (8) also ends in false;
        // Setup then picks the title.
        if (TitleTextIds.ElementAtOrDefault(nonRecordKey) is not { } textId)
        {
            return false;
        }

        _titleText.TextId = textId;
        return textId != "";
    }

    protected override void OnDisable() => _dispose?.Dispose();

    protected override void OnDestroy() => _dispose?.Dispose();
}
