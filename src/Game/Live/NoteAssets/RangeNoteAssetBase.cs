namespace Vay.Ingame;

/// <summary>A note that lasts: a head, and an object at its end.</summary>
public abstract partial class RangeNoteAssetBase : NoteAssetBase
{
    public void OnJudgedHead()
    {
    }
}
