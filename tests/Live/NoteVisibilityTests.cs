/*
 * Moves a camera along the lane of a chart and gathers what NoteVisibility finds wrong on the way.
 * Faults loads the chart, builds its lane and, at each step, places the flight before it asks,
 * because the check reads the camera as it stands. One test wants no faults from the lane's own
 * view in any chart; the other wants an overlap from a low camera, which shows that the check is
 * able to fail.
 */
using Tempolane.Engine;
using Tempolane.Tests.Engine;
using Vay;
using Vay.Ingame;

using Difficulty = Vay.Ingame.ChartPlayer.Difficulty;
namespace Tempolane.Tests.Live;

/// <summary>The notes of the next second can be counted, in every chart and at every moment.</summary>
public sealed class NoteVisibilityTests : LiveFixture
{
    /// <summary>
    /// The check looks 1 s ahead, so a note is looked at in about 1 / 0.05 = 20 steps as it comes
    /// near.
    /// </summary>
    private const float StepSeconds = 0.05f;

    [Theory]
    [MemberData(nameof(EveryChartTests.Charts), MemberType = typeof(EveryChartTests))]
    public void No_note_hides_the_centre_of_another(int song, Difficulty difficulty) =>
        Assert.Empty(Faults(song, difficulty, Assets.Get<SceneTemplate>("LaneView")!.Instantiate()));

    [Fact]
    public void A_camera_low_behind_the_marker_fails_the_check() => Assert.Contains(
        Faults(100500, Difficulty.Extra, SceneText.Template("""<View><LaneFlight/><Camera fieldOfView="56"/></View>""").Instantiate()),
        fault => fault.Contains("overlaps", StringComparison.Ordinal));

    private static List<string> Faults(int song, Difficulty difficulty, SceneObject view)
    {
        IngameSettingsAsset.UseAsset = Assets.Get<IngameSettingsAsset>("IngameSettings");
        var (chart, lanes) = Load(song, difficulty);
        var lane = new LaneGraph();
        lane.Init(lanes.laneSetting, lanes.lanes, null, 0);
        var check = new NoteVisibility(chart, lane);
        var (flight, camera) = (view.Get<LaneFlight>()!, view.GetInChildren<Camera>()!);
        var faults = new List<string>();
        for (var second = 0f; second < lane.Span.End; second += StepSeconds)
        {
            flight.Place(lane, second);
            if (check.FaultAt(second, camera) is { } fault)
            {
                faults.Add(fault);
            }
        }

        return faults;
    }
}
