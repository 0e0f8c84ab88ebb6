namespace Vay;

/// <summary>The stored state of the membership notice: once in the last day before the end, and once after it.</summary>
public static class PrimeAlert
{
    public const int None = 0;
    public const int WarnedBeforeEnd = 1;
    public const int EndPending = 2;
    public const int EndChanged = 3;
    private const long WarningSeconds = 24 * 60 * 60;

    public enum Notice { None, BeforeEnd, AfterEnd }

    /// <summary>The state to store and the notice to show. Times are Unix seconds.</summary>
    public static (int State, Notice Notice) Advance(int state, bool isPrime, long end, long now)
    {
        var notice = Notice.None;
        if (state >= EndChanged && !isPrime)
        {
            state = None;
        }

        if (state >= EndPending && now >= end - WarningSeconds)
        {
            (state, notice) = (WarnedBeforeEnd, Notice.BeforeEnd);
        }

        return state == WarnedBeforeEnd && !isPrime ? (None, Notice.AfterEnd) : (state, notice);
    }

    /// <summary>Notes that the end of the membership has changed, so that the player is told once.</summary>
    public static void CheckEnd()
    {
        var player = PlayerInfoModel.Get();
        if (player.PrimeEndDt != player.LastCheckPrimeDate)
        {
            player.LastCheckPrimeDate = player.PrimeEndDt;
            player.isNeedPrimeMemberAlertRead = EndChanged;
        }
    }
}
