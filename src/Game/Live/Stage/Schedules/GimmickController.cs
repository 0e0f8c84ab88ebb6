/*
 * Fires particle effects by schedule, using instances made once per object index during loading
 * and kept in _effectList. LoadAsync empties that list, creates and places the instances switched
 * off, and sets isInitialized only after the shader step. From then on StartEntry recolours,
 * activates and plays an effect, and EndEntry either stops its particles or switches its object
 * off. An index without an instance is passed over.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Tempolane.Engine;

namespace Vay.BeatSync;

/// <summary>Creates a song's particle effects while the stage loads and fires them by its schedule.</summary>
public sealed class GimmickController : ScheduleController<GimmickActiveData>
{
    private readonly List<ParticleObjectData> _effectList = [];

    [FromScene(Optional = true)] private Transform? _container;

    public Transform Container => _container ?? Transform;

    /// <summary>
    /// Place gets only a default position; the real one is assigned to Transform.Position
    /// afterwards, so this order has to stay.
    /// </summary>
    public static void SetupParticleObject(SceneObject instance, Vector3 position, Vector3 scale, Vector3 rotation)
    {
        StageSchedule.Place(instance, default, scale, rotation);
        instance.Transform.Position = position;
    }

    /// <summary>
    /// Pairs colours and systems by position up to the shorter list: with two colours and three
    /// systems, the third keeps the colour it has.
    /// </summary>
    public static void ChangeParticleColor(ParticleObjectData effect, ParticleColor[] colors)
    {
        for (var i = 0; i < Math.Min(colors.Length, effect.particleList.Count); i++)
        {
            effect.particleList[i].createdParticle.StartColors = colors[i];
        }
    }

    /// <summary>
    /// Undoes ChangeParticleColor with the colour stored beside each system in its ParticleData.
    /// </summary>
    public static void ResetParticleColor(ParticleObjectData effect)
    {
        foreach (var (system, color) in effect.particleList)
        {
            system.StartColors = color;
        }
    }

    public void SetupForEditor(StageGimmickDataAsset asset)
    {
        Schedule = [.. asset.gimmickActiveDataList];
        Initialize();
        isInitialized = true;
    }

    public void Initialize()
    {
        CurrentIndex = 0;
        _effectList.Clear();
    }

    public void OnLoadAssets(List<GimmickPositionData>? positions)
    {
        foreach (var data in positions ?? [])
        {
            // Two positions with one index share an instance, and the later one decides where it
            // stands.
            if (CreatePerticleObject(data.objectIndex, data.particleObject) is { } instance)
            {
                SetupParticleObject(instance, data.position, data.scale, data.rotation);
            }
        }
    }

    /// <summary>An index is created once; later calls return that instance.</summary>
    public SceneObject? CreatePerticleObject(int index, SceneTemplate? template)
    {
        if (template == null)
        {
            return null;
        }

        if (!CheckCreatedParticleObject(index))
        {
            var instance = template.Instantiate(Container);
            _effectList.Add(new ParticleObjectData(index, instance, StageParticles.GetParticleDataList(instance)));
            instance.SetActive(false);
        }

        return GetParticleObject(index);
    }

    public ParticleObjectData? GetEffectData(int index)
    {
        foreach (var effect in _effectList)
        {
            if (effect.objectIndex == index)
            {
                return effect;
            }
        }

        return null;
    }

    public SceneObject? GetParticleObject(int index) => GetEffectData(index)?.prefab;

    public bool CheckCreatedParticleObject(int index) => GetEffectData(index) != null;

    public void ShowGimmick(GimmickActiveData entry)
    {
        if (GetEffectData(entry.objectIndex) is not { } effect)
        {
            return;
        }

        if (entry.isColorChange)
        {
            ChangeParticleColor(effect, entry.startColors);
        }
        else
        {
            // An earlier entry may have recoloured the same instance, so an entry without its own
            // colours has to put the stored ones back.
            ResetParticleColor(effect);
        }

        // A particle system cannot be started while its object is off.
        effect.prefab.SetActive(true);
        foreach (var data in effect.particleList)
        {
            data.createdParticle.Play(withChildren: false);
        }
    }

    public void StopParticle(int index)
    {
        // AsSpan turns a null list into an empty span, so an unknown index runs the loop zero
        // times.
        foreach (var data in CollectionsMarshal.AsSpan(GetEffectData(index)?.particleList))
        {
            data.createdParticle.Stop(withChildren: false);
        }
    }

    public void HideGimmick(int index) => GetParticleObject(index)?.SetActive(false);

    /// <summary>
    /// Stopping leaves the object active, while hiding switches it off; ShowGimmick copes with both
    /// because it activates the object before playing.
    /// </summary>
    public void HideGimmick(int index, bool isStopEffect)
    {
        if (isStopEffect)
        {
            StopParticle(index);
        }
        else
        {
            HideGimmick(index);
        }
    }

    protected override async Task LoadAsync(string assetName)
    {
        var asset = await StageSchedule.LoadAsync<StageGimmickDataAsset>(assetName, this);
        Schedule = asset?.gimmickActiveDataList;
        // Must come before OnLoadAssets, which fills the list that this empties.
        Initialize();
        OnLoadAssets(asset?.gimmickPositionDataList);
        await StageSchedule.CompileShaders(_effectList.ConvertAll(effect => effect.prefab), this);
        isInitialized = true;
    }

    protected override bool StartEntry(GimmickActiveData entry)
    {
        ShowGimmick(entry);
        return true;
    }

    protected override void EndEntry(GimmickActiveData entry) => HideGimmick(entry.objectIndex, entry.isStopEffect);

    /// <summary>
    /// The prefab member holds the instance in the scene, not the template it was made from.
    /// </summary>
    public sealed record ParticleObjectData(int objectIndex, SceneObject prefab, List<ParticleData> particleList);
}
