using System.Collections;
using Tempolane.Engine;

namespace Vay;

/// <summary>Fades through a full-screen plate of one colour; nearly every scene change uses it.</summary>
public sealed partial class FadeTransition : Transition
{
    [FromScene] private Graphic _image;
    [FromScene(Optional = true)] private Curve _curve = Curve.Linear;
    [FromScene(Optional = true)] private float _defaultDuration = 2;
    private Color _color = Color.White;
    private int _fade;

    public float DefaultDuration => _defaultDuration;

    /// <summary>Seconds that the next steps take.</summary>
    public float Duration { get; set; }

    /// <summary>The cover's colour. Setting it clears a cover that was showing.</summary>
    public Color Color
    {
        get => _color;
        set
        {
            _color = value;
            SetAlpha(float.Epsilon);
        }
    }

    /// <summary>Something of the cover is to be seen.</summary>
    public bool IsActive => IsDoing || _image.Alpha > float.Epsilon;

    public override IEnumerator Out()
    {
        _image.TakesTouches = true;
        return Fade(0, 1);
    }

    public override IEnumerator In()
    {
        _image.TakesTouches = false;
        return Fade(1, 0);
    }

    public override void Abort()
    {
        _fade++;
        IsDoing = false;
        _image.TakesTouches = false;
        _image.Alpha = float.Epsilon;
    }

    protected override void OnFirstFrame()
    {
        _image.TakesTouches = false;
        _image.Color = Color.Clear;
    }

    private IEnumerator Fade(float from, float to)
    {
        // The newest step has the cover: an older one that still runs would bring it back over an error.
        var fade = ++_fade;
        if (Duration == 0)
        {
            IsDoing = false;
            SetAlpha(to);
            yield break;
        }

        IsDoing = true;
        var elapsed = 0f;
        while (true)
        {
            var progress = Math.Clamp(_curve.Evaluate(elapsed / Duration), 0, 1);
            SetAlpha(from + (to - from) * progress);
            if (elapsed >= Duration)
            {
                break;
            }

            yield return null;
            if (fade != _fade)
            {
                yield break;
            }

            elapsed += GameTime.Delta;
        }

        IsDoing = false;
    }

    private void SetAlpha(float alpha) => _image.Color = _color with { A = Math.Max(alpha, float.Epsilon) };
}
