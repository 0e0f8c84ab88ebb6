using Tempolane.Engine;
using Vay.BeatSync;

namespace Vay.Timeline;

/// <summary>Gives lights and heroes the colours of two palettes by their numbers. What cannot be applied changes nothing and returns black.</summary>
public partial class ColorIndexController : Component
{
    private const int DefaultColorIndex = 30;

    /// <summary>Applies colours also before the music has started.</summary>
    [FromScene(Optional = true)] protected bool _forceColorChange;
    [FromScene(Optional = true)] private int _defaultCharaColorIndex = DefaultColorIndex;
    protected ColorIndexDataAsset? _stageLightingSettingAsset;
    protected ColorIndexDataAsset? _dLightingSettingAsset;

    /// <summary>Both loads have ended.</summary>
    public bool isInitialized { get; protected set; }

    /// <summary>Starts to load both palettes.</summary>
    public void Initialize(string? stageLightColorAssetName, string? dLightColorAssetName)
    {
        CacheMaterialSetIds();
        LoadAsync().Forget("Loading the palettes");

        async Task LoadAsync()
        {
            var (stage, directional) = (LoadPaletteAsync(stageLightColorAssetName), LoadPaletteAsync(dLightColorAssetName));
            (_stageLightingSettingAsset, _dLightingSettingAsset) = (await stage, await directional);
            isInitialized = true;
        }
    }

    public ColorIndexData? GetStageLightColor(int colorIndex) => _stageLightingSettingAsset?.GetColorData(colorIndex);

    public ColorIndexData? GetDLightColor(int colorIndex) => _dLightingSettingAsset?.GetColorData(colorIndex);

    public ColorIndexData? GetDefaultCharaColorData() => GetDLightColor(_defaultCharaColorIndex);

    /// <summary>Colours a material set, or with a character index that hero's light or rim. Weight 1 is the start colour.</summary>
    public virtual Color SetClipValue(int materialId, int startIdx, int characterIndex, int endIdx, float weight) =>
        MayPaint(materialId, startIdx) ? PaintOne(materialId, startIdx, characterIndex, endIdx, weight) : Color.Black;

    /// <summary>Colours a material set and all heroes; the character index is ignored.</summary>
    public virtual void SetClipValueAll(int materialId, int startIdx, int characterIndex, int endIdx, float weight)
    {
        if (!MayPaint(materialId, startIdx) || Blend(_dLightingSettingAsset, startIdx, endIdx, 1 - weight) is not var (stage, chara, rim))
        {
            return;
        }

        for (var i = 0; i < CharacterControllers?.Count; i++)
        {
            ChangeCharactorColor(i, chara);
            ChangeCharactorRimColor(i, rim);
        }

        ChangeColors(materialId, stage);
    }

    /// <summary>Here weight 0 is the start colour.</summary>
    public Color ChangeStageLightColor(int[]? materialIds, int startIdx, int endIdx, float weight) =>
        materialIds != null && startIdx >= 0 && Blend(_stageLightingSettingAsset, startIdx, endIdx, weight) is var (stage, _, _) ? ChangeColors(materialIds, stage) : Color.Black;

    /// <summary>Colours one property. Only a blend is returned; a single colour returns black.</summary>
    public Color ChangeDLightColor(Material? material, int nameId, int startIdx, int endIdx, float weight)
    {
        if (Blend(_dLightingSettingAsset, startIdx, endIdx, 1 - weight) is not var (stage, _, _))
        {
            return Color.Black;
        }

        ChangeColor(material, nameId, stage);
        return endIdx < 0 ? Color.Black : stage;
    }

    /// <summary>Returns all heroes and the directional light to the default colour.</summary>
    public void ChangeAllDlightColor() => SetClipValueAll(GetDLightMaterialSetIndex(), DefaultColorIndex, GetRimMaterialSetIndex(), -1, -1);

    protected Color PaintOne(int materialId, int startIdx, int characterIndex, int endIdx, float weight)
    {
        if (Blend(_dLightingSettingAsset, startIdx, endIdx, 1 - weight) is not var (stage, chara, rim))
        {
            return Color.Black;
        }

        return characterIndex < 0 ? ChangeColors(materialId, stage)
            : CheckDLight(materialId) ? ChangeCharactorColor(characterIndex, chara)
            : CheckRimColor(materialId) ? ChangeCharactorRimColor(characterIndex, rim)
            : Color.Black;
    }

    /// <summary>None for an empty name or a missing palette.</summary>
    protected Task<ColorIndexDataAsset?> LoadPaletteAsync(string? name) => StageSchedule.LoadAsync<ColorIndexDataAsset>(name, this);

    /// <summary>A negative end index means no blend; none when a record is missing.</summary>
    private static (Color Stage, Color Chara, Color Rim)? Blend(ColorIndexDataAsset? palette, int startIdx, int endIdx, float share)
    {
        if (palette?.GetColorData(startIdx) is not { } start || (endIdx < 0 ? start : palette.GetColorData(endIdx)) is not { } end)
        {
            return null;
        }

        var t = Math.Clamp(share, 0, 1);
        return (Color.Lerp(start.bgColor, end.bgColor, t), Color.Lerp(start.charaColor, end.charaColor, t), Color.Lerp(start.rimColor, end.rimColor, t));
    }

    private bool MayPaint(int materialId, int startIdx) =>
        (_forceColorChange || BeatSyncManager.Instance.Alive() is { IsMusicStarted: true }) && materialId >= 1 && startIdx >= 1 && isInitialized;
}
