/*
 * Shows short effects that depend on the type of a note, drawing them from one pool per type. Init
 * must run before PlayEffect, because it fills the pools from the sets given in the scene; a type
 * without a set plays nothing. PlayEffect places an object and hands it to the timed list, which
 * OnUpdate steps so that the object is switched off after its time.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Shows at a hit what kind of note it was.</summary>
public sealed class NoteTypeEffectsPooler : Component
{
    private const float Seconds = 0.4f;
    private const int Many = 10;
    private const int Few = 5;

    [FromScene(Optional = true)] private Transform? _container;
    [FromScene(Optional = true)] private EffectSet[] _effectSetList = [];

    /// <summary>
    /// Indexed by the number of the EffectType, so the enum's values must run from 0 without gaps.
    /// </summary>
    private readonly ObjectPool<Component>?[] _pools = new ObjectPool<Component>?[Enum.GetValues<EffectType>().Length];
    private readonly TimedReturns _returns = new();

    public enum EffectType
    {
        Miss,
        Tap,

        /// <summary>A tap with the left hand.</summary>
        TapUp,

        /// <summary>A tap with the right hand.</summary>
        TapDown,
        Flick,
        Skill,
        HoldStartEnd,
        RepeatedlyEnd,
        TapBoth,
    }

    public void Init()
    {
        foreach (var set in _effectSetList)
        {
            var pool = new ObjectPool<Component>();
            pool.CreatePool(set.obj, _container ?? Transform, set.type is EffectType.Miss or EffectType.Tap ? Many : Few);
            // If two sets name the same type, the later one takes the slot and the earlier pool is
            // no longer reachable from here.
            _pools[(int)set.type] = pool;
        }
    }

    public void PlayEffect(EffectType effectType, Vector3 position, float scale, bool isDepthEnable)
    {
        if (_pools[(int)effectType] is { } pool)
        {
            var effect = pool.GetObject();
            effect.Transform.Position = position;
            effect.Transform.LocalScale = new Vector3(scale);
            NoteAssetBase.ChangeNote3DLayer(effect.Object, isDepthEnable);
            _returns.Add(effect.Object, Seconds);
        }
    }

    protected override void OnUpdate() => _returns.Step();

    [SceneData]
    public sealed class EffectSet
    {
        public EffectType type;
        public Component obj = null!;
    }
}
