/*
 * Lights the heroes through two lists of material sets, one for the cones and one for the glows at
 * the feet. Setup stores the player and waits for its colours; Initialize then makes a cone for
 * each listed model and records the materials under the hero's index. The Show, Hide and scale
 * methods look sets up by that index, so before Initialize they find nothing and do nothing.
 * OnCharaModelChanged moves colours between a hero's two models when the costume changes.
 */
using System.Numerics;
using Tempolane.Engine;
using Vay.BeatSync;

namespace Vay;

/// <summary>Gives each hero a cone of light, and colours and scales it and the glow at the hero's feet.</summary>
public sealed class CharacterSpotLightController : Component
{
    private readonly List<CharacterSpotLight> _spotLights = [];
    private readonly List<MaterialSet> _corneSpotMaterials = [];
    private readonly List<MaterialSet> _footSpotMaterials = [];

    [FromScene] private CharacterSpotLight _baseSpotLight;
    private int _characterNum;
    private BackgroundPlayer? _bgPlayer;

    public enum LightType { Corne, Foot }

    public bool isInitialized { get; private set; }

    public void Setup(int characterNum, BackgroundPlayer bgPlayer)
    {
        (_characterNum, _bgPlayer) = (characterNum, bgPlayer);
        SetupAsync().Forget("The heroes' spot lights");

        async Task SetupAsync()
        {
            // A player without a ColorIndexController ends the wait at once, and DestroyToken ends
            // it when this component is destroyed.
            await Wait.While(() => bgPlayer.ColorIndexController is { isInitialized: false }, DestroyToken);
            Initialize();
        }
    }

    /// <summary>
    /// Only the first call creates lights. Setup has to come before it: without a player there are
    /// no heroes to light, and later calls would change nothing.
    /// </summary>
    public void Initialize()
    {
        if (!isInitialized)
        {
            CreateSpotLights();
            isInitialized = true;
        }
    }

    public void ShowSpotLight(LightType type, int characterIndex, Color color)
    {
        if (type == LightType.Corne)
        {
            ShowCorneSpotLight(characterIndex, color);
        }
        else
        {
            ShowFootSpotLight(characterIndex, color);
        }
    }

    public void ShowCorneSpotLight(int characterIndex, Color color)
    {
        SetActiveCorne(true, characterIndex);
        SetColor(_corneSpotMaterials, characterIndex, color);
    }

    public void HideCorneSpotLight(int characterIndex)
    {
        SetActiveCorne(false, characterIndex);
        SetColor(_corneSpotMaterials, characterIndex, Color.Black);
    }

    /// <summary>
    /// The glow's object stays active and black stands for off, whereas the cone's mesh is also
    /// switched on and off.
    /// </summary>
    public void ShowFootSpotLight(int characterIndex, Color color) => SetColor(_footSpotMaterials, characterIndex, color);

    public void HideFootSpotLight(int characterIndex) => SetColor(_footSpotMaterials, characterIndex, Color.Black);

    public void HideAllCharacterSpotLight()
    {
        // Reaches the indices 0 to _characterNum - 1, so a hero's charaIndex has to lie in that
        // range to be hidden here.
        for (var i = 0; i < _characterNum; i++)
        {
            HideCorneSpotLight(i);
            HideFootSpotLight(i);
        }
    }

    public void SpotLightScale(LightType type, int characterIndex, Vector3 scale)
    {
        // A cone with several materials has several sets that share one object; setting the same
        // scale again does no harm.
        foreach (var set in SetsOf(type))
        {
            if (set.characterIndex == characterIndex)
            {
                set.gameObject.Transform.LocalScale = scale;
            }
        }
    }

    /// <summary>Moves the colours to the models that are now in use.</summary>
    public void OnCharaModelChanged(bool isFeverStart)
    {
        foreach (var sets in (ReadOnlySpan<List<MaterialSet>>)[_corneSpotMaterials, _footSpotMaterials])
        {
            foreach (var hero in sets.GroupBy(set => set.characterIndex))
            {
                // A hero with only one kind of model has nothing to hand over and keeps the
                // colour.
                if (hero.LastOrDefault(set => set.isNormalCharacter) is { } normal && hero.FirstOrDefault(set => !set.isNormalCharacter) is { } fever)
                {
                    // The right side is read before anything is written. With red on the normal
                    // model and black on the other, the fever's start leaves black and red. Call
                    // it once for each change: a second call in the same direction would carry the
                    // black across.
                    var (from, to) = isFeverStart ? (normal, fever) : (fever, normal);
                    (to.material.Color, from.material.Color) = (from.material.Color, Color.Black);
                }
            }
        }
    }

    /// <summary>
    /// The list is new, but its sets are the controller's own, so a colour given to their materials
    /// shows on the lights.
    /// </summary>
    public List<MaterialSet> Find(LightType type, int characterIndex) => SetsOf(type).FindAll(set => set.characterIndex == characterIndex);

    private static void SetColor(List<MaterialSet> sets, int characterIndex, Color color)
    {
        foreach (var set in sets)
        {
            if (set.characterIndex == characterIndex)
            {
                set.material.Color = color;
            }
        }
    }

    private List<MaterialSet> SetsOf(LightType type) => type == LightType.Corne ? _corneSpotMaterials : _footSpotMaterials;

    private void SetActiveCorne(bool flag, int characterIndex)
    {
        foreach (var light in _spotLights)
        {
            if (light.CharacterIndex == characterIndex)
            {
                light.CorneMesh.Object.SetActive(flag);
            }
        }
    }

    private void CreateSpotLights()
    {
        // The player's list is read this once, so a model that joins it later gets no cone.
        foreach (var character in _bgPlayer?.CharacterList ?? [])
        {
            if (character.controller is not { } hero)
            {
                continue;
            }

            // The copy hangs below the hero's own object, and so goes along when that is hidden or
            // removed.
            var light = _baseSpotLight.Copy(hero.Transform);
            light.Setup(character.charaIndex, hero.CharacterHips, character.isNormal);
            _spotLights.Add(light);
            _corneSpotMaterials.AddRange(light.SpotMaterials.Select(material => new MaterialSet(character.charaIndex, light.Object, material, character.isNormal)));
            // A hero without a glow object, or whose glow has no renderer or material, gets the
            // cone alone.
            if (hero.SpotLightObj?.Get<Renderer>()?.Material is { } foot)
            {
                _footSpotMaterials.Add(new MaterialSet(character.charaIndex, hero.SpotLightObj, foot, character.isNormal));
            }
        }

        // Everything starts off, whatever state the prefab and the glows were in; this has to
        // follow the loop, since it works through the filled lists.
        HideAllCharacterSpotLight();
    }

    /// <summary>
    /// Links one material to its hero and to the object that is scaled with it. Sets of both models
    /// share characterIndex, so a colour set by index reaches both, and isNormalCharacter tells
    /// them apart.
    /// </summary>
    public sealed record MaterialSet(int characterIndex, SceneObject gameObject, Material material, bool isNormalCharacter);
}
