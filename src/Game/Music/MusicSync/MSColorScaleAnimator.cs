/*
 * Pulses tagged objects on the beats and measures that the base class finds due. Each one adds a
 * reaction, which is nothing but its running time in _running. OnLateUpdate turns that time into a
 * round and a way through it, eases the way and writes size and colour to the targets. Those are
 * collected in OnFirstFrame, so objects added below later do not take part.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay.MusicSync;

/// <summary>Lets the marked objects below it pulse in size and colour.</summary>
public sealed class MSColorScaleAnimator : MusicSyncModifierBase
{
    private const string ReactiveTag = "OnsetReactive";
    private static readonly int ColorProperty = ShaderProperty.Id("_Color");

    [FromScene(Optional = true)] private float duration = 0.2f;
    [FromScene(Optional = true)] private Ease ease;
    [FromScene(Optional = true)] private int numLoops = 1;
    [FromScene(Optional = true)] private LoopType loopType;
    [FromScene(Optional = true)] private Color fromColor = Color.White;
    [FromScene(Optional = true)] private Color toColor = Color.White;
    [FromScene(Optional = true)] private float colorIntensity = 1;
    [FromScene(Optional = true)] private float fromScale = 1;
    [FromScene(Optional = true)] private float toScale = 1;
    private readonly List<MeshRenderer> colorTargets = [];
    private readonly List<Scaletarget> scaleTargets = [];

    /// <summary>How long each reaction has run. A tween a beat would be garbage in a song.</summary>
    private readonly List<float> _running = new(8);

    public enum LoopType
    {
        Restart,
        Yoyo,
    }

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        colorTargets.AddRange(Object.GetAllInChildren<MeshRenderer>().Where(renderer => renderer.Object.Tag == ReactiveTag));
        // The size found here is kept as the base: each pulse multiplies it, not the current size,
        // so repeated reactions cannot let an object grow or shrink for good.
        scaleTargets.AddRange(Object.GetAllInChildren<Transform>().Where(transform => transform.Object.Tag == ReactiveTag)
            .Select(transform => new Scaletarget(transform, transform.LocalScale)));
    }

    protected override void OnBeatImpl(int num) => React();

    protected override void OnMeasureImpl(int num) => React();

    /// <summary>The newest reaction is applied last and wins.</summary>
    protected override void OnLateUpdate()
    {
        for (var i = 0; i < _running.Count; i++)
        {
            var rounds = duration > 0 ? _running[i] / duration : float.MaxValue;
            // A negative numLoops never ends, and 0 counts as one round.
            var isOver = numLoops >= 0 && rounds >= Math.Max(numLoops, 1);
            // With a duration of 0.2 and two loops, 0.3 seconds give 1.5 rounds: round 1, half
            // way. The last frame is pinned to the full way of the last round, however late it
            // comes; two Yoyo loops thus end on the from values.
            var round = isOver ? Math.Max(numLoops, 1) - 1 : (int)rounds;
            var way = isOver ? 1 : rounds - round;
            Apply(ease.Apply(loopType == LoopType.Yoyo && round % 2 == 1 ? 1 - way : way));
            // Counted after applying, so a new reaction shows its start first.
            _running[i] += GameTime.Delta;
            if (isOver)
            {
                // Stepping back keeps the reaction that moves into this place from being skipped.
                _running.RemoveAt(i--);
            }
        }
    }

    /// <summary>Beats are heard while the object is switched off too; nothing would end a reaction then.</summary>
    private void React()
    {
        if (IsActiveAndEnabled)
        {
            _running.Add(0);
        }
    }

    /// <summary>An ease may pass 1: the colour follows it, the size does not.</summary>
    private void Apply(float value)
    {
        var scale = fromScale + (Math.Clamp(value, 0, 1) * (toScale - fromScale));
        foreach (var (target, initialScale) in scaleTargets)
        {
            if (target.IsAlive())
            {
                target.LocalScale = initialScale * scale;
            }
        }

        var color = new Color(Mix(fromColor.R, toColor.R), Mix(fromColor.G, toColor.G), Mix(fromColor.B, toColor.B), Mix(fromColor.A, toColor.A));
        foreach (var target in colorTargets)
        {
            if (target.IsAlive())
            {
                target.Material!.SetColor(ColorProperty, color);
            }
        }

        // The intensity scales alpha as well, as all four channels pass through here.
        float Mix(float from, float to) => ((from * (1 - value)) + (to * value)) * colorIntensity;
    }

    private readonly record struct Scaletarget(Transform target, Vector3 initialScale);
}
