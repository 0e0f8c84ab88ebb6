/*
 * Turns the blended settings into inputs of one material and draws it once from source to
 * destination. Each effect is looked up through Used or Switch, which give null when it is missing
 * or off, and null becomes a neutral value or a switch of 0. Focus, bloom and exposure first draw
 * small pictures that the last draw samples, so they must be prepared before it. The average light
 * and the last frame outlive a frame, and each is only relied on when it was written in the frame
 * just before.
 */
using System.Numerics;

namespace Tempolane.Engine;

/// <summary>Draws all of the engine's effects in one full-size pass. Blurs and the light meter are prepared in small targets before it.</summary>
internal sealed class SharedPostPass(PostProfile blended) : PostEffectRenderer
{
    /// <summary>
    /// In metres, like the focal length once it is divided by 1000.
    /// </summary>
    private const float FilmHeight = 0.024f;

    /// <summary>Blurs are made at about this height, so that their width and cost do not depend on the window.</summary>
    private const int BlurHeight = 180;

    /// <summary>Light that spreads has no edges to keep, and its blurs cost most.</summary>
    private const int BloomHeight = 120;
    /// <summary>
    /// The resolution scale at which a blur gets exactly its usual height; 0.5 doubles that height.
    /// </summary>
    private const float UsualScale = 0.25f;

    private readonly Material _combine = new("PostCombine");
    private readonly Material _pickLight = new("PostPickLight");
    private readonly Material _addDirt = new("PostDirt");
    private readonly Material _pickBlurred = new("PostPickBlurred");
    private readonly Material _meter = new("PostMeter");
    private readonly Material _blur = new("Blur");
    private readonly List<RenderTarget> _rented = [];
    private RenderTarget? _average, _history;
    /// <summary>
    /// Frame 0 looks for -1 as the frame before it, so -2 cannot pass for a valid picture.
    /// </summary>
    private int _averageFrame = -2, _historyFrame = -2;

    public override CameraNeeds GetCameraFlags() => Used<DepthOfField>() != null ? CameraNeeds.Depth : CameraNeeds.None;

    public override void Render(in PostContext context)
    {
        var fringe = Used<ChromaticAberration>();
        // 0 is no fringe, 1 a fringe without a spectral texture, 2 one with it.
        _combine.SetInt("_UsesFringe", fringe == null ? 0 : fringe.spectralLut.Value == null ? 1 : 2);
        _combine.SetFloat("_Fringe", (fringe?.intensity.Value ?? 0) * 0.03f);
        _combine.SetTexture("_Spectrum", fringe?.spectralLut.Value);
        var vignette = Switch<Vignette>("_UsesVignette");
        _combine.SetColor("_Vignette", vignette?.color.Value.WithAlpha(vignette.intensity.Value) ?? Color.Clear);
        _combine.SetVector("_Grain", new Vector4(Switch<Grain>("_UsesGrain")?.intensity.Value ?? 0, GameTime.Sixtieths / 2 % 61, 0, 0));
        SetGrading(Switch<ColorGrading>("_UsesGrade"));
        PrepareFocus(context, Used<DepthOfField>());
        PrepareBloom(context, Switch<Bloom>("_UsesShine"));
        PrepareExposure(context, Used<AutoExposure>());

        var trail = Switch<MotionBlur>("_UsesTrail");
        // After a frame without the effect the kept picture is too old and would flash up as a
        // ghost.
        var hasHistory = trail != null && _historyFrame == GameTime.Frame - 1;
        // The exponent makes the trail fade at the same speed at any frame rate: 270 degrees give
        // 0.75 * 0.8 = 0.6 at 60 frames a second, and 0.6 squared = 0.36 at 30. Its lower limit of
        // 0.25, reached at 240 frames, keeps the share from creeping towards 1.
        _combine.SetFloat("_Trail", hasHistory ? MathF.Pow(Math.Min(trail!.shutterAngle.Value / 360, 1) * 0.8f, Math.Max(GameTime.RealDelta * 60, 0.25f)) : 0);
        _combine.SetTexture("_History", hasHistory ? _history : null);
        context.Draw(_combine);
        if (trail != null)
        {
            // Kept after the draw, so it already contains the trail and older frames fade step by
            // step.
            context.Device.Keep(_history ??= new RenderTarget("Last frame", 1, 1, depth: false), context.Destination);
            _historyFrame = GameTime.Frame;
        }

        // Not earlier, because the combining draw samples these targets.
        foreach (var target in _rented)
        {
            context.Device.Return(target);
        }

        _rented.Clear();
    }

