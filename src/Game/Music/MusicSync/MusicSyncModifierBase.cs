/*
 * Connects stage objects to the song's clock. OnFirstFrame subscribes to the chosen events, OnBeat
 * and OnMeasure count what arrives, and each N-th one reaches the hooks that subclasses override.
 * A subclass with its own OnFirstFrame or OnDestroy must call the base, or it hears nothing or
 * stays subscribed.
 */
using Tempolane.Engine;

namespace Vay.MusicSync;

/// <summary>Something of the stage that reacts on every so many beats or measures of the song.</summary>
public class MusicSyncModifierBase : Component
{
    [FromScene(Optional = true)] private bool reactOnBeat;
    [FromScene(Optional = true)] private bool reactOnMeasure;
    [FromScene(Optional = true)] private int reactBeatNum = 1;
    [FromScene(Optional = true)] private int reactMeasureNum = 1;
    private int beatNum;
    private int measureNum;

    /// <summary>Reacts on every N-th beat; never when 0.</summary>
    public int ReactBeatNum
    {
        get => reactBeatNum;
        set => reactBeatNum = value;
    }

    protected static BeatSyncManager? Clock => BeatSyncManager.Instance.Alive();

    public void ResetBeatCounter() => beatNum = 0;

    public void ResetMeaureCounter() => measureNum = 0;

    /// <summary>
    /// Goes past the counter and its interval, and plays as number 0.
    /// </summary>
    public void PlayOnBeatImpl() => OnBeatImpl(0);

    /// <summary>Shows the beat's reaction too.</summary>
    public void PlayOnMeasureImpl() => OnBeatImpl(0);

    protected virtual void OnBeatImpl(int num)
    {
    }

    protected virtual void OnMeasureImpl(int num)
    {
    }

    protected override void OnFirstFrame()
    {
        if (Clock is { } clock)
        {
            // Adding null leaves a delegate as it was, and removing a handler that was never added
            // does nothing, so OnDestroy needs no such choice.
            clock.Event_OnBeat += reactOnBeat ? OnBeat : null;
            clock.Event_OnMeasure += reactOnMeasure ? OnMeasure : null;
        }
    }

    protected override void OnDestroy()
    {
        if (Clock is { } clock)
        {
            clock.Event_OnBeat -= OnBeat;
            clock.Event_OnMeasure -= OnMeasure;
        }
    }

    private void OnBeat(int num)
    {
        if (IsDue(++beatNum, reactBeatNum))
        {
            OnBeatImpl(num);
        }
    }

    private void OnMeasure(int num)
    {
        if (IsDue(++measureNum, reactMeasureNum))
        {
            OnMeasureImpl(num);
        }
    }

    /// <summary>
    /// Zero is tested first, as the remainder by 0 would throw. With 4, counts 4, 8 and 12 are due.
    /// </summary>
    private static bool IsDue(int count, int every) => every != 0 && count % every == 0;
}
