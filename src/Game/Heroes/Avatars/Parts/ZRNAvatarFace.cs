using Tempolane.Engine;

namespace Vay.ZRNAvatar;

/// <summary>A face with its expressions, and the bare body that goes with it. Its colour is that of the eyes.</summary>
public sealed partial class ZRNAvatarFace : ZRNAvatarColorPartsController
{
    [FromScene(Optional = true)] private Sprite? _headBaseSprite;
    [FromScene(Optional = true)] private Sprite? _bodyBaseSprite;
    [FromScene(Optional = true)] private Sprite? _frontArmBaseSprite;
    [FromScene(Optional = true)] private Sprite? _backArmBaseSprite;
    [FromScene(Optional = true)] private Sprite? _frontLegBaseSprite;
    [FromScene(Optional = true)] private Sprite? _backLegBaseSprite;

    /// <summary>The types under which the pictures of an expression stand.</summary>
    public static IReadOnlyList<string> FaceTypeStringTable { get; } = ["N", "S", "H", "G", "D"];

    internal Sprite? HeadBaseSprite => _headBaseSprite;

    internal Sprite? BodyBaseSprite => _bodyBaseSprite;

    internal Sprite? FrontArmBaseSprite => _frontArmBaseSprite;

    internal Sprite? BackArmBaseSprite => _backArmBaseSprite;

    internal Sprite? FrontLegBaseSprite => _frontLegBaseSprite;

    internal Sprite? BackLegBaseSprite => _backLegBaseSprite;

    public override void Initialize()
    {
        SetFaceId((int)FaceType.N);
        ApplyDirection();
        ApplyAdditionalType();
    }

    /// <summary>Unknown expressions show the plain one.</summary>
    public void SetFaceId(int faceId)
    {
        if (HasElements)
        {
            SelectAdditionalType(FaceTypeStringTable[faceId >= 0 && faceId < FaceTypeStringTable.Count ? faceId : 0]);
        }
    }
}
