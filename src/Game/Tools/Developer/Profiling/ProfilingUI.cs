/*
 * Keeps the loop timers installed while enabled and, in each update, feeds the previous frame's
 * time into running sums and its shares into the bar. When the whole second of the real clock
 * changes, it writes the count, mean and peak to the label, adds the count and the sum to the
 * totals of the live, and starts over. The static instance is what the calls for the start and
 * finish of a live reach.
 */
using System.Text;
using Tempolane.Engine;

namespace MLProfiling;

/// <summary>The profiler's overlay: frames and frame times of the last second, and a bar of where the last frame went.</summary>
public sealed partial class ProfilingUI : Component
{
    /// <summary>
    /// Indices of the meter's segments, which lie along the bar in this order.
    /// </summary>
    private const int MeterIdxScript = 0;
    private const int MeterIdxPhysics = 1;
    private const int MeterIdxAnimator = 2;
    private const int MeterIdxRendeing = 3;
    private const int MeterIdxOther = 4;

    private static ProfilingUI? _instance;

    [FromScene] private RichText frameRateText;
    [FromScene] private RichText frameAverageRateText;
    [FromScene] private Toggle logOutputToggle;
    [FromScene] private ProfilingMeter mainThreadMeter;
    private readonly StringBuilder stringBuilderBuffer = new();
    private IDisposable? _loopHooks;
    /// <summary>
    /// Seconds that one frame may take at the target rate; a share of 1 is this long.
    /// </summary>
    private float expectedExecuteTime;
    private float sumExecuteTime;
    private float maxExecuteTime;
    private int sumCount;
    private int currentStartSec;

    static ProfilingUI() => Statics.OnReset(() => _instance = null);

    /// <summary>
    /// The first living overlay keeps the role, so a later one measures too but is not told about
    /// lives.
    /// </summary>
    protected override void OnWake() => _instance = _instance.Alive() ?? this;

    protected override void OnEnable()
    {
        // Init also clears the recorded times, so a second enabling does not show a frame from
        // before the pause.
        _loopHooks = CustomPlayerLoop.Init();
        GotoNextSec((int)GameTime.RealNow);
    }

    protected override void OnDisable() => _loopHooks?.Dispose();

    protected override void OnFirstFrame() => logOutputToggle.Changed.Add(isOn => saveLogFile = isOn);

    protected override void OnUpdate()
    {
        // Has to come before the meter, which divides by this value.
        UpdateExpectedExecuteTime();
        UpdateMainThreadMeter();
        // Added before the seconds are compared, so sumCount is at least 1 when the mean is taken,
        // and the frame that notices the change counts toward the second just ended.
        AppendExecuteTime(CustomPlayerLoop.GetLastExecuteTime());
        var second = (int)GameTime.RealNow;
        if (second == currentStartSec)
        {
            return;
        }

        sumCount_IngameFull += sumCount;
        sumExecuteTime_IngameFull += sumExecuteTime;
        fpsLog?.Add(sumCount);
        stringBuilderBuffer.Clear().Append("FPS:").Append(sumCount).Append(" (Avg:").AddMsecFromSec(sumExecuteTime / sumCount).Append(")(Max:").AddMsecFromSec(maxExecuteTime).Append(')');
        frameRateText.Text = stringBuilderBuffer.ToString();
        GotoNextSec(second);
    }

    private void GotoNextSec(int second) => (maxExecuteTime, sumCount, currentStartSec, sumExecuteTime) = (0, 0, second, 0);

    private void AppendExecuteTime(float seconds) => (sumExecuteTime, maxExecuteTime, sumCount) = (sumExecuteTime + seconds, Math.Max(maxExecuteTime, seconds), sumCount + 1);

    /// <summary>
    /// A target of 60 gives about 0.0167 s. A target below 1 would divide by zero or turn negative,
    /// so it counts as 60.
    /// </summary>
    private void UpdateExpectedExecuteTime() => expectedExecuteTime = 1f / (GameTime.TargetFrameRate < 1 ? 60 : GameTime.TargetFrameRate);

    private void UpdateMainThreadMeter()
    {
        var script = Share(FrameStep.Update) + Share(FrameStep.Waits) + Share(FrameStep.LateUpdate);
        var (animation, rendering) = (Share(FrameStep.Animation), Share(FrameStep.Drawing));
        mainThreadMeter.SetParameter(MeterIdxScript, script);

        // The loop has no physics step: springs run as late updates.
        mainThreadMeter.SetParameter(MeterIdxPhysics, 0);
        mainThreadMeter.SetParameter(MeterIdxAnimator, animation);
        mainThreadMeter.SetParameter(MeterIdxRendeing, rendering);
        // What the three shares leave of the last frame, such as the input step. At a target of
        // 60, a 12 ms frame has 0.72 in total; with 0.3, 0.1 and 0.2 taken, 0.12 is left. The
        // lower bound keeps a rounding error from giving a negative width.
        mainThreadMeter.SetParameter(MeterIdxOther, Math.Max(0, CustomPlayerLoop.GetLastExecuteTime() / expectedExecuteTime - script - animation - rendering));
    }

    private float Share(FrameStep step) => CustomPlayerLoop.GetProfilingTime(step) / expectedExecuteTime;
}
