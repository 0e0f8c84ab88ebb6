/*
 * Fills one level and one score label per difficulty, matched by position, so both lists need an
 * entry for each column.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>A song's level, rank and best score on each difficulty.</summary>
public sealed partial class SongRecordSummary : Component
{
    [FromScene] private ZRNClearRankStatusView _marks;
    [FromScene] private List<RichText> _levels;
    [FromScene] private List<RichText> _scores;

    public void Show(int songId)
    {
        _marks.SetClearStatus(songId);
        foreach (var (i, column) in DifficultyColumn.All.Index())
        {
            _levels[i].SetCount(SongAvailability.LevelOf(songId, column.NextChart(songId)));
            // A best score of zero is shown as a dash.
            _scores[i].Text = column.Best(songId, play => play.HighScore) is > 0 and var score ? CountText.Of(score) : "–";
        }
    }
}
