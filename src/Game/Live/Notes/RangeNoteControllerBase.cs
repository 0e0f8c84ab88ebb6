namespace Vay.Ingame;

/// <summary>A note that lasts. Its head is judged first, then what lies inside of it.</summary>
public abstract partial class RangeNoteControllerBase : NoteControllerBase
{
    public RangeNoteAssetBase? RangeAsset { get; private set; }

    public override void Setup(NoteAssetBase? asset, NoteData noteData, ChartPlayer owner)
    {
        base.Setup(asset, noteData, owner);
        RangeAsset = asset as RangeNoteAssetBase;
        ResetPoints(noteData);
    }

    /// <summary>Its head is reported with the press; only one that no hand reaches is certain before.</summary>
    public override void SoundAhead()
    {
        if (_currentGrade == Grade.None)
        {
            base.SoundAhead();
        }
    }

    protected override void Judgement()
    {
        base.Judgement();
        RangeAsset?.OnJudgedHead();
    }
}
