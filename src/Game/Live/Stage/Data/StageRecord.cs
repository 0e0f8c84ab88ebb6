using Vay.SLAEditor;

namespace Vay.BeatSync;

/// <summary>An untimed record whose fields are values or shared references, so that a field-by-field copy is a full one.</summary>
public abstract class StageRecord : DeepCopyObject
{
    public override DeepCopyObject DeepCopy() => (DeepCopyObject)MemberwiseClone();
}
