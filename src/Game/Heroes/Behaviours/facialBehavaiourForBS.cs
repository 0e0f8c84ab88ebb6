/*
 * Decides each frame, after the animator, which weights the face's blend shapes get. The control
 * setFacial comes first: it can stop this code altogether or set blink, mouth and serious look
 * itself. Otherwise sayCheese gives the smile and a timer gives the blink. Both paths end in
 * _ChangeFace, which writes to every mesh present.
 */
using Tempolane.Engine;
using static Vay.facialBehavaiourForBS.BlendShapeType;

namespace Vay;

/// <summary>A blend-shape face that clips drive through two control objects. Left alone, it blinks.</summary>
public sealed partial class facialBehavaiourForBS : FaceParts
{
    [FromScene(Optional = true)] public Transform? sayCheese;
    [FromScene(Optional = true)] public Transform? setFacial;
    [FromScene(Optional = true)] public float BlinkIn = 0.06f;
    [FromScene(Optional = true)] public float BlinkLoop = 0.16f;
    [FromScene(Optional = true)] public float BlinkOut = 0.06f;
    [FromScene(Optional = true)] public float BlinkInterval = 1.2f;
    private float timeElapsed;

    public int BlinkCount { get; private set; } = 7;

    /// <summary>
    /// The number is used as shape index on all meshes alike, so the values of BlendShapeType must
    /// match the shape order in the meshes.
    /// </summary>
    public void _ChangeFace(int shape, float weight)
    {
        face?.SetWeight(shape, weight);
        SetOnPartsBesideFace(shape, weight);
    }

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        BlinkCount = Chance.Shared.Next(5, 10);
    }

    /// <summary>Whoever shows the face from now on finds it at rest.</summary>
    protected override void OnDisable()
    {
        Smile(0);
        SetBlink(0);
    }

    // After the animator, which moves the controls and the shapes of its own face states.
    protected override void OnLateUpdate()
    {
        // Weights stay as the animator left them, and the blink timer stands still.
        if (setFacial?.LocalScale.Y > 1)
        {
            return;
        }

        timeElapsed += GameTime.Delta;
        if (setFacial != null && FollowControl(setFacial))
        {
            return;
        }

        var smile = Math.Max(sayCheese?.LocalPosition.Y ?? 0, 0);
        Smile(smile * 100);
        var open = BlinkIn + BlinkLoop + BlinkOut;
        // A smile holds the timer at 0, which keeps the blink weight at 0 too.
        if (smile > 0 || timeElapsed > open + BlinkInterval)
        {
            timeElapsed = 0;
        }

        // With the default times the weight is 50 at 0.03 s, 100 from 0.06 to 0.22 s, 50 again at
        // 0.25 s and 0 from 0.28 s until the timer restarts after 1.48 s.
        SetBlink(100 * (timeElapsed < BlinkIn ? timeElapsed / BlinkIn : timeElapsed <= BlinkIn + BlinkLoop ? 1 : Math.Max(0, (open - timeElapsed) / BlinkOut)));
    }

    /// <summary>True when the control has decided the face for this frame.</summary>
    private bool FollowControl(Transform control)
    {
        var (place, serious) = (control.LocalPosition, control.LocalScale.X);
        if (place.Y > 0 || serious > 1 || place.Z >= 1)
        {
            timeElapsed = 0;
        }

        if (place.Y > 0)
        {
            SetBlink(place.Y);
        }

        Set(serious > 1 ? serious : 0, blend_fc_serious01_Eyebrow, blend_fc_serious01_Mouth);
        if (place.Z >= 1)
        {
            Set(place.X, place.Z < 2 ? blend_fc_voice_A : place.Z < 3 ? blend_fc_voice_U : blend_fc_voice_O);
            Set(0, blend_fc_serious01_Mouth);
        }

        // A serious look alone gives false, so smile and blink are still written, the blink from a
        // timer just reset.
        return place.Y > 0 || place.Z >= 1;
    }

    private void Smile(float weight) => Set(weight, blend_fc_smile01_Eyebrow, blend_fc_smile01_Eye, blend_fc_smile01_Mouth);

    private void SetBlink(float weight) => Set(weight, blend_fc_blink_Eyebrow, blend_fc_blink_Eye);

    private void Set(float weight, params ReadOnlySpan<BlendShapeType> shapes)
    {
        foreach (var shape in shapes)
        {
            _ChangeFace((int)shape, weight);
        }
    }
}
