/*
 * Finds the post effects in the stage's three profiles, switches them, and keeps the parameter
 * values that SetDefaultValues puts back. OnWake picks the profiles, the Show methods find the
 * effects in them and remember them, and InitializeDefaultValues then records the remembered ones.
 * That order matters: an effect that no Show method has found yet is not recorded, and without a
 * profile a Show method does nothing.
 */
using Tempolane.Engine;

namespace Vay.Ingame;

// The three profiles, the switches of their effects, and the values that the result returns to.
public sealed partial class GraphicLevelController
{
    private readonly DefaultPostProcessValues _defaultValues = new();
    private PostProfile? _bgPostProcessProfile, _charaPostProcessProfile, _notePostProcessProfile;
    /// <summary>
    /// These stay null until a Show method finds the effect, whether it switches it on or off.
    /// </summary>
    private DepthOfField? _depthOfField;
    private Bloom? _bloomBG, _bloomAll;
    private ColorGrading? _colorGrading;
    private Flare? _flare;

    public PostProfile? BGPostProcessProfile => _bgPostProcessProfile;

    /// <summary>The one that the stage's timelines animate.</summary>
    public PostProfile? CharaPostProcessProfile => _charaPostProcessProfile;

    public PostProfile? NotePostProcessProfile => _notePostProcessProfile;

    public void ShowBloomBG(bool value) => Show(_bgPostProcessProfile, ref _bloomBG, value);

    public void ShowBloomAll(bool value) => Show(_notePostProcessProfile, ref _bloomAll, value);

    public void ShowColorGrading(bool value) => Show(_charaPostProcessProfile, ref _colorGrading, value);

    public void ShowDOF(bool value) => Show(_charaPostProcessProfile, ref _depthOfField, value);

    public void ShowFlare(bool value) => Show(_charaPostProcessProfile, ref _flare, value);

    /// <summary>
    /// The first entry of the type wins; null if there is none.
    /// </summary>
    public PostVolume? GetPostProcessAtType(PostProcessSet.Type type) => Array.Find(_postProcessList, set => set.type == type)?.postProcess;

    public void SetPostProcessProfileAtType(ref PostProfile? target, PostProcessSet.Type type)
    {
        var volume = GetPostProcessAtType(type);
        // Without a settings asset the volume's Profile is taken. A missing volume gives null, and
        // the switches of that profile then have no effect.
        target = IngameSettingsAsset.UseAsset is { UseSharedProfile: true } ? volume?.SharedProfile : volume?.Profile;
    }

    public void InitializeDefaultValues()
    {
        // A repeated call replaces the kept values with those of that moment, including whatever
        // timelines have written by then.
        _defaultValues.Clear();
        if (_depthOfField is { } lens)
        {
            _defaultValues.Of(lens).Keep(lens.focusDistance).Keep(lens.aperture).Keep(lens.focalLength).Keep(lens.kernelSize);
        }

        // The two blooms live in different profiles, so each gets its own record; OfType drops one
        // that was not found.
        foreach (var bloom in new[] { _bloomAll, _bloomBG }.OfType<Bloom>())
        {
            _defaultValues.Of(bloom).Keep(bloom.intensity).Keep(bloom.threshold).Keep(bloom.softKnee).Keep(bloom.dirtTexture).Keep(bloom.dirtIntensity);
        }

        if (_colorGrading is { } grading)
        {
            _defaultValues.Of(grading).Keep(grading.gradingMode).Keep(grading.tonemapper).Keep(grading.postExposure);
        }

        if (_flare is { } flare)
        {
            _defaultValues.Of(flare).Keep(flare.Blend).Keep(flare.Radius).Keep(flare.CenterPos).Keep(flare.ColorPoints);
        }
    }

    /// <summary>Undoes what timelines wrote into the effects that are on.</summary>
    public void SetDefaultValues() => _defaultValues.Restore();

    protected override void OnWake()
    {
        SetPostProcessProfileAtType(ref _bgPostProcessProfile, PostProcessSet.Type.BG);
        SetPostProcessProfileAtType(ref _charaPostProcessProfile, PostProcessSet.Type.Chara);
        SetPostProcessProfileAtType(ref _notePostProcessProfile, PostProcessSet.Type.Note);
    }

    private static void Show<T>(PostProfile? profile, ref T? remembered, bool value) where T : PostEffectSettings
    {
        // An effect that is switched off is remembered as well, so its values are recorded and can
        // be restored if it is on later.
        if (profile?.Find<T>() is { } effect)
        {
            (remembered, effect.active) = (effect, value);
        }
    }

    /// <summary>Parameter values as they were when the stage was loaded, by effect.</summary>
    private sealed class DefaultPostProcessValues
    {
        private readonly List<Values> _effects = [];

        public void Clear() => _effects.Clear();

        public Values Of(PostEffectSettings effect)
        {
            _effects.Add(new Values(effect));
            return _effects[^1];
        }

        public void Restore() => _effects.ForEach(static values => values.Restore());

        public sealed class Values(PostEffectSettings effect)
        {
            private Action? _restore;

            public Values Keep<T>(PostParameter<T> parameter)
            {
                // Read now, not when the action runs, or a restore would write back the changed
                // value. For a list the reference is kept; no copy is made here.
                var value = parameter.Value;
                // Each Keep adds one action, so a single Invoke restores the parameters in the
                // order they were kept.
                _restore += () => parameter.Override(value);
                return this;
            }

            public void Restore()
            {
                // Checked at restore time, so what counts is whether the effect is on then, not
                // when it was recorded.
                if (effect.active)
                {
                    _restore?.Invoke();
                }
            }
        }
    }
}
