/*
 * Links blend shape weights to replacement faces, extra parts and cheek values. The first frame
 * looks up a shape number for each used entry by name; every update then reads the weights, lets
 * Swap switch objects for entries with UseUnique_mesh, and sums the cheek values into power and
 * offset. These sums and partsList start afresh each frame.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Swaps a special face in while a blend shape of the normal one is at full weight.</summary>
public sealed class facialLink : Component
{
    [FromScene(Optional = true)] public SkinnedMesh? mesh;
    [FromScene(Optional = true)] public Material? mat;
    [FromScene(Optional = true)] public float defaultMatValue;
    [FromScene(Optional = true)] public List<UniqueFace> uniqueFace = [];
    /// <summary>
    /// Parts requested by a full entry in this frame, so that a later entry sharing the object does
    /// not hide it again.
    /// </summary>
    private readonly List<SceneObject> partsList = [];

    /// <summary>The names are the endings of shape names.</summary>
    public enum PARTS { _Mouth, _Eye, _Eyebrow }

    public int FaceCount { get; private set; }

    /// <summary>The cheek strength of the faces shown in this frame.</summary>
    public float power { get; private set; }

    public float offset { get; private set; }

    public void setuniqueFaceList(int index, int shape) => uniqueFace[index].BlendShapeNum = shape;

    protected override void OnFirstFrame()
    {
        // Zero without a mesh, which keeps both loops away from it. The count is fixed here, so
        // uniqueFace must not shrink afterwards.
        FaceCount = mesh == null ? 0 : uniqueFace.Count;
        for (var i = 0; i < FaceCount; i++)
        {
            var entry = uniqueFace[i];
            string[] names = [$"blend.{entry.unique_face?.Name}{entry.Link_Unique_Parts}", $"blend.{entry.cheek_face}{entry.Link_Unique_Parts}", $"blend.{entry.cheek_face}"];
            // The highest shape number among the three names wins, not the first name: 4 and 9
            // give 9. If the highest is negative, the entry keeps the number set in the scene.
            if (entry.IsUsed && names.Max(mesh!.FindShape) is >= 0 and var shape)
            {
                setuniqueFaceList(i, shape);
            }
        }
    }

    protected override void OnUpdate()
    {
        (power, offset) = (0, 0);
        partsList.Clear();
        for (var i = 0; i < FaceCount; i++)
        {
            if (uniqueFace[i] is { IsUsed: true } entry)
            {
                var weight = mesh!.GetWeight(entry.BlendShapeNum) / 100;
                // Weights run to 100, so 50 gives a share of 0.5. An entry that swaps contributes
                // 1 at exactly full weight and 0 otherwise.
                var share = !entry.UseUnique_mesh ? weight : Swap(entry, weight == 1) ? 1 : 0;
                if (mat != null && entry.UseCheek)
                {
                    (power, offset) = (power + share * entry.CheekPower, offset + share * entry.CheekPowerOffset);
                }
            }
        }
    }

    private bool Swap(UniqueFace entry, bool isFull)
    {
        // Acts only while the shape is full or the special face is still showing. An idle entry
        // therefore does not bring back the normal mesh that another entry has hidden.
        if (entry.unique_face is { } special && (isFull || special.ActiveSelf))
        {
            special.SetActive(isFull);
            mesh!.Object.SetActive(!isFull);
        }

        if (entry.unique_parts is { } parts)
        {
            if (isFull)
            {
                partsList.Add(parts);
            }

            parts.SetActive(partsList.Contains(parts));
        }

        return isFull;
    }

    [SceneData]
    public sealed class UniqueFace
    {
        public SceneObject? unique_face;
        public string cheek_face = "";
        public SceneObject? unique_parts;
        public PARTS Link_Unique_Parts;
        public bool UseUnique_mesh;
        public bool UseCheek;
        public float CheekPower;
        public float CheekPowerOffset;
        public int BlendShapeNum;

        /// <summary>
        /// Parts alone do not make an entry used; it needs a special face or a cheek name, or both
        /// loops pass over it.
        /// </summary>
        internal bool IsUsed => unique_face != null || cheek_face.Length > 0;
    }
}