    public override void Release()
    {
        _average?.Dispose();
        _history?.Dispose();
    }

    private T? Used<T>() where T : PostEffectSettings => blended.Find<T>() is { } effect && effect.IsEnabledAndSupported() ? effect : null;

    /// <summary>Tells the shader whether an effect is used, and gives it if so.</summary>
    private T? Switch<T>(string property) where T : PostEffectSettings
    {
        var effect = Used<T>();
        _combine.SetInt(property, effect != null ? 1 : 0);
        return effect;
    }

    private void SetGrading(ColorGrading? grading)
    {
        // No grading counts as the low range, so the modes tested below imply that grading is not
        // null.
        var mode = grading?.gradingMode.Value ?? GradingMode.LowDefinitionRange;
        // Exposure is in stops: 1 doubles the light, -1 halves it.
        _combine.SetFloat("_Exposure", mode != GradingMode.LowDefinitionRange ? MathF.Pow(2, grading!.postExposure.Value) : 1);
        _combine.SetInt("_Tonemapper", mode == GradingMode.HighDefinitionRange ? (int)grading!.tonemapper.Value : 0);
        var isTuned = grading != null && mode != GradingMode.External;
        _combine.SetVector("_Grade", isTuned ? new Vector4(grading!.saturation.Value, grading.contrast.Value, 0, 0) : Vector4.One);
        _combine.Color = isTuned ? grading!.colorFilter.Value : Color.White;
    }

    private void PrepareFocus(in PostContext context, DepthOfField? lens)
    {
        var (focus, blurred) = (Vector4.Zero, (RenderTarget?)null);
        if (lens != null && context.Depth != null && context.Camera is { IsOrthographic: false } camera)
        {
            var length = lens.focalLength.Value / 1000;
            // At least 1 cm beyond the focal length, which keeps the divisor of the circle above
            // zero.
            var distance = Math.Max(lens.focusDistance.Value, length + 0.01f);
            var spread = 0.5f + 0.25f * (int)lens.kernelSize.Value;
            // The blur circle of a thin lens for very distant things, as a share of the picture's
            // height. 50 mm at aperture 2, focused at 5 m, gives 0.0025 / (2 * 4.95) / 0.024,
            // about 0.0105.
            var circle = length * length / (Math.Max(lens.aperture.Value, 0.05f) * (distance - length)) / FilmHeight;

            // The blur is |1 - focus / depth|, and 1 / depth is a linear function of the stored value.
            var strength = circle / (2 * spread / BlurHeight);
            // X + Y * stored is 1 - focus / depth: a stored 0 gives 1 - distance / near, a stored
            // 1 gives 1 - distance / far.
            focus = new Vector4(1 - distance / camera.Near, distance * (1 / camera.Near - 1 / camera.Far), strength, 0);
            _pickBlurred.SetVector("_Focus", focus);
            _pickBlurred.SetTexture("_Depth", context.Depth);
            blurred = Shrink(context, _pickBlurred, BlurHeight, lens.resolutionScale.Value);
            Blur(context, blurred, spread);
        }

        // Set without a lens too, so that no texture of an earlier frame stays in the material.
        _combine.SetInt("_UsesFocus", blurred != null ? 1 : 0);
        _combine.SetVector("_Focus", focus);
        _combine.SetTexture("_Depth", blurred != null ? context.Depth : null);
        _combine.SetTexture("_Blurred", blurred);
    }

