/*
 * Drives the two texts of the pull-to-refresh sign. ZRNTimelineNormalList calls both setters from
 * its update while the list is pulled past the top.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>The sign above the first post, seen while the list is pulled down.</summary>
public sealed partial class TimelineUpdateSignCell : ListScrollerCellView
{
    private const string TextIdDragMore = "TXT_GEN@UI_Mission_0009";
    private const string TextIdReleaseToUpdate = "TXT_GEN@UI_Mission_0010";

    [FromScene] private RichText _howToText;
    [FromScene] private RichText _lastUpdateText;

    private double _nextTextAt;

    public void SetHowToText(bool isOverThreshold) => _howToText.Text = MasterManager.GetText(isOverThreshold ? TextIdReleaseToUpdate : TextIdDragMore);

    public void SetLastUpdateText(long lastUpdate)
    {
        // Called per update, so the text is renewed at intervals: once written at RealNow 10.0, it
        // stays until 11.0.
        if (GameTime.RealNow >= _nextTextAt)
        {
            _nextTextAt = GameTime.RealNow + 1;
            _lastUpdateText.Text = TextFormat.Of("TXT_GEN@UI_Mission_0011", ServerDateTime.GetPassedTimeString(lastUpdate, int.MaxValue));
        }
    }
}
