/*
 * Scans a mixer's inputs by weight on each processed frame and calls the derived class for each
 * input in the range found, or NonWeight when the range is empty.
 */
using Tempolane.Engine;
using Vay.Timeline;

namespace Vay.SLAEditor;

/// <summary>Hands each weighted input to the derived mixer.</summary>
public abstract class SLAMixerBehaviour<TBind> : TimelineBehaviour where TBind : class
{
    private int lastPlayingIndex;

    protected TBind? Bind { get; private set; }

    protected abstract void OnProcessFrame(TimelineNode mixer, int inputIndex);

    protected abstract void NonWeight(TimelineNode mixer);

    protected override void OnProcess(TimelineNode node, object? bound)
    {
        // Kept once found; an object of another type leaves it null, so derived mixers must expect
        // that.
        Bind ??= bound as TBind;
        var (first, end) = Mixing.Scan(node, ref lastPlayingIndex, WeightTest.AboveEpsilon);
        for (var i = first; i < end; i++)
        {
            OnProcessFrame(node, i);
        }

        if (end == first)
        {
            NonWeight(node);
        }
    }
}
