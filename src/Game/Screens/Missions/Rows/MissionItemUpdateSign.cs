/*
 * Runs the pull-to-refresh gesture and shows how old the mission data is. OnUpdate compares the
 * row's place with the list's edge each frame: pulled in, it waits for the finger to lift and
 * requests the missions; once the list has moved back, it has the screen rebuild its rows.
 * _isInside and _hasRefreshed hold the stage of the pull, and ShowPull resets them together.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>The row above the list's top edge. Pulling it into view and letting go refreshes the missions.</summary>
public sealed partial class MissionItemUpdateSign : ListScrollerCellView
{
    private const int SecondsPerMinute = 60;
    private const int MaxDays = 365;

    [FromScene] private UITextPro _updateText;
    [FromScene] private UITextPro _limitText;

    /// <summary>The row counts as pulled in when its middle is less than this above the list's top edge.</summary>
    [FromScene(Optional = true)] private float _updateEdgePosition = 25;

    private ZRNMissionScreenController? _screen;
    private bool _updatingMission;
    private bool _isInside;
    private bool _hasRefreshed;
    private double _textShownAt;

    public void Setup(ZRNMissionScreenController screen)
    {
        _screen = screen;
        ShowPull(isInside: false);
        ShowLastUpdate();
    }

    protected override void OnUpdate()
    {
        if (_screen == null || _updatingMission)
        {
            return;
        }

        var list = _screen.Scroller;
        // Initialize sets the padding to 5 minus the row's height. With a height of 100 that is
        // -95, so the test reads position + 95 - 50 < 25 and holds below -20.
        var isInside = list.ScrollPosition - list.Padding.W - Rect.Height / 2 < _updateEdgePosition;
        if (isInside != _isInside)
        {
            // Only when the list has moved back: rebuilding it any earlier would count as another pull.
            var isRefreshed = !isInside && _hasRefreshed;
            // ShowPull clears _hasRefreshed, so the flag has to be read before this call.
            ShowPull(isInside);
            if (isRefreshed)
            {
                _screen.RebuildList();
                return;
            }
        }

        if (isInside && !_hasRefreshed && !list.ScrollArea!.IsDragging)
        {
            RefreshAsync(_screen).Forget("Refreshing the missions");
        }
        else if (GameTime.RealNow - _textShownAt >= SecondsPerMinute)
        {
            ShowLastUpdate();
        }
    }

    private async Task RefreshAsync(ZRNMissionScreenController screen)
    {
        // _updatingMission halts OnUpdate during the request. _hasRefreshed stays set afterwards,
        // even on failure, so one pull sends one request.
        _updatingMission = _hasRefreshed = true;
        try
        {
            await screen.UpdateMissionList();
            ShowLastUpdate();
        }
        finally
        {
            _updatingMission = false;
        }
    }

    private void ShowPull(bool isInside)
    {
        (_isInside, _hasRefreshed) = (isInside, false);
        _updateText.TextId = isInside ? "TXT_UI@General_Update_Desc02" : "TXT_UI@General_Update_Desc01";
    }

    private void ShowLastUpdate()
    {
        var time = MissionModel.LastUpdateTime;
        _textShownAt = GameTime.RealNow;
        _limitText.Object.SetActive(time != 0);
        // At 59 seconds the text is still "a little ago"; from 60 on the passed time is spelled
        // out.
        var passed = ServerDateTime.UtcNowSeconds - time < SecondsPerMinute ? MasterManager.GetText("TXT_UI@Mission_LittleAgo") : ServerDateTime.GetPassedTimeString(time, MaxDays);
        _limitText.Text = TextFormat.Of("TXT_UI@Mission_LastUpdate", passed);
    }
}
