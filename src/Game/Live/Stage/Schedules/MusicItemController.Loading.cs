/*
 * Loads the templates of a song's items and hangs an instance on each matching attach node of the
 * models in Characters, which must be set before LoadAsync because item names and nodes both come
 * from there. Each load takes a number and gives up once its templates are in if a later one has
 * started. Otherwise it replaces the schedule, destroys the old items, and creates and places new
 * ones, which stay hidden until an entry shows them.
 */
using Tempolane.Engine;
using static Vay.BeatSync.StageItemDataAsset;

namespace Vay.BeatSync;

// Creates the items on the heroes' attach nodes.
public sealed partial class MusicItemController
{
    [FromScene(Optional = true)] private Transform? _container;

    /// <summary>Counts the loads, so that one that was overtaken by a later one creates nothing.</summary>
    private int _loadNumber;

    public Transform Container => _container ?? Transform;

    public void SetupForEditor(StageItemDataAsset asset)
    {
        Schedule = [.. asset.activeDataList];
        Initialize();
        isInitialized = true;
    }

    /// <summary>Removes the items of an earlier load.</summary>
    public void Initialize()
    {
        CurrentIndex = 0;
        _objectList.ForEach(item => item.createdObject.Destroy());
        _objectList.Clear();
    }

    /// <summary>One item on each model of the stage position that has such a node.</summary>
    public List<SceneObject> CreateObjects(int objectIndex, int characterIndex, SceneTemplate? template, string attachName) =>
        template == null ? []
        : GetObjectData(objectIndex) is [var known, ..] ? [known.createdObject]
        : GetContainers(characterIndex, attachName).ConvertAll(node => Create(objectIndex, characterIndex, template, node));

    public SceneObject CreateObject(int objectIndex, int characterIndex, SceneTemplate template, string attachName) =>
        GetObjectData(objectIndex) is [var known, ..] ? known.createdObject : Create(objectIndex, characterIndex, template, GetContainer(characterIndex, attachName));

    /// <summary>
    /// Normal and fever models can share a position, so one name may give several nodes. An empty
    /// name, a model without a controller and an unset node give none.
    /// </summary>
    public List<Transform> GetContainers(int characterIndex, string attachName) =>
    [
        .. (Characters ?? []).Where(character => character.charaIndex == characterIndex && attachName.Length > 0)
            .SelectMany(character => character.controller?.AttachItems ?? [])
            .Where(item => item.AttachNodeName == attachName).Select(item => item.AttachNode).OfType<Transform>(),
    ];

    /// <summary>
    /// Falls back to Container when no node matches, so CreateObject still yields an item where
    /// CreateObjects creates none.
    /// </summary>
    public Transform GetContainer(int characterIndex, string attachName) => GetContainers(characterIndex, attachName).FirstOrDefault() ?? Container;

    protected override async Task LoadAsync(string assetName)
    {
        var number = ++_loadNumber;
        isInitialized = false;
        var asset = await StageSchedule.LoadAsync<StageItemDataAsset>(assetName, this);
        var positions = asset?.positionDataList ?? [];
        // WhenAll returns its results in the order of positions, which lets OnLoadAssets zip the
        // two.
        var templates = await Task.WhenAll(positions.Select(data => StageSchedule.LoadAsync<SceneTemplate>(ItemNameOf(data), this)));
        // During the awaits a later load may have begun or this component may have been destroyed;
        // leaving here keeps the schedule and items untouched.
        if (number != _loadNumber || !this.IsAlive())
        {
            return;
        }

        Schedule = asset?.activeDataList;
        Lead = positions.FirstOrDefault()?.characterIndex ?? 0;
        // Old items must go first: CreateObjects would otherwise find one with the same index and
        // return it instead of creating a new one.
        Initialize();
        OnLoadAssets(positions, templates);
        await StageSchedule.CompileShaders(_objectList.ConvertAll(item => item.createdObject), this);
        isInitialized = number == _loadNumber;
    }

    private void OnLoadAssets(List<MusicItemPositionData> positions, SceneTemplate?[] templates)
    {
        foreach (var (data, template) in positions.Zip(templates))
        {
            foreach (var instance in CreateObjects(data.objectIndex, data.characterIndex, template, data.attachName))
            {
                StageSchedule.Place(instance, data.localPosition, data.localScale, data.localRotation);
            }
        }
    }

    /// <summary>
    /// Takes the first model at the position that has a controller; an attachIndex out of range
    /// gives null.
    /// </summary>
    private string? ItemNameOf(MusicItemPositionData data) =>
        Characters?.FirstOrDefault(character => character.charaIndex == data.characterIndex && character.controller != null)
            ?.controller!.AttachItems.ElementAtOrDefault(data.attachIndex)?.ItemName;

    private SceneObject Create(int objectIndex, int characterIndex, SceneTemplate template, Transform node)
    {
        var instance = template.Instantiate(node);
        // The whole item joins the node's layer, so cameras that select by layer treat it like the
        // node.
        instance.SetLayerOfTree(node.Object.Layer);

        // Own copies: on shared materials one hero's light would colour every item, also after the live.
        var materials = instance.GetAllInChildren<Renderer>(includeInactive: true).Select(renderer => renderer.Material).OfType<Material>().ToList();
        materials.ForEach(material => material.Reserve(StageSchedule.Capacity));
        _objectList.Add(new ObjectData(objectIndex, characterIndex, instance, materials, StageParticles.GetParticleDataList(instance)));
        instance.SetActive(false);
        return instance;
    }
}
