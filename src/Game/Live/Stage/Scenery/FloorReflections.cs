using Tempolane.Engine;

namespace Vay.BeatSync;

/// <summary>The mirrors of a stage's floor, as far as the graphic level allows them.</summary>
internal sealed class FloorReflections
{
    private PlaneReflection[] _planeReflections = [];
    private bool _graphicLevel_planeReflection;

    /// <param name="isForce">Ignores what the graphic level allows.</param>
    /// <param name="graphicLevelControl">The value is what the graphic level allows from now on.</param>
    /// <param name="hasSongBegun">Before it, the floors that mirror only heroes stay dull.</param>
    public void Show(bool hasSongBegun, bool value, bool isForce, bool graphicLevelControl)
    {
        if (graphicLevelControl)
        {
            _graphicLevel_planeReflection = value;
        }

        foreach (var reflection in _planeReflections)
        {
            if (hasSongBegun || !MirrorsOnlyHeroes(reflection))
            {
                reflection.Enabled = value && (isForce || _graphicLevel_planeReflection);
            }
        }
    }

    private static bool MirrorsOnlyHeroes(PlaneReflection reflection) => reflection.CullingMask == Layers.Mask("Character");

    public void Find(SceneObject stage)
    {
        _planeReflections = [.. stage.GetAllInChildren<PlaneReflection>(includeInactive: true)];
        foreach (var reflection in _planeReflections.Where(MirrorsOnlyHeroes))
        {
            reflection.Enabled = false;
        }
    }
}
