/*
 * Takes loaded palettes through its own Initialize, so it is ready as soon as that returns.
 */
using Tempolane.Engine;

namespace Vay.Timeline;

/// <summary>A colour controller that is handed its palettes and paints without music.</summary>
public class CharaCheckColorIndexController : ColorIndexController
{
    public void Initialize(ColorIndexDataAsset? stageLightPalette, ColorIndexDataAsset? dLightPalette)
    {
        (_stageLightingSettingAsset, _dLightingSettingAsset) = (stageLightPalette, dLightPalette);
        CacheMaterialSetIds();
        isInitialized = true;
    }

    /// <summary>
    /// Skips the base checks for music and for ids of at least 1; before Initialize it returns
    /// white, not black.
    /// </summary>
    public override Color SetClipValue(int materialId, int startIdx, int characterIndex, int endIdx, float weight) =>
        isInitialized ? PaintOne(materialId, startIdx, characterIndex, endIdx, weight) : Color.White;
}
