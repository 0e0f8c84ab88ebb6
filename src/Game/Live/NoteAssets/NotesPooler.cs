using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Owns the objects that show the notes of a live.</summary>
public sealed partial class NotesPooler : Component
{
    /// <summary>The parent of everything that stands on the lane.</summary>
    public Transform? Note3DContainer => null;

    public void Initialize()
    {
    }

    /// <summary>None for a kind of note that nothing shows.</summary>
    public NoteAssetBase? GetNoteObject(NoteData.Type type, int assetIndex) => null;

    public void ReturnNoteObject(NoteAssetBase obj)
    {
    }

    public void ReturnAll()
    {
    }
}
