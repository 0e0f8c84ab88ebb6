/*
 * Scales its object equally on all axes from Interpolator.Value at each update: with a ScaleRange
 * of 1 to 3, a value of 0.5 gives 2. Without an interpolator the scale is 0.
 */
using System.Numerics;
using Midi.Interpolators;
using Tempolane.Engine;

namespace Midi.Visualisers;

/// <summary>Scales its object by the value of a MIDI track.</summary>
public sealed class ScaleVisualiser : Component
{
    [FromScene(Optional = true)] public MidiTrackValueInterpolator? Interpolator;
    [FromScene(Optional = true)] public Vector2 ScaleRange = new(0, 1);

    protected override void OnFirstFrame() => Interpolator ??= Get<MidiTrackValueInterpolator>();

    protected override void OnUpdate() =>
        Transform.LocalScale = new Vector3(Interpolator == null ? 0 : float.Lerp(ScaleRange.X, ScaleRange.Y, Interpolator.Value));
}
