/*
 * Shows a chosen hero model on a stand, playing one of its motions under a chosen light. StartMe
 * fills the choices and connects the controls. Choosing a model runs ShowModel, which replaces the
 * hero, refills the motions and then applies motion and light. While playing, OnUpdate moves the
 * time slider along with the animation; dragging the slider goes the other way, through Scrub.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The model viewer: any hero in any motion, under fixed cameras and lighting presets.</summary>
public sealed class MDLChecker : ToolSceneBase
{
    private const string ModelPrefix = "HeroModel_";

    [FromScene] private Transform _stand;
    [FromScene] private DropDown _modelChoice;
    [FromScene] private DropDown _motionChoice;
    [FromScene] private DropDown _lightChoice;
    [FromScene] private Toggle _playToggle;
    [FromScene] private AnimationTimeSettingSlider _time;
    [FromScene] private GameModeButton _gameMode;
    [FromScene] private LightingMaterialPresetList _lighting;
    [FromScene] private BoundingBoxChecker _bounds;
    /// <summary>
    /// The hero and the animator are null until ShowModel has run for the first time.
    /// </summary>
    private CharacterControllerBase _hero = null!;
    private Animator _animator = null!;
    private List<AnimationClip> _clips = [];
    private bool _isIngame = true;

    protected override void StartMe()
    {
        base.StartMe();
        _time.Init();
        _gameMode.Init();
        // Filled before any model is shown, because ShowLight looks up the selected option and
        // ShowModel calls it.
        Fill(_lightChoice, _lighting.LightingPresetList.Select(preset => preset.Name));
        Fill(_modelChoice, Assets.Keys<SceneTemplate>().Where(key => key.StartsWith(ModelPrefix, StringComparison.Ordinal)).Order(StringComparer.Ordinal));
        _modelChoice.Values().Subscribe(index => ShowModel(_modelChoice.Options[index].Text)).AddTo(this);
        _motionChoice.Changed.Add(ShowMotion);
        _lightChoice.Changed.Add(_ => ShowLight());
        _playToggle.Changed.Add(isOn => _animator.Speed = isOn ? 1 : 0);
        _time.OnChangeValueAsObservable().Subscribe(Scrub).AddTo(this);
        _gameMode.OnChangeModeAsObservable().Subscribe(isIngame =>
        {
            _isIngame = isIngame;
            ShowLight();
        }).AddTo(this);
    }

    protected override void OnUpdate()
    {
        if (_playToggle.IsOn && _animator.IsAlive())
        {
            var state = _animator.State();
            // The normalized time counts whole loops too, so only its fraction is used: 2.25 in a
            // clip of 4 seconds gives 1 second.
            _time.Follow(state.NormalizedTime % 1 * state.Length);
        }
    }

    private static void Fill(DropDown choice, IEnumerable<string> names)
    {
        choice.Options = [.. names.Select(name => new DropDownOption { Text = name })];
        choice.RefreshShownValue();
    }

    private void ShowModel(string key)
    {
        _stand.DestroyChildren();
        _hero = Assets.Get<SceneTemplate>(key, this)!.Instantiate<CharacterControllerBase>(_stand);
        _animator = _hero.Get<Animator>()!;
        // Taken before ShowMotion gives the animator a controller with a single clip, so the list
        // keeps every motion of the model.
        _clips = [.. _animator.Clips];
        // A model without a "Body" leaves the target null, and the box then keeps its last place.
        _bounds.Target = _hero.Transform.FindBelow("Body")?.Get<SkinnedMesh>();
        Fill(_motionChoice, _clips.Select(clip => clip.Name));
        ShowMotion(_motionChoice.Value);
        ShowLight();
    }

    /// <summary>
    /// The index must lie within _clips, which has the same order as the motion choice. A paused
    /// viewer stays paused: the new motion gets speed 0.
    /// </summary>
    private void ShowMotion(int index)
    {
        (_animator.Controller, _animator.Speed) = (AnimatorController.Of([_clips[index]]), _playToggle.IsOn ? 1 : 0);
        _animator.Play(_clips[index].Name);
        // Asked for after Play, so that the length is that of the new motion.
        _time.SetAnimTimeMax(_animator.State().Length);
    }

    private void Scrub(float seconds)
    {
        // Playing stops first, or OnUpdate would pull the slider away from the time that was
        // dragged to.
        _playToggle.IsOn = false;
        _animator.PlayAt(_animator.State().Hash, seconds);
    }

    /// <summary>Outside a live a hero stands in white light.</summary>
    private void ShowLight()
    {
        // Outside a live there is no preset, and a name that is not found ends the same way: white
        // light and a rim intensity of 0.
        var preset = _isIngame ? _lighting.GetPreset(_lightChoice.Options[_lightChoice.Value].Text) : null;
        _hero.ChangeDLightColor(preset?.CharMaterialDColor ?? Color.White);
        _hero.ChangeRimLightColor(preset?.CharMaterialRimColor ?? Color.White);
        _hero.ChangeDLightIntensity(1);
        _hero.ChangeRimLightIntensity(preset == null ? 0 : 1);
    }
}
