using System.Collections;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Finds the transitions and runs their steps; remembers the one that covers the screen.</summary>
public class TransitionManagerCore : Component
{
    private SceneObject? _transitionsRoot;
    private Waiter? _observer;

    public bool IsInitialized { get; private set; }

    /// <summary>The transition that covers the screen, until its "in" step has ended.</summary>
    public Transition? LastTransition { get; private set; }

    public async Task Setup(SceneObject root)
    {
        _transitionsRoot = root;
        await Wait.Frame(DestroyToken);
        IsInitialized = true;
    }

    public T? FindTransition<T>() where T : Transition => _transitionsRoot.Alive()?.GetInChildren<T>();

    /// <summary>Covers the screen when it is subscribed to; gives one unit at the end.</summary>
    public Observable<Unit> OutAsync(Transition transition) => Observable.Create<Unit>(observer =>
    {
        AbortIfSubscribing();
        LastTransition = transition;
        return Run(transition, transition.Out(), observer, isOut: true);
    });

    public Observable<Unit> InAsync(Transition transition) => Observable.Create<Unit>(observer =>
    {
        if (LastTransition.IsAlive() && LastTransition != transition)
        {
            LastTransition.Abort();
        }

        AbortIfSubscribing();
        return Run(transition, transition.In(), observer, isOut: false);
    });

    /// <summary>Uncovers the screen with whatever covered it.</summary>
    public Observable<Unit> InAsync() => Observable.Defer(() => LastTransition.IsAlive() ? InAsync(LastTransition) : Observable.Return(Unit.Default));

    /// <summary>Takes the cover away at once, after a change of screens has failed.</summary>
    public void Abort()
    {
        LastTransition.Alive()?.Abort();
        LastTransition = null;
    }

    protected override void OnDestroy() => AbortIfSubscribing();

    private IDisposable Run(Transition transition, IEnumerator steps, Observer<Unit> observer, bool isOut)
    {
        // The step runs to its end, also when nobody waits for it any more.
        var waiter = new Waiter(observer);
        _observer = waiter;
        StartRoutine(Steps());
        return Disposable.Create(() =>
        {
            if (!waiter.IsDone)
            {
                waiter.IsDone = true;
                if (isOut && LastTransition == transition)
                {
                    LastTransition = null;
                }
            }
        });

        IEnumerator Steps()
        {
            Exception? failure = null;
            while (transition.IsAlive() && Advance(steps, ref failure))
            {
                yield return steps.Current;
            }

            // An older step that ends late must not make a newer one's cover forgotten: nobody would take it away.
            if (_observer == waiter)
            {
                _observer = null;
                if (!isOut)
                {
                    LastTransition = null;
                }
            }

            waiter.Finish(failure);
        }
    }

    private static bool Advance(IEnumerator steps, ref Exception? failure)
    {
        try
        {
            return steps.MoveNext();
        }
        catch (Exception mistake)
        {
            // Whoever waits for the cover must hear of it, or would wait for good.
            failure = mistake;
            return false;
        }
    }

    /// <summary>At most one step is waited for: whoever waited for the one before goes on at once.</summary>
    private void AbortIfSubscribing()
    {
        var waiter = _observer;
        _observer = null;
        waiter?.Finish();
    }

    private sealed class Waiter(Observer<Unit> observer)
    {
        public bool IsDone { get; set; }

        public void Finish(Exception? failure = null)
        {
            if (IsDone)
            {
                return;
            }

            IsDone = true;
            if (failure != null)
            {
                observer.OnCompleted(Result.Failure(failure));
                return;
            }

            observer.OnNext(Unit.Default);
            observer.OnCompleted();
        }
    }
}

/// <summary>The one manager of the game. Without it every operation gives none.</summary>
public sealed class TransitionManager : TransitionManagerCore
{
    private static TransitionManager? _instance;

    public static new bool IsInitialized => _instance.IsAlive() && ((TransitionManagerCore)_instance).IsInitialized;

    public static new Transition? LastTransition => ((TransitionManagerCore?)_instance.Alive())?.LastTransition;

    public static new Task Setup(SceneObject root) => ((TransitionManagerCore?)_instance.Alive())?.Setup(root) ?? Task.CompletedTask;

    public static new T? FindTransition<T>() where T : Transition => ((TransitionManagerCore?)_instance.Alive())?.FindTransition<T>();

    public static new Observable<Unit>? OutAsync(Transition transition) => ((TransitionManagerCore?)_instance.Alive())?.OutAsync(transition);

    public static new Observable<Unit>? InAsync(Transition transition) => ((TransitionManagerCore?)_instance.Alive())?.InAsync(transition);

    public static new Observable<Unit>? InAsync() => ((TransitionManagerCore?)_instance.Alive())?.InAsync();

    public static new void Abort() => ((TransitionManagerCore?)_instance.Alive())?.Abort();

    /// <summary>Covers the screen with a colour once subscribed to. Ends at once where there is no fade.</summary>
    /// <param name="seconds">Null for the fade's default duration.</param>
    public static Observable<Unit> FadeOut(float? seconds, Color color) => SetFade(seconds, color) is { } fade ? OutAsync(fade)! : Observable.Return(Unit.Default);

    /// <summary>Fades in from a colour once subscribed to, whatever covered the screen before.</summary>
    public static Observable<Unit> FadeIn(float? seconds, Color color) => SetFade(seconds, color) is { } fade ? InAsync(fade)! : Observable.Return(Unit.Default);

    /// <summary>Sets how the next fade looks, and returns the fade.</summary>
    public static FadeTransition? SetFade(float? seconds, Color color)
    {
        var fade = FindTransition<FadeTransition>();
        if (fade != null)
        {
            fade.Duration = seconds ?? fade.DefaultDuration;
            fade.Color = color;
        }

        return fade;
    }

    protected override void OnWake()
    {
        if (_instance.IsAlive())
        {
            Object.Destroy();
            return;
        }

        Object.Keep();
        _instance = this;
    }

    protected override void OnDestroy()
    {
        if (_instance == this)
        {
            _instance = null;
        }

        base.OnDestroy();
    }
}
