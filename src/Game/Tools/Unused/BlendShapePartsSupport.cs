/*
 * Writes the number of the displayed part to a material in every update, chosen by the weights of
 * a mesh's blend shapes. OnFirstFrame turns the shape names into indices once, and OnUpdate reads
 * weights by those indices. Without a mesh or a material both do nothing.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Tells a material which part to display, after the first blend shape that is fully on.</summary>
public sealed class BlendShapePartsSupport : Component
{
    private const float NoPart = 48;
    private const float FullWeight = 100;
    private static readonly int PartsNumId = ShaderProperty.Id("_PartsNum");

    [FromScene(Optional = true)] public SkinnedMesh? mesh;
    [FromScene(Optional = true)] public Material? material;
    [FromScene(Optional = true)] public List<DisplayParts> displayParts = [];

    public int BlendShapeCount { get; private set; }

    protected override void OnFirstFrame()
    {
        if (mesh != null && material != null)
        {
            BlendShapeCount = mesh.ShapeCount;
            displayParts.ForEach(part => part.BlendShapeNum = mesh.FindShape(part.BlendShapeName));
        }
    }

    protected override void OnUpdate()
    {
        if (mesh == null || material == null)
        {
            return;
        }

        foreach (var part in displayParts)
        {
            // Only a weight of exactly 100 counts, so 99.9 is passed over. When several shapes are
            // full, the earliest in the list wins.
            if (mesh.GetWeight(part.BlendShapeNum) == FullWeight)
            {
                material.SetFloat(PartsNumId, part.PartsNum);
                return;
            }
        }

        material.SetFloat(PartsNumId, NoPart);
    }

    [SceneData]
    public sealed class DisplayParts
    {
        public string BlendShapeName = "";
        public float PartsNum;
        public int BlendShapeNum;
    }
}
