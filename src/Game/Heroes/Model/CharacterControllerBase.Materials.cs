/*
 * Writes light, rim and fever values into the hero's materials. The setters pass a position in
 * ShaderNames to SetOnMaterials, which calls Initialize and then sets that property on each
 * material in _charaMaterials. SetupShaderNameIds turns the names into ids, and must have run
 * before a material is written. MakeMaterialsOwn puts copies into the same array, so later writes
 * reach only this hero.
 */
using System.Numerics;
using Tempolane.Engine;
using Vay.Ingame;

namespace Vay;

/// <summary>The light and fever values of the hero's materials.</summary>
public partial class CharacterControllerBase
{
    /// <summary>
    /// These constants index ShaderNames and the id list built from it in the same order, so a name
    /// that is added or moved there needs its constant changed too.
    /// </summary>
    private const int _nameIdIndex_DColor = 0;
    private const int _nameIdIndex_DIntensity = 1;
    private const int _nameIdIndex_RimColor = 2;
    private const int _nameIdIndex_RimIntensity = 3;
    private const int _nameIdIndex_FeverRimVal = 4;
    private const int _nameIdIndex_DisInteinsity = 5;
    private const int _nameIdIndex_DSource = 6;
    private const int _nameIdIndex_RimSource = 7;

    private static readonly string[] ShaderNames =
        ["_DLightColor", "_DLightIntensity", "_RimLightColor", "_RimIntensity", "_FeverRimVal", "_DistanceInteinsity", "_DLightSource", "_RImLightSource"];

    private readonly List<int> _shaderNameIdList = [];

    public void SetupShaderNameIds()
    {
        // Without this check a second call would append all the ids again.
        if (_shaderNameIdList.Count == 0)
        {
            _shaderNameIdList.AddRange(ShaderNames.Select(ShaderProperty.Id));
        }
    }

    public void SetFeverIntensity(float intensity) => SetOnMaterials(_nameIdIndex_DisInteinsity, intensity);

    /// <summary>Sets both colours, and the light sources of the live's settings.</summary>
    public void SetDefaultValue(Color lightColor, Color rimColor)
    {
        // Without a settings asset, a newly made default object supplies both light sources.
        var sources = IngameSettingsAsset.UseAsset?.DefaultCharacterData ?? new();
        SetDLightSource(sources.DLightSource);
        SetRimSource(sources.RImLightSource);
        ChangeRimLightColor(rimColor);
        ChangeDLightColor(lightColor);
    }

    public void SetDLightSource(Vector3 source) => SetOnMaterials(_nameIdIndex_DSource, new Vector4(source, 0));

    public void SetRimSource(Vector3 source) => SetOnMaterials(_nameIdIndex_RimSource, new Vector4(source, 0));

    public void ChangeDLightColor(Color color) => SetOnMaterials(_nameIdIndex_DColor, color.ToVector());

    public void ChangeRimLightColor(Color color) => SetOnMaterials(_nameIdIndex_RimColor, color.ToVector());

    public void ChangeDLightIntensity(float intensity) => SetOnMaterials(_nameIdIndex_DIntensity, Math.Clamp(intensity, 0, 1));

    public void ChangeRimLightIntensity(float intensity) => SetOnMaterials(_nameIdIndex_RimIntensity, Math.Clamp(intensity, 0, 1));

    public void RimAnimation(bool isOn) => SetOnMaterials(_nameIdIndex_FeverRimVal, isOn ? 1 : 0);

    /// <summary>
    /// A single number travels in the X component, with the others at 0.
    /// </summary>
    private void SetOnMaterials(int property, float value) => SetOnMaterials(property, new Vector4(value, 0, 0, 0));

    private void SetOnMaterials(int property, Vector4 value)
    {
        // A hero that has not woken yet must not write into the materials that it still shares.
        Initialize();
        foreach (var material in _charaMaterials)
        {
            material?.SetVector(_shaderNameIdList[property], value);
        }
    }

    /// <summary>Copies the materials, so that two copies of one model are lit and blush separately.</summary>
    private void MakeMaterialsOwn()
    {
        // Inactive parts are included, because one that is switched on later would otherwise still
        // show the shared material.
        var renderers = Object.GetAllInChildren<Renderer>(includeInactive: true);
        for (var i = 0; i < _charaMaterials.Length; i++)
        {
            if (_charaMaterials[i] is { } shared)
            {
                // The array and the renderers must change together: if only one had the copy, the
                // setters would write to a material that the hero doesn't show.
                var own = _charaMaterials[i] = new Material(shared);
                renderers.ForEach(renderer => renderer.ReplaceMaterial(shared, own));
            }
        }
    }
}
