namespace Vay.SongSelect;

public static partial class Utils
{
    /// <summary>The steps of the live tutorial.</summary>
    public enum LiveTutorialProgress
    {
        NotStarted,
        SongSellect,
        LivePrepareFirstHalf,
        DeckEdit,
        LivePrepareSecondHalf,
        Finished,
    }
}
