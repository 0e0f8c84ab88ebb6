/*
 * Switches the heroes' items on and off as entries start and end, and passes light colours and
 * fever intensity to their materials. It all works on _objectList, which loading fills; several
 * items may share an objectIndex, one for each model, so Show and Hide go through the whole list.
 * An entry's effectData decides whether particles are recoloured and whether the end only stops
 * them or switches the object off. Light colours go to the items of one stage position, the fever
 * intensity to all.
 */
using Tempolane.Engine;
using static Vay.BeatSync.StageItemDataAsset;

namespace Vay.BeatSync;

/// <summary>Shows and hides what the heroes hold by the song's schedule, and lights it like its hero.</summary>
public sealed partial class MusicItemController : ScheduleController<MusicItemActiveData>
{
    private static readonly int _nameId_DColor = ShaderProperty.Id("_DLightColor");
    private static readonly int _nameId_RimColor = ShaderProperty.Id("_RimLightColor");
    private static readonly int _nameId_DisInteinsity = ShaderProperty.Id("_DistanceInteinsity");

    private readonly List<ObjectData> _objectList = [];

    public IReadOnlyList<ObjectData> ObjectList => _objectList;

    /// <summary>The stage position of whoever leads the song: a song's first item is the lead's microphone, also where nobody needs it.</summary>
    public int Lead { get; private set; }

    /// <summary>Normal and fever models; set by the stage director.</summary>
    public IReadOnlyList<BackgroundPlayer.CharacterSortData>? Characters { get; set; }

    /// <summary>
    /// Systems beyond the last colour are left alone. One that is playing is restarted with its new
    /// colour; an idle one takes the colour without being started.
    /// </summary>
    public static void ChangeParticleColors(List<ParticleData> particles, ParticleColor[] colors)
    {
        for (var i = 0; i < Math.Min(colors.Length, particles.Count); i++)
        {
            var system = particles[i].createdParticle;
            system.StartColors = colors[i];
            if (system.IsPlaying)
            {
                Restart(system);
            }
        }
    }

    /// <summary>
    /// Unlike ChangeParticleColors, this restarts every listed system, including those that were
    /// not playing.
    /// </summary>
    public static void ResetParticleColors(List<ParticleData> particles)
    {
        foreach (var (system, color) in particles)
        {
            system.StartColors = color;
            Restart(system);
        }
    }

    /// <summary>
    /// A given list takes precedence over Schedule, and with neither the search runs on an empty
    /// list.
    /// </summary>
    public override void SearchListIndex(float second, List<MusicItemActiveData>? dataList = null) =>
        CurrentIndex = StageSchedule.IndexBeforeFirstStarted(dataList ?? Schedule ?? [], second);

    public void ChangeDLightColor(int characterIndex, Color color) => SetColor(characterIndex, _nameId_DColor, color);

    public void ChangeRimColor(int characterIndex, Color color) => SetColor(characterIndex, _nameId_RimColor, color);

    public void SetFeverIntensity(float intensity)
    {
        foreach (var item in _objectList)
        {
            foreach (var material in item.materials)
            {
                material.SetFloat(_nameId_DisInteinsity, intensity);
            }
        }
    }

    /// <summary>Shows the active items again, after the models were swapped.</summary>
    public void ChangeCharacter() => CurrentList.ForEach(Show);

    /// <summary>
    /// The result is a new list, so a caller may add or remove entries without touching
    /// _objectList.
    /// </summary>
    public List<ObjectData> GetObjectData(int objectIndex) => _objectList.FindAll(item => item.objectIndex == objectIndex);

    public List<Material> GetMaterialList(int characterIndex) => [.. _objectList.Where(item => item.characterIndex == characterIndex).SelectMany(item => item.materials)];

    public void Show(MusicItemActiveData entry)
    {
        foreach (var item in _objectList)
        {
            if (item.objectIndex == entry.objectIndex)
            {
                item.createdObject.SetActive(true);
                ShowEffect(item.particleList, entry.effectData);
            }
        }
    }

    public void Hide(MusicItemActiveData entry)
    {
        foreach (var item in _objectList)
        {
            if (item.objectIndex != entry.objectIndex)
            {
                continue;
            }

            // Without effectData the pattern does not match, so the object is switched off.
            if (entry.effectData is { isStopEffect: true })
            {
                item.particleList.ForEach(static data => data.createdParticle.Stop(withChildren: false));
            }
            else
            {
                item.createdObject.SetActive(false);
            }
        }
    }

    protected override bool StartEntry(MusicItemActiveData entry)
    {
        Show(entry);
        return true;
    }

    protected override void EndEntry(MusicItemActiveData entry) => Hide(entry);

    /// <summary>
    /// An entry runs from its second up to but not including EndSecond. One from 10 to 12 is over
    /// at 9.9 and at 12, but not at 10; the test before the start matters when the music jumps
    /// back.
    /// </summary>
    protected override bool IsOver(MusicItemActiveData entry, float second) => second < entry.second || second >= entry.EndSecond;

    private static void ShowEffect(List<ParticleData> particles, EffectData? effect)
    {
        if (effect == null)
        {
            return;
        }

        if (effect.isColorChange)
        {
            ChangeParticleColors(particles, effect.startColors);
        }
        else
        {
            ResetParticleColors(particles);
        }

        foreach (var (system, _) in particles)
        {
            // Such an entry ends by stopping its particles while the object stays on, so
            // activating the object again changes nothing; the systems are played here unless they
            // already emit.
            if (effect.isStopEffect && !system.IsEmitting)
            {
                system.Play(withChildren: false);
            }
        }
    }

    private static void Restart(ParticleSystem system)
    {
        system.Stop(withChildren: false);
        system.Play(withChildren: false);
    }

    private void SetColor(int characterIndex, int nameId, Color color)
    {
        foreach (var item in _objectList)
        {
            // The position is tested in the loop condition, so items of other positions take no
            // turn.
            for (var i = 0; item.characterIndex == characterIndex && i < item.materials.Count; i++)
            {
                item.materials[i].SetColor(nameId, color);
            }
        }
    }

    /// <summary>
    /// The materials are the item's own copies, so colouring them leaves other items alone.
    /// </summary>
    public sealed record ObjectData(int objectIndex, int characterIndex, SceneObject createdObject, List<Material> materials, List<ParticleData> particleList);
}
