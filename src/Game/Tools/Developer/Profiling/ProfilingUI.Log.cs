/*
 * Gathers frame counts and frame times over a live, then shows the averages and, if the toggle is
 * on, writes the counts per second to a CSV file. The start of a live resets the totals and the
 * list; OnUpdate adds to them whenever a second has passed, so a second still running at the
 * finish is left out.
 */
using Tempolane.Engine;
using Vay;

namespace MLProfiling;

// The frame rate of a whole live, and its log file.
public sealed partial class ProfilingUI
{
    private bool saveLogFile;
    private float sumExecuteTime_IngameFull;
    private int sumCount_IngameFull;
    private List<int>? fpsLog;
    private bool isIngame;

    /// <summary>
    /// Does nothing while no overlay is alive.
    /// </summary>
    public static void IngameStarted() => _instance.Alive()?.IngameStartedCalled();

    public static void IngameFinished() => _instance.Alive()?.IngameFinishedCalled();

    private void IngameStartedCalled()
    {
        (isIngame, sumExecuteTime_IngameFull, sumCount_IngameFull, fpsLog) = (true, 0, 0, []);
        frameAverageRateText.Text = "Counting...";
    }

    private void IngameFinishedCalled()
    {
        // A finish without a start, or a second finish, leaves the text as it is.
        if (!isIngame)
        {
            return;
        }

        isIngame = false;
        // With no completed second, both divisors below would be zero.
        if (fpsLog!.Count == 0)
        {
            frameAverageRateText.Text = "Nothing was measured in the last live";
            return;
        }

        // Whole-number division cuts the rate: 179 frames over 3 entries give 59.
        var (rate, milliseconds) = (sumCount_IngameFull / fpsLog.Count, sumExecuteTime_IngameFull * 1000 / sumCount_IngameFull);
        frameAverageRateText.Text = FormattableString.Invariant($"FPS Average:{rate}   (Avg:{milliseconds} msec)");
        if (saveLogFile)
        {
            SaveLogFile();
        }
    }

    private void SaveLogFile()
    {
        // Characters that a file name cannot hold, such as a slash in the title, become
        // underscores.
        var title = string.Join('_', VolatileContext.Instance.SelectedStageTitle.Split(Path.GetInvalidFileNameChars()));
        var name = FormattableString.Invariant($"{title}_FpsLog{DateTime.Now:yyyyMMdd_HHmmss}.csv");
        var counts = string.Concat(fpsLog!.Select(count => FormattableString.Invariant($"{count},")));
        DataFolder.Write(Path.Combine(DataFolder.Path, "logs", name), counts).Forget("Writing the frame-rate log");
    }
}
