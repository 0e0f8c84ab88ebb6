/*
 * Holds the optional meshes of a face and lets derived classes write one blend-shape weight to six
 * of them at once; the face mesh itself is left to the caller.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>A face made of up to seven meshes that carry the same blend shapes.</summary>
public abstract class FaceParts : Component
{
    [FromScene(Optional = true)] public SkinnedMesh? eyebrows;
    [FromScene(Optional = true)] public SkinnedMesh? face;
    [FromScene(Optional = true)] public SkinnedMesh? iris_L;
    [FromScene(Optional = true)] public SkinnedMesh? iris_R;
    [FromScene(Optional = true)] public SkinnedMesh? lowerTeeth;
    [FromScene(Optional = true)] public SkinnedMesh? tongue;
    [FromScene(Optional = true)] public SkinnedMesh? upperTeeth;

    public int BSCount { get; private set; }

    /// <summary>
    /// Falls back to the face mesh where there are no eyebrows, and gives 0 without either.
    /// </summary>
    protected override void OnFirstFrame() => BSCount = (eyebrows ?? face)?.ShapeCount ?? 0;

    protected void SetOnPartsBesideFace(int shape, float weight)
    {
        foreach (var part in (ReadOnlySpan<SkinnedMesh?>)[eyebrows, iris_L, iris_R, lowerTeeth, tongue, upperTeeth])
        {
            part?.SetWeight(shape, weight);
        }
    }
}
