/*
 * Reads blend shape weights from a mesh on each update and switches scene objects to match. The
 * first frame turns each entry's shape name into an index. Each update then picks one entry at
 * full weight, which decides both the numbered object and the smoke.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Shows the object that belongs to the expression on a face; the first one when none does.</summary>
public sealed class FaceEffectUniqueSupport : Component
{
    private const float FullWeight = 100;

    [FromScene(Optional = true)] public SkinnedMesh? mesh;
    [FromScene(Optional = true)] public List<SceneObject> faceEffectObjects = [];
    [FromScene(Optional = true)] public SceneObject? faceSmokeEffectObject;
    [FromScene(Optional = true)] public List<FaceEffect> faceEffectList = [];

    /// <summary>
    /// Without a mesh the index is -1, which the update skips.
    /// </summary>
    protected override void OnFirstFrame() => faceEffectList.ForEach(effect => effect.BlendShapeNum = mesh?.FindShape(effect.BlendShapeName) ?? -1);

    protected override void OnUpdate()
    {
        if (mesh == null || faceEffectObjects.Count == 0 || faceSmokeEffectObject == null)
        {
            return;
        }

        FaceEffect? shown = null;
        foreach (var effect in faceEffectList)
        {
            // Once an entry is found the rest are skipped, so list order decides between two at
            // full weight. The comparison is exact: 99.9 does not count.
            shown ??= effect.BlendShapeNum >= 0 && mesh.GetWeight(effect.BlendShapeNum) == FullWeight ? effect : null;
        }

        for (var i = 0; i < faceEffectObjects.Count; i++)
        {
            // An EffectNum outside the list turns all of the objects off.
            faceEffectObjects[i].SetActive(i == (shown?.EffectNum ?? 0));
        }

        faceSmokeEffectObject.SetActive(shown is { SmokeFlag: true });
    }

    [SceneData]
    public sealed class FaceEffect
    {
        public string BlendShapeName = "";
        public int EffectNum;
        public bool SmokeFlag;
        [NonSerialized] public int BlendShapeNum = -1;
    }
}
