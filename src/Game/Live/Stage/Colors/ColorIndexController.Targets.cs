/*
 * Writes colours and numbers into the materials of the stage and into the heroes' controllers.
 * Material sets are addressed by materialSetId, and the public colour and float methods walk all
 * records to find theirs. The sets named DLight and RimColor are special: their ids are cached by
 * CacheMaterialSetIds, and PaintOne compares against them to decide whether a hero's light or rim
 * is meant. Heroes are reached through CharacterControllers, which has to be assigned before any
 * of them can be coloured.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay.Timeline;

/// <summary>Materials that share one property and are painted together.</summary>
[SceneData]
public sealed class ColorSettings
{
    public string name = "";
    public string paramName = "";

    /// <summary>Several records may share one id.</summary>
    public int materialSetId;
    public bool isFloatValue;
    public Material?[] materials = [];
    private int _paramNameId;

    /// <summary>
    /// Looked up at the first read and then kept, with 0 meaning not looked up yet, so a later
    /// change of paramName has no effect.
    /// </summary>
    public int paramNameId => _paramNameId != 0 ? _paramNameId : _paramNameId = ShaderProperty.Id(paramName);
}

/// <summary>What the colours are written into: material sets, heroes and single properties.</summary>
public partial class ColorIndexController
{
    [FromScene(Optional = true)] private ColorSettings[] _colorSettings = [];
    private int _cachedMaterialSetIndex_Rim = -1;
    private int _cachedMaterialSetIndex_DLight = -1;

    /// <summary>The heroes on the stage with their character indexes, from 0.</summary>
    public List<(int Index, CharacterControllerBase Controller)>? CharacterControllers { get; set; }

    public Color ChangeColors(int materialId, Color color) => Paint([materialId], color);

    public Color ChangeColors(int[] materialIds, Color color) => Paint(materialIds, color);

    /// <summary>Stops at the first record of the id that holds a colour.</summary>
    public void ChangeFloatValues(int materialId, float value)
    {
        // Order matters here: if the records of id 3 are float, colour, float, the first is
        // written and the last is never reached.
        foreach (var set in _colorSettings)
        {
            if (set.materialSetId != materialId)
            {
                continue;
            }

            if (!set.isFloatValue)
            {
                return;
            }

            foreach (var material in set.materials)
            {
                ChangeParam(material, set.paramNameId, value);
            }
        }
    }

    public bool CheckIsFloatValue(int materialId)
    {
        // The first record with the id decides for all that share it; an unknown id counts as a
        // colour.
        foreach (var set in _colorSettings)
        {
            if (set.materialSetId == materialId)
            {
                return set.isFloatValue;
            }
        }

        return false;
    }

    /// <summary>
    /// Reads the cache without a search, so CacheMaterialSetIds or GetDLightMaterialSetIndex has to
    /// have found the set before.
    /// </summary>
    public bool CheckDLight(int materialId) => materialId == _cachedMaterialSetIndex_DLight;

    public bool CheckRimColor(int materialId) => materialId == _cachedMaterialSetIndex_Rim;

    /// <summary>
    /// As long as no set was found the cache stays at -1, and each call searches again.
    /// </summary>
    public int GetDLightMaterialSetIndex() => _cachedMaterialSetIndex_DLight >= 0 ? _cachedMaterialSetIndex_DLight : LookUp("DLight", ref _cachedMaterialSetIndex_DLight);

    public int GetRimMaterialSetIndex() => _cachedMaterialSetIndex_Rim >= 0 ? _cachedMaterialSetIndex_Rim : LookUp("RimColor", ref _cachedMaterialSetIndex_Rim);

    public CharacterControllerBase? GetControllerBase(int characterIndex)
    {
        for (var i = 0; i < CharacterControllers?.Count; i++)
        {
            if (CharacterControllers[i].Index == characterIndex)
            {
                return CharacterControllers[i].Controller;
            }
        }

        return null;
    }

    /// <summary>
    /// Black means that the index is outside the list's range; otherwise the colour comes back as
    /// given.
    /// </summary>
    public Color ChangeCharactorColor(int characterIndex, Color color)
    {
        if (!IsOnStage(characterIndex))
        {
            return Color.Black;
        }

        GetControllerBase(characterIndex)?.ChangeDLightColor(color);
        return color;
    }

    public Color ChangeCharactorRimColor(int characterIndex, Color color)
    {
        if (!IsOnStage(characterIndex))
        {
            return Color.Black;
        }

        // The list cannot be null here: IsOnStage compares with its count, and a comparison with a
        // null count is false.
        foreach (var (index, controller) in CharacterControllers!)
        {
            if (index == characterIndex)
            {
                controller.ChangeRimLightColor(color);
            }
        }

        return color;
    }

    public void ChangeColor(Material? material, int nameId, Color color) => ChangeParam(material, nameId, color, static (on, id, value) => on.SetColor(id, value));

    public void ChangeParam(Material? material, int nameId, float number) => ChangeParam(material, nameId, number, static (on, id, value) => on.SetFloat(id, value));

    public void ChangeParam(Material? material, int nameId, Vector4 vector) => ChangeParam(material, nameId, vector, static (on, id, value) => on.SetVector(id, value));

    /// <summary>
    /// Both Initialize methods call this before they set isInitialized, so painting that waits for
    /// the flag finds the ids cached.
    /// </summary>
    protected void CacheMaterialSetIds()
    {
        LookUp("DLight", ref _cachedMaterialSetIndex_DLight);
        LookUp("RimColor", ref _cachedMaterialSetIndex_Rim);
    }

    /// <summary>
    /// Empty material slots are skipped here, so callers need no check. The static setters get all
    /// they need as arguments and capture nothing, which spares an allocation for each painted
    /// material.
    /// </summary>
    private static void ChangeParam<T>(Material? material, int nameId, T value, Action<Material, int, T> setter)
    {
        if (material != null)
        {
            setter(material, nameId, value);
        }
    }

    private bool IsOnStage(int characterIndex) => characterIndex >= 0 && characterIndex < CharacterControllers?.Count;

    private int LookUp(string name, ref int cached)
    {
        foreach (var set in _colorSettings)
        {
            if (set.name == name)
            {
                return cached = set.materialSetId;
            }
        }

        // No set has the name, so the cached id stays as it was, -1 if none was ever found.
        return cached;
    }

    /// <summary>
    /// Paints every record whose id is among those given, and returns the colour even if none
    /// matched.
    /// </summary>
    private Color Paint(ReadOnlySpan<int> materialIds, Color color)
    {
        foreach (var set in _colorSettings)
        {
            if (materialIds.Contains(set.materialSetId))
            {
                foreach (var material in set.materials)
                {
                    ChangeColor(material, set.paramNameId, color);
                }
            }
        }

        return color;
    }
}