    private void PrepareBloom(in PostContext context, Bloom? bloom)
    {
        if (bloom == null)
        {
            return;
        }

        // Thresholds above 1 are meant for light brighter than white, which 8 bits cannot hold: they are pressed into the range.
        var threshold = bloom.threshold.Value / (1 + 0.2f * Math.Max(0, bloom.threshold.Value));
        // The soft knee lowers only the start of the range: a threshold of 1 becomes 0.83, and a
        // knee of 0.5 makes the range run from 0.69 to 1.03.
        _pickLight.SetVector("_Range", new Vector4(threshold * (1 - 0.35f * bloom.softKnee.Value), threshold + 0.2f, 0, 0));
        var light = Shrink(context, _pickLight, BloomHeight, bloom.resolutionScale.Value);
        Blur(context, light, 0.7f);
        Blur(context, light, 1.5f);
        if (bloom.dirtTexture.Value is { } dirt && bloom.dirtIntensity.Value > 0)
        {
            // A second target, since a draw cannot read the one it writes; both are in the rented
            // list and go back after the last draw.
            var dirty = Rent(context, BloomHeight, bloom.resolutionScale.Value);
            _addDirt.SetTexture("_Dirt", dirt);
            _addDirt.SetFloat("_Intensity", bloom.dirtIntensity.Value);
            context.Device.Copy(light, dirty, _addDirt);
            light = dirty;
        }

        // Ten steps of intensity are one stop: 0 adds nothing, 10 gives 2 - 1 = 1, 20 gives 3.
        _combine.SetColor("_Shine", bloom.color.Value.WithAlpha(MathF.Pow(2, bloom.intensity.Value / 10) - 1));
        _combine.SetTexture("_Light", light);
    }

    private void PrepareExposure(in PostContext context, AutoExposure? eye)
    {
        var (least, most) = (MathF.Pow(2, eye?.minLuminance.Value ?? 0), MathF.Pow(2, eye?.maxLuminance.Value ?? 0));
        // Without the effect both limits are 1 and nothing is metered. Limits of -2 and 3 give
        // 0.25 and 8, so the light is measured.
        var isMetered = least < Math.Min(most, 1);
        if (isMetered)
        {
            _average ??= new RenderTarget("Average light", 1, 1, depth: false);
            // A share of 1 starts afresh when last frame has no average. Otherwise it follows the
            // time passed: speed 2 at 60 frames a second gives about 0.033.
            _meter.SetFloat("_Share", _averageFrame == GameTime.Frame - 1 ? 1 - MathF.Exp(-eye!.speed.Value * GameTime.RealDelta) : 1);
            context.Device.Copy(context.Source, _average, _meter);
            _averageFrame = GameTime.Frame;
        }

        _combine.SetVector("_Eye", new Vector4(least, most, eye?.keyValue.Value ?? 1, 0));
        // 2 uses the measured average, 1 works without it and also serves grading alone, 0 is off.
        _combine.SetInt("_UsesExposure", isMetered ? 2 : eye != null || Used<ColorGrading>() != null ? 1 : 0);
        _combine.SetTexture("_Average", isMetered ? _average : null);
    }

    private RenderTarget Shrink(in PostContext context, Material pick, int usualHeight, float scale)
    {
        var small = Rent(context, usualHeight, scale);
        // A quarter of a small pixel each way, towards the centres of its four quarters; when
        // shrinking 720 rows to 180 that is one source pixel.
        var (x, y) = (0.25f / small.Width, 0.25f / small.Height);
        pick.SetVector("_Step", new Vector4(x, y, -x, -y));
        context.Device.Copy(context.Source, small, pick);
        return small;
    }

    /// <summary>
    /// Blurs across and then down, which costs far less than one square blur. The result ends up in
    /// the given picture, and the spread counts in its pixels.
    /// </summary>
    private void Blur(in PostContext context, RenderTarget picture, float spread)
    {
        var across = context.Device.Rent(picture.Width, picture.Height, depth: false);
        _blur.SetVector("_Step", new Vector4(spread / picture.Width, 0, 0, 0));
        context.Device.Copy(picture, across, _blur, smooth: true);
        _blur.SetVector("_Step", new Vector4(0, spread / picture.Height, 0, 0));
        context.Device.Copy(across, picture, _blur, smooth: true);
        context.Device.Return(across);
    }

    private RenderTarget Rent(in PostContext context, int usualHeight, float scale)
    {
        // A usual height of 120 at scale 0.5 gives 240 rows, but never more than the source has.
        var height = Math.Clamp((int)(usualHeight * scale / UsualScale), 1, context.Source.Height);
        _rented.Add(context.Device.Rent(Math.Max(1, (int)(height * context.Source.Aspect)), height, depth: false));
        return _rented[^1];
    }
}
