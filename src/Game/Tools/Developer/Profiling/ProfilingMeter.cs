/*
 * Lays its segments end to end along X in every update, each as wide as its share of the bar.
 * Callers set the shares by index, and a share stays until it is set again.
 */
using Tempolane.Engine;

namespace MLProfiling;

/// <summary>A stacked bar. Values that add up to 1 fill the length of one frame.</summary>
public sealed class ProfilingMeter : Component
{
    [FromScene(Optional = true)] private float boarderPos = 100;
    [FromScene] private RectTransform[] meters = [];
    private int meterLength;
    private float[] parameters = [];

    /// <summary>
    /// The array is empty until OnWake sizes it, so an earlier call throws, as does an index past
    /// the last segment.
    /// </summary>
    public void SetParameter(int index, float value) => parameters[index] = value;

    protected override void OnWake()
    {
        meterLength = meters.Length;
        parameters = new float[meterLength];
    }

    protected override void OnUpdate()
    {
        var start = 0f;
        for (var i = 0; i < meterLength; i++)
        {
            meters[i].Width = boarderPos * parameters[i];
            // With shares of 0.25 and 0.5 and a length of 100, the second segment starts at 25 and
            // is 50 wide.
            meters[i].AnchoredPosition = meters[i].AnchoredPosition with { X = boarderPos * start };
            start += parameters[i];
        }
    }
}
