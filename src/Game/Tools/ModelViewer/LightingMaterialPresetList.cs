/*
 * Holds the lighting presets set up in the scene, each with colours for the hero and for stage and
 * light materials. MDLChecker lists their names and fetches the chosen one by name.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>The named lightings of the model viewer.</summary>
public sealed class LightingMaterialPresetList : Component
{
    [FromScene] private List<LightingMaterialPreset> _lightingPresetList = [];

    public IReadOnlyList<LightingMaterialPreset> LightingPresetList => _lightingPresetList;

    /// <summary>
    /// The match is exact, the first of several equal names wins, and an unknown name gives null.
    /// </summary>
    public LightingMaterialPreset? GetPreset(string name) => _lightingPresetList.Find(preset => preset.Name == name);
}

[SceneData]
public sealed class LightingMaterialPreset
{
    public string Name = "";
    public Color CharMaterialDColor;
    public Color CharMaterialRimColor;
    public bool AllStageMaterialSetFlag;
    public Color AllStageMaterialColor;
    public List<LightingMaterial> StageLightingParamList = [];
    public bool AllLightMaterialSetFlag;
    public Color AllLightMaterialColor;
    public List<LightingMaterial> LightLightingParamList = [];
}

[SceneData]
public sealed class LightingMaterial
{
    public string MaterialName = "";
    public Color Color;
}
