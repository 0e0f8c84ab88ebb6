/*
 * Binds one staging timeline to the scene and passes the hero on to what colours it. Initialize
 * keeps the director and walks its tracks, binding the colour controller and the post-processing
 * profiles and remembering the character material track. SetCharacter then gives that track the
 * hero's materials, so it has to follow Initialize.
 */
using Tempolane.Engine;
using Vay.Ingame;
using Vay.Timeline;

namespace Vay;

/// <summary>Connects the staging timeline's colour, material and post-processing tracks to the staging and its hero.</summary>
public sealed class ZRNGachaPerformanceDirectionController : Component
{
    private const string BackgroundTrackName = "0";

    [FromScene(Optional = true)] private ColorIndexController? _colorIndexController;
    [FromScene(Optional = true)] private string _stageLightColorAssetName = "CID_StageLight";
    [FromScene(Optional = true)] private string _dLightColorAssetName = "CID_DirectionalLight";

    private TimelinePlayer? _useDirector;
    private GraphicLevelController? _graphicLevelController;
    private SharedMaterialAnimationTrack? _charaMaterialTrack;

    public void Initialize(TimelinePlayer? director)
    {
        _colorIndexController?.Initialize(_stageLightColorAssetName, _dLightColorAssetName);
        _graphicLevelController = Get<GraphicLevelController>();
        _useDirector = director;
        SetTrackBindings();
    }

    public void SetCharacter(CharacterControllerBase character)
    {
        _colorIndexController?.CharacterControllers = [(0, character)];
        _charaMaterialTrack?.SetCharacterMaterials(character.CharaMaterials);
    }

    public void SetColorIndexController(bool isShown) => _colorIndexController?.Object.SetActive(isShown);

    private void SetTrackBindings()
    {
        // Cleared first, since the new director may have no character material track and
        // SetCharacter would otherwise write to the previous one's.
        _charaMaterialTrack = null;
        foreach (var track in _useDirector?.Asset?.Tracks ?? [])
        {
            switch (track)
            {
                case ColorIndexControlTrack:
                    _useDirector!.Bind(track, _colorIndexController);
                    break;
                // Without a graphic level controller this case does not match, and the track keeps
                // the binding it had.
                case SharedPostProcessingAnimationTrack when _graphicLevelController is { } levels:
                    _useDirector!.Bind(track, track.Name == BackgroundTrackName ? levels.BGPostProcessProfile : levels.CharaPostProcessProfile);
                    break;
                // If several tracks match, the last one gets the hero's materials.
                case SharedMaterialAnimationTrack { isCharacterMaterial: true } materials:
                    _charaMaterialTrack = materials;
                    break;
            }
        }
    }
}
