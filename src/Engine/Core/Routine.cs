/*
 * Runs an iterator as a coroutine, holding nested iterators on a stack whose top is the one being
 * stepped. Begin takes the first step inside the call and, if work remains, queues a RoutineWait
 * whose Look calls Advance again. Advance steps until a yielded value sets a condition to wait
 * for; running out of steps or an exception leads to Stop.
 */
using System.Collections;

namespace Tempolane.Engine;

/// <summary>A coroutine stepped by the frames. It ends with its component, or as soon as the object is switched off.</summary>
public sealed class Routine
{
    private readonly Component _owner;
    private readonly Stack<IEnumerator> _steps = new();
    private Func<bool>? _until;

    internal Routine(Component owner, IEnumerator steps)
    {
        _owner = owner;
        _steps.Push(steps);
    }

    public bool IsRunning => !IsDone;

    public bool IsDone { get; private set; }

    public void Stop()
    {
        if (IsDone)
        {
            return;
        }

        // Set before the disposal below, whose finally blocks may call Stop again and must then
        // return early.
        IsDone = true;
        _owner.Forget(this);
        while (_steps.TryPop(out var steps))
        {
            (steps as IDisposable)?.Dispose();
        }
    }

    internal void Begin()
    {
        Advance();
        if (!IsDone)
        {
            Loop.Current.Waits.Add(new RoutineWait(this));
        }
    }

    private void Advance()
    {
        try
        {
            // Null means no condition, so the comparison is false and stepping goes on.
            if (_until?.Invoke() == false)
            {
                return;
            }

            while (!IsDone && _steps.TryPeek(out var steps))
            {
                if (!steps.MoveNext())
                {
                    // The step may have called Stop, which empties the stack, so Pop would throw.
                    if (!IsDone)
                    {
                        _steps.Pop();
                        (steps as IDisposable)?.Dispose();
                    }

                    continue;
                }

                if (steps.Current is IEnumerator inner)
                {
                    // The inner iterator starts in this same pass; the outer one resumes once it
                    // is popped.
                    _steps.Push(inner);
                    continue;
                }

                _until = Condition(steps.Current);
                return;
            }
        }
        catch (Exception failure)
        {
            Log.Error($"A routine of {_owner} failed", failure);
        }

        Stop();
    }

    private static Func<bool>? Condition(object? wait)
    {
        switch (wait)
        {
            case null:
                return null;
            case Func<bool> condition:
                return condition;
            case Task task:
                return () => task.IsCompleted;
            case Routine routine:
                return () => routine.IsDone;
            case IConvertible seconds:
                // The small allowance absorbs rounding: 0.5 yielded at 2.0 is due from
                // 2.499999999.
                var end = GameTime.Now + seconds.ToDouble(null) - 1e-9;
                return () => GameTime.Now >= end;
            default:
                throw new InvalidOperationException($"A routine cannot wait for a {wait.GetType().Name}");
        }
    }

    private sealed class RoutineWait(Routine routine) : FrameWait
    {
        public override void Look()
        {
            if (!routine.IsDone)
            {
                routine.Advance();
            }

            IsDone = routine.IsDone;
        }
    }
}
