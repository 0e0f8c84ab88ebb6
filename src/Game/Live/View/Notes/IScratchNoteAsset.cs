namespace Vay.Ingame;

/// <summary>Hears whether the press on a scratch note is moving.</summary>
public interface IScratchNoteAsset
{
    void SetIsScratching(bool isScratching);
}
