namespace Tempolane.Engine;

/// <summary>
/// What a task can wait for on the frame loop. Every wait but <see cref="Unless"/> and <see cref="EndOfFrame"/> lasts at least until the next frame,
/// also when its condition already holds, and ends as cancelled when the token is.
/// </summary>
public static class Wait
{
    public static Task Frame(CancellationToken token = default) => Until(static () => true, token);

    /// <summary>Waits for sixtieths of a second, at least for the next frame: what counts frames counts these.</summary>
    public static Task Frames(int count, CancellationToken token = default)
    {
        var end = GameTime.Sixtieths + count;
        return Until(() => GameTime.Sixtieths >= end, token);
    }

    /// <summary>Looks at the condition once a frame.</summary>
    public static Task Until(Func<bool> condition, CancellationToken token = default) => Begin(Loop.Current.Waits, condition, token);

    public static Task While(Func<bool> condition, CancellationToken token = default) => Until(() => !condition(), token);

    /// <summary>Like <see cref="Until"/>, but goes on within this frame when the condition already holds.</summary>
    public static Task Unless(Func<bool> condition, CancellationToken token = default) => condition() ? Task.CompletedTask : Until(condition, token);

    /// <summary>Waits for game time.</summary>
    public static Task Seconds(double seconds, CancellationToken token = default)
    {
        var end = GameTime.Now + seconds - 1e-9;
        return Until(() => GameTime.Now >= end, token);
    }

    public static Task Milliseconds(double milliseconds, CancellationToken token = default) => Seconds(milliseconds / 1000, token);

    /// <summary>Waits for real time, whatever the game's time does.</summary>
    public static Task RealSeconds(double seconds, CancellationToken token = default)
    {
        var end = GameTime.RealNow + seconds - 1e-9;
        return Until(() => GameTime.RealNow >= end, token);
    }

    /// <summary>Goes on after this frame has been drawn.</summary>
    public static Task EndOfFrame(CancellationToken token = default)
    {
        var frame = GameTime.Frame;
        var drawn = Loop.Current.Step == FrameStep.EndOfFrame;
        return Begin(Loop.Current.EndOfFrameWaits, () => !drawn || GameTime.Frame > frame, token);
    }

    /// <summary>Runs a task that nobody awaits: its failure is logged, its cancellation is silent.</summary>
    public static async void Forget(this Task task, string? what = null)
    {
        try
        {
            await task;
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception failure)
        {
            Log.Error(what ?? "A task that nobody awaited failed", failure);
        }
    }

    private static Task Begin(FrameWaits waits, Func<bool> condition, CancellationToken token)
    {
        if (token.IsCancellationRequested)
        {
            return Task.FromCanceled(token);
        }

        var wait = new TaskWait(condition, token);
        waits.Add(wait);
        return wait.Task;
    }

    private sealed class TaskWait : FrameWait
    {
        private readonly TaskCompletionSource _source = new();
        private readonly Func<bool> _condition;
        private readonly CancellationToken _token;
        private readonly CancellationTokenRegistration _registration;

        public TaskWait(Func<bool> condition, CancellationToken token)
        {
            _condition = condition;
            _token = token;
            if (token.CanBeCanceled)
            {
                _registration = token.UnsafeRegister(static state => ((TaskWait)state!).Cancel(), this);
            }
        }

        public Task Task => _source.Task;

        public override void Look()
        {
            bool holds;
            try
            {
                holds = _condition();
            }
            catch (Exception failure)
            {
                IsDone = true;
                _registration.Unregister();
                _source.TrySetException(failure);
                return;
            }

            if (holds)
            {
                IsDone = true;
                _registration.Unregister();
                _source.TrySetResult();
            }
        }

        private void Cancel()
        {
            IsDone = true;
            _source.TrySetCanceled(_token);
        }
    }
}
