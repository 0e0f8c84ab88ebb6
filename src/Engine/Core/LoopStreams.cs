/*
 * Makes streams and their timers run on game time, inside the loop's Waits step. Frame callbacks
 * and timers both become FrameWait entries there, so they first run in the frame after they were
 * added. The loop is looked up at each registration, because Install runs while the Loop is still
 * being constructed.
 */
using R3;

namespace Tempolane.Engine;

/// <summary>Drives R3's frame and time providers from the frame loop.</summary>
internal static class LoopStreams
{
    public static void Install()
    {
        ObservableSystem.DefaultFrameProvider = new LoopFrames();
        ObservableSystem.DefaultTimeProvider = new LoopClock();
        ObservableSystem.RegisterUnhandledExceptionHandler(static failure => Log.Error("A stream's handler failed", failure));
    }

    private sealed class LoopFrames : FrameProvider
    {
        public override long GetFrameCount() => GameTime.Frame;

        public override void Register(IFrameRunnerWorkItem callback) => Loop.Current.Waits.Add(new Item(callback));

        private sealed class Item(IFrameRunnerWorkItem callback) : FrameWait
        {
            /// <summary>
            /// MoveNext returns false once the work item has finished, and the list then drops it.
            /// </summary>
            public override void Look() => IsDone = !callback.MoveNext(GameTime.Frame);
        }
    }

    /// <summary>Game time as the time of timers and intervals.</summary>
    private sealed class LoopClock : TimeProvider
    {
        public override long TimestampFrequency => TimeSpan.TicksPerSecond;

        public override long GetTimestamp() => (long)(GameTime.Now * TimeSpan.TicksPerSecond);

        public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
        {
            var timer = new LoopTimer(callback, state);
            timer.Change(dueTime, period);
            return timer;
        }
    }

    private sealed class LoopTimer(TimerCallback callback, object? state) : ITimer
    {
        private Item? _item;

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            // The old item stays in the list until the next pass removes it; its IsDone keeps it
            // from ticking.
            _item?.Stop();
            _item = null;
            if (dueTime != Timeout.InfiniteTimeSpan)
            {
                _item = new Item(() => callback(state), dueTime.TotalSeconds, period.TotalSeconds);
                Loop.Current.Waits.Add(_item);
            }

            return true;
        }

        public void Dispose() => Change(Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);

        public ValueTask DisposeAsync()
        {
            Dispose();
            return default;
        }

        private sealed class Item(Action tick, double due, double period) : FrameWait
        {
            /// <summary>
            /// The small allowance keeps rounding in the summed frame times from delaying a tick by
            /// a whole frame.
            /// </summary>
            private double _next = GameTime.Now + due - 1e-9;

            public void Stop() => IsDone = true;

            public override void Look()
            {
                // One long frame makes up for missed ticks: with due and period 0.1, a step of
                // 0.25 ticks twice and leaves 0.3 as next. IsDone is asked again each round
                // because a tick may dispose or change its own timer.
                while (!IsDone && GameTime.Now >= _next)
                {
                    // Zero and the infinite period, which is -1 ms, both mean a single tick.
                    if (period > 0)
                    {
                        _next += period;
                    }
                    else
                    {
                        IsDone = true;
                    }

                    tick();
                }
            }
        }
    }
}
