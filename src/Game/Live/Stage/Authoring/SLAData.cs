using Tempolane.Engine;

namespace Vay.SLAEditor;

/// <summary>An entry of the stage's direction that begins at a music second.</summary>
public class SLAData : DeepCopyObject
{
    public float second;
    public float duration;

    public float EndSecond => second + duration;

    /// <summary>Copies every field that a file can set, also those of derived records.</summary>
    public override DeepCopyObject DeepCopy() => SceneCopy.DeepCopy(this);
}
