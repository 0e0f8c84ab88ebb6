using System.Diagnostics;
using Tempolane.Engine;

namespace MLProfiling;

/// <summary>Times the steps of the frame loop for the profiler's overlay.</summary>
public static class CustomPlayerLoop
{
    private static readonly Dictionary<FrameStep, ProfilingUpdate> profilingSubSystem = Enum.GetValues<FrameStep>().ToDictionary(step => step, _ => new ProfilingUpdate());
    private static readonly Dictionary<FrameStep, float> prevSubSystemExecuteTime = [];
    private static double loopStartTime;
    private static float prevLoopExecuteTime;

    private static double Now => (double)Stopwatch.GetTimestamp() / Stopwatch.Frequency;

    /// <summary>Installs the hooks; disposing the result removes them. A step ends where the next one starts.</summary>
    public static IDisposable Init()
    {
        prevSubSystemExecuteTime.Clear();
        (loopStartTime, prevLoopExecuteTime) = (0, 0);
        List<IDisposable> hooks = [Loop.Current.On(FrameStep.Input, Loop1stPoint, int.MinValue), Loop.Current.On(FrameStep.EndOfFrame, LoopLastPoint, int.MaxValue)];
        for (var step = FrameStep.Input; step < FrameStep.EndOfFrame; step++)
        {
            hooks.Add(Loop.Current.On(step, profilingSubSystem[step].Start, int.MinValue));
            hooks.Add(Loop.Current.On(step + 1, profilingSubSystem[step].End, int.MinValue));
        }

        return R3.Disposable.Combine([.. hooks]);
    }

    /// <summary>Seconds from the start of the previous frame to the end of its drawing.</summary>
    public static float GetLastExecuteTime() => prevLoopExecuteTime;

    public static float GetProfilingTime(FrameStep step) => prevSubSystemExecuteTime.GetValueOrDefault(step);

    private static void Loop1stPoint() => loopStartTime = Now;

    private static void LoopLastPoint()
    {
        // The frame in which the hooks were installed has no start.
        var isWhole = loopStartTime > 0;
        foreach (var (step, timer) in profilingSubSystem)
        {
            prevSubSystemExecuteTime[step] = isWhole ? timer.GetExecuteTime() : 0;
            timer.Reset();
        }

        prevLoopExecuteTime = isWhole ? (float)(profilingSubSystem[FrameStep.Drawing].GetEndTime() - loopStartTime) : 0;
    }

    /// <summary>The timer of one step, in seconds.</summary>
    public sealed class ProfilingUpdate
    {
        private double startTime;
        private double endTime;
        private float executeTime;

        public void Start() => startTime = Now;

        public void End()
        {
            endTime = Now;
            executeTime += (float)(endTime - startTime);
        }

        public void Reset() => executeTime = 0;

        public float GetExecuteTime() => executeTime;

        public double GetStartTime() => startTime;

        public double GetEndTime() => endTime;
    }
}
