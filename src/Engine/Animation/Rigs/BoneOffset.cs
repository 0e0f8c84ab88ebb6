using System.Numerics;

namespace Tempolane.Engine;

/// <summary>Turns a bone on top of its animation. A bone that no clip moved since the last frame is not turned twice.</summary>
internal struct BoneOffset
{
    private Quaternion _animated;
    private Quaternion _written;

    /// <summary>Takes the last offset back, unless a clip has replaced it already.</summary>
    public void Restore(Transform bone)
    {
        if (bone.LocalRotation == _written)
        {
            bone.LocalRotation = _animated;
        }

        _animated = bone.LocalRotation;
    }

    public void Turn(Transform bone, Quaternion offset)
    {
        bone.LocalRotation = _animated * offset;
        _written = bone.LocalRotation;
    }
}
