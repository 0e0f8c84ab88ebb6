using Tempolane.Engine;
using Vay.BeatSync;
using MaterialSet = Vay.BeatSync.StageMonitorDataAsset.MaterialSet;

namespace Vay.Ingame;

/// <summary>Loads the song's graphic materials, selects one for each entry and fills it with the entry's parameters.</summary>
public sealed class ScreenGraphicsHandler(Renderer? screenMeshRenderer, MaterialSet[]? materialSet) : ScreenContentHandlerBase(screenMeshRenderer)
{
    private const int FallbackType = (int)GraphicData.GraphicType._1;
    private const int MostProperties = 96;

    /// <summary>How much of the song's colour the grounds of its graphics have.</summary>
    private const float ShareOfSong = 0.8f;

    private static readonly int SongColor = ShaderProperty.Id("_SongColor");

    private readonly MaterialSet[] _materialSet = materialSet is { Length: > 0 } ? materialSet : [new(FallbackType, 0, "MT_MonitorGraphic_1")];
    private readonly List<(MaterialSet Set, Material Material)> _materials = [];
    private readonly GraphicParams _graphicParams = new();
    private Material? _currentMaterial;

    /// <summary>The graphic whose material has not arrived yet.</summary>
    private (bool IsWaiting, GraphicData? Data) _pending;

    /// <summary>The song's own colour, if it has one.</summary>
    public Color? Ground { get; init; }

    /// <summary>Starts the loads; the task ends when each has arrived or failed.</summary>
    public Task Initialize()
    {
        if (ScreenMeshRenderer == null)
        {
            return Task.CompletedTask;
        }

        _graphicParams.SetupShaderNameIds();
        return Task.WhenAll(_materialSet.Where(set => set.materialName.Length > 0).Select(Load));
    }

    /// <summary>Compiles the shader and uploads the textures of a graphic, so that its first frame does not stall the song.</summary>
    public void Prepare(GraphicData data)
    {
        if (Find((int)data.graphicType, data.type_10_index) is { } material)
        {
            var trial = new Material(material);
            ChangeMaterialParams(trial, data);
            FrameDrawing.Prepare(trial);
        }
    }

    /// <summary>Without data it selects the fallback graphic, with the parameters that its material holds.</summary>
    public void SetMaterialParam(GraphicData? data)
    {
        var isFound = data == null ? ChangeMaterialNo(FallbackType) : ChangeMaterialNo((int)data.graphicType, data.type_10_index);
        _pending = (!isFound, data);
        if (isFound && data != null)
        {
            ChangeMaterialParams(_currentMaterial!, data);
        }
    }

    /// <summary>False when no material of the type is loaded: the current one then stays.</summary>
    public bool ChangeMaterialNo(int type, int variant = 0)
    {
        var isFound = ChangeMaterial(type, variant);
        SetMaterial();
        return isFound;
    }

    public override void Activate()
    {
        base.Activate();
        SetMaterial();
    }

    public override void Deactivate()
    {
        base.Deactivate();
        Show(null);
    }

    private bool ChangeMaterial(int type, int variant)
    {
        var found = Find(type, variant);
        _currentMaterial = found ?? _currentMaterial;
        return found != null;
    }

    private void SetMaterial()
    {
        if (IsActive)
        {
            Show(_currentMaterial);
        }
    }

    private void ChangeMaterialParams(Material material, GraphicData data)
    {
        if (data.GetGraphic(data.graphicType) is { } record)
        {
            _graphicParams.Of(data.graphicType)?.Write(material, record);
        }
    }

    /// <summary>The material of this variant, else the first of the type.</summary>
    private Material? Find(int type, int variant)
    {
        Material? ofType = null;
        foreach (var (set, material) in _materials)
        {
            if (set.type == type && set.type_10_index == variant)
            {
                return material;
            }

            ofType ??= set.type == type ? material : null;
        }

        return ofType;
    }

    private async Task Load(MaterialSet set)
    {
        if (await Assets.Load<Material>(set.materialName, ScreenMeshRenderer) is not { } asset)
        {
            return;
        }

        // A copy, so that one song's parameters do not stay in the asset for the next.
        var material = new Material(asset);
        material.Reserve(MostProperties);
        material.SetColor(SongColor, Ground?.WithAlpha(ShareOfSong) ?? Color.Clear);
        _materials.Add((set, material));
        if (_pending.IsWaiting)
        {
            SetMaterialParam(_pending.Data);
        }
    }
}
