namespace Vay.Ingame;

public partial class ChartPlayer
{
    /// <summary>Who plays the notes. With <see cref="Casual"/> and <see cref="UpDown"/> it is the player.</summary>
    public enum PlayMode
    {
        Casual,

        /// <summary>Hits every note perfectly.</summary>
        APAuto,

        /// <summary>The player's own auto button.</summary>
        Auto,
        UpDown,

        /// <summary>Hits every note, none perfectly.</summary>
        FCFAuto,
    }

    /// <summary>Offered by the debug settings only; the live does not branch on it.</summary>
    public enum HoldNoteEndTiming
    {
        Normal,
        MasterBorder,
        QB1,
        QB2,
    }
}
