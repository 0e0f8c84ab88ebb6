namespace Vay.Ingame;

/// <summary>Shows how often a note still has to be tapped.</summary>
public interface IRepeatedlyNoteAsset
{
    int MaxTapCount { get; set; }

    void OnTapCountChanged(int currentTapCount, int maxTapCount);
}
