/*
 * Groups what the light rig addresses by one type number: scene objects to show or hide, animators
 * to drive, and optional pools of effect copies. CreatePools fills ObjectPools if isPool is set
 * and there is a parent; until then GetObject returns null and ChangePoolParticleColor does
 * nothing. Setting MyStageLightColor recolours nothing by itself, as the colour is read when one
 * of the colour methods runs.
 */
using System.Numerics;
using Tempolane.Engine;
using static Vay.BeatSync.StageLightingData;

namespace Vay.BeatSync;

/// <summary>One type of light of a stage: its materials, objects and animators.</summary>
[SceneData]
public sealed class LightingDataSetting
{
    private const int PoolSize = 10;

    public string comment = "";
    public int typeIndex;
    public int[] materialSetId = [];
    public bool isPool;
    public Transform? parent;
    public SceneObject?[] objects = [];
    public List<Animator> Animators = [];

    /// <summary>One pool for each of the objects.</summary>
    public List<List<SceneObject>>? ObjectPools { get; private set; }

    /// <summary>The colour of pooled particle effects.</summary>
    public Color MyStageLightColor { get; set; } = Color.Black;

    public void ShowObjects(bool flag)
    {
        foreach (var light in objects)
        {
            light?.SetActive(flag);
        }
    }

    public void PlayAnimation(int stateHash)
    {
        foreach (var animator in Animators)
        {
            animator.Play(stateHash);
        }
    }

    public void ChangeAnimationSpeed(float speed)
    {
        foreach (var animator in Animators)
        {
            animator.Speed = speed;
        }
    }

    public string[] GetAnimationStateNames() => [.. Animators.SelectMany(animator => animator.Clips).Select(clip => clip.Name)];

    public void CreatePools()
    {
        if (isPool && parent != null)
        {
            parent.Object.SetActive(true);
            // A null object gets an empty pool instead of being left out, so that a pool keeps the
            // index of its object, on which GetObject relies.
            ObjectPools = [.. objects.Select(original => original == null ? [] : StageParticles.CreatePool(original, parent, PoolSize))];
        }
    }

    /// <summary>
    /// An index outside the pools, negative ones included, gives null, and so does a null object.
    /// </summary>
    public SceneObject? GetObject(int poolIndex) =>
        ObjectPools?.ElementAtOrDefault(poolIndex) is { } pool && objects[poolIndex] is { } original ? StageParticles.TakeFromPool(pool, original, parent) : null;

    public void ChangePoolParticleColor() => ObjectPools?.ForEach(pool => pool.ForEach(ChangeEffectColor));

    public void ChangeEffectColor(SceneObject effect) => StageParticles.TintForPool(effect, MyStageLightColor);

    /// <summary>
    /// Null objects are dropped, so the result can be shorter than objects: [a, null, b] gives two
    /// values.
    /// </summary>
    public Vector3[] GetDefaultTransforms(TrackType trackType) => trackType switch
    {
        TrackType.Position => [.. objects.OfType<SceneObject>().Select(light => light.Transform.Position)],
        TrackType.Rotation => [.. objects.OfType<SceneObject>().Select(light => Positive(light.Transform.LocalAngles))],
        _ => [],
    };

    public Vector3[] GetDefaultPosition() => GetDefaultTransforms(TrackType.Position);

    public Vector3[] GetDefaultRotation() => GetDefaultTransforms(TrackType.Rotation);

    /// <summary>
    /// The remainder keeps the sign of the angle, hence the added 360 and the second remainder: -90
    /// becomes 270, while 270 becomes 630 and then 270 again.
    /// </summary>
    private static Vector3 Positive(Vector3 angles) => new((angles.X % 360 + 360) % 360, (angles.Y % 360 + 360) % 360, (angles.Z % 360 + 360) % 360);
}
