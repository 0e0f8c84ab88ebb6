/*
 * Loads one palette for directional light and applies its default entry to the heroes of a screen.
 * LoadColorAsset has to finish before ChangeCharacterLighting, which otherwise finds no colours
 * and leaves the heroes unlit by it.
 */
using System.Numerics;
using Tempolane.Engine;
using Vay.Ingame;

namespace Vay.Timeline;

/// <summary>Lights the heroes of a screen once, with the default colour.</summary>
public sealed class UICharacterColorIndexController : CharaCheckColorIndexController
{
    [FromScene(Optional = true)] private Transform? _characterContainer;
    [FromScene(Optional = true)] private Vector3 _dSource = new(5, 5, -5);
    [FromScene(Optional = true)] private Vector3 _rimSource = new(5, 5, 0);
    [FromScene(Optional = true)] private CharacterControllerBase[] _characters = [];

    public async Task LoadColorAsset()
    {
        _forceColorChange = true;
        // Passes no stage palette, so ChangeStageLightColor returns black here. The fixed name
        // replaces only a null setting, not an empty one.
        Initialize(null, await LoadPaletteAsync(IngameSettingsAsset.UseAsset?.DLightColorAssetName ?? "CID_DirectionalLight"));
    }

    public void ChangeCharacterLighting()
    {
        if (_characterContainer != null)
        {
            // Collected anew at each call, hidden heroes included, so models added since are lit
            // too. Without a container the heroes set in the scene are used.
            _characters = [.. _characterContainer.Object.GetAllInChildren<CharacterControllerBase>(includeInactive: true)];
        }

        if (GetDefaultCharaColorData() is not { } colors)
        {
            return;
        }

        foreach (var character in _characters)
        {
            character.ChangeDLightColor(colors.charaColor);
            character.ChangeRimLightColor(colors.rimColor);
            character.SetDLightSource(_dSource);
            character.SetRimSource(_rimSource);
        }
    }
}
