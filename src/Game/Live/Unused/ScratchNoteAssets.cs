namespace Vay.Ingame;

/// <summary>The look of a scratch. Such notes are drawn by the lane alone.</summary>
public sealed class ScratchNoteAsset : RangeNoteAssetBase, IScratchNoteAsset
{
    public override NoteData.Type Type => NoteData.Type.Scratch;

    public void SetIsScratching(bool isScratching)
    {
    }
}

public sealed class ScratchNoteEndAsset : RangeNoteEndAssetBase;
