/*
 * Plays the effect that tells how well a note was hit, from one pool per effect type. Initialize
 * has to come first: it builds the pools and decides whether effects stand at their notes or all
 * play in one given container. PlayHitEffect then picks a type, fetches an object, places it and
 * hands it to the timed list, which OnUpdate steps to switch it off again. The secret effect on
 * the HUD is a single animator outside the pools and this timing.
 */
using System.Numerics;
using Tempolane.Engine;
using Vay.Timeline;
using Grade = Vay.Ingame.NoteControllerBase.Grade;

namespace Vay.Ingame;

/// <summary>Shows at a note how well it was hit.</summary>
public sealed partial class NotesEffectPooler : Component
{
    private const int PoolSize = 20;
    private const string UiHitState = "Hit_FB_Perfect_Eff_Anim_02";
    private static readonly Vector3 OutOfSight = new(-10000, -10000, 0);

    [FromScene(Optional = true)] private Transform? _container;
    [FromScene(Optional = true)] private EffectSet[] _effectSet = [];
    [FromScene(Optional = true)] private Animator? _Hit_FB_Secret_UI;

    private readonly List<PoolSet> _hitEffectPoolList = [];
    private readonly TimedReturns _returns = new();
    /// <summary>
    /// Play time by grade, indexed with the grade plus one: there is a slot for each grade from -1
    /// up to Perfect. Zero means that no length is known yet.
    /// </summary>
    private readonly float[] _animationLengthSet = new float[(int)Grade.Perfect + 2];
    private bool _isMoveEffect = true;
    private bool _isVisible = true;

    public enum EffectType
    {
        Hit_Perfect,
        Hit_Great,
        Hit_Good,
        Hit_Miss,
        Meteor,
        Meteor_Before,
        OutEffect,
        OutEffect_Fever,
        OutMetroEffect,
        Hit_Hold_QB,
        Hit_Scratch_QB,
        Hit_Hold_Start,
        Hit_Scratch_Start,

        /// <summary>An extra note was hit.</summary>
        Hit_Secret,

        /// <summary>The same, shown on the HUD.</summary>
        Hit_Secret_UI,

        /// <summary>A hit that would have broken the combo without a skill.</summary>
        Hit_Safety,
    }

    /// <param name="container">When given, all effects play there and float up, instead of at their notes.</param>
    public void Initialize(Transform? container)
    {
        // Without a given container effects are moved to their notes; with one, PlayHitEffect
        // ignores the position and scale it is passed.
        _isMoveEffect = container == null;
        foreach (var set in _effectSet)
        {
            // The container given by the caller wins, then the set's own, then the shared one, and
            // this object comes last.
            CreateHitEffectPool(set.type, set.obj, container ?? set.container ?? _container ?? Transform);
        }

        if (_Hit_FB_Secret_UI?.Object.GetInChildren<RectTransform>(includeInactive: true) is { } place)
        {
            place.AnchoredPosition = IngameSettingsAsset.UseAsset?.Hit_FB_UIposition ?? default;
        }
    }

    public void CreateHitEffectPool(EffectType efType, NoteEffectController obj, Transform container)
    {
        var pool = new ObjectPool<NoteEffectController>();
        pool.CreatePool(obj, container, PoolSize);
        _hitEffectPoolList.Add(new PoolSet(efType, pool));
    }

    public static EffectType GetHitEffectType(Grade judge) => judge switch
    {
        Grade.Perfect => EffectType.Hit_Perfect,
        Grade.Great => EffectType.Hit_Great,
        Grade.Good => EffectType.Hit_Good,
        _ => EffectType.Hit_Miss,
    };

    /// <summary>Switched on; none for a type that has no effect, or whose effect plays on the HUD.</summary>
    public NoteEffectController? GetHitEffect(EffectType type)
    {
        if (type == EffectType.Hit_Secret_UI)
        {
            // The HUD animator is only started here. Returning null makes PlayHitEffect stop, so
            // it is neither moved, nor timed, nor counted as the newest word.
            _Hit_FB_Secret_UI?.Play(UiHitState);
            return null;
        }

        foreach (var set in _hitEffectPoolList)
        {
            // The first pool of a type is the one used; a second one added for the same type is
            // never reached.
            if (set.Type == type)
            {
                return set.Pool.GetObject();
            }
        }

        return null;
    }

    public void PlayHitEffect(
        Grade judge, bool isSecret, int comboEffectLevel, Vector3 position, float scale, Camera? mainCamera,
        FieldOfViewController? fieldOfViewController, int combo, float persWeakness, bool isUISecret, bool isDepthEnable, bool isUseNoBreakCombo)
    {
        // A missed secret note stays without an effect, where an ordinary miss shows Hit_Miss.
        if (!_isVisible || (isSecret && judge == Grade.Miss))
        {
            return;
        }

        // Being secret outranks the grade, and the combo skill matters only for Good. A plain Good
        // with isUseNoBreakCombo gives Hit_Safety, a Great with the same flag still gives
        // Hit_Great.
        var type = isSecret ? isUISecret ? EffectType.Hit_Secret_UI : EffectType.Hit_Secret
            : judge == Grade.Good && isUseNoBreakCombo ? EffectType.Hit_Safety
            : GetHitEffectType(judge);
        if (GetHitEffect(type) is not { } effect)
        {
            return;
        }

        if (_isMoveEffect)
        {
            effect.Transform.Position = position;
            effect.Transform.LocalScale = new Vector3(scale);
        }

        NoteAssetBase.ChangeNote3DLayer(effect.Object, isDepthEnable);
        var length = LengthOf(judge, effect);
        if (!_isMoveEffect)
        {
            // Objects are used again, so each one is put back to the container's origin before
            // Move starts it anew.
            effect.Transform.LocalPosition = Vector3.Zero;

            // The marker grows with the notes; a grade that did so too would cover them.
            effect.Transform.LocalScale = new Vector3(1 / NoteSizes.Factor);
            effect.Move(length);
        }

        _returns.Add(effect.Object, length);
        ShowOnlyWordOf(effect);
    }

    public void SetVisible(bool value)
    {
        // The flag stops new hits from being shown, while switching the container off also hides
        // what is already playing below it.
        _isVisible = value;
        _container?.Object.SetActive(value);
        _Hit_FB_Secret_UI?.Object.SetActive(value);
    }

    protected override void OnWake()
    {
        if (_Hit_FB_Secret_UI != null)
        {
            _Hit_FB_Secret_UI.Transform.LocalPosition = OutOfSight;
        }
    }

    protected override void OnUpdate() => _returns.Step();

    /// <summary>All effects of a grade last as long as the first one that was played.</summary>
    private float LengthOf(Grade judge, NoteEffectController effect)
    {
        // A reference into the array, so the assignment below stores the length for later hits.
        // The key is the grade and not the effect type: a secret Perfect and a plain Perfect share
        // one slot, and whichever plays first sets the time for both.
        ref var length = ref _animationLengthSet[(int)judge + 1];
        return length > 0 ? length : length = effect.Length;
    }

    [SceneData]
    public sealed class EffectSet
    {
        public EffectType type;
        public NoteEffectController obj = null!;
        [FromScene(Optional = true)] public Transform? container;
    }

    private sealed record PoolSet(EffectType Type, ObjectPool<NoteEffectController> Pool);
}
