namespace Vay;

/// <summary>The boost points that a player has once those regained over time are counted.</summary>
/// <param name="Points">Stored plus regained points.</param>
/// <param name="Cap">Points come back only up to this number.</param>
/// <param name="SecondsToNext">Until the next point; meaningless at the cap.</param>
public readonly record struct BoostRecovery(int Points, int Cap, int SecondsToNext)
{
    public bool IsRecovering => Points < Cap;

    public static int CapFor(bool isPrime) => CommonInfoModel.GetInt(isPrime ? "BOOST_POINT_PRIME_REC_MAX" : "BOOST_POINT_REC_MAX");

    /// <summary>The player's points at this moment.</summary>
    public static BoostRecovery Now()
    {
        var player = PlayerController.Player.PlayerInfoUseCase;
        var minutesEach = CommonInfoModel.GetInt(player.IsPrime ? "BOOST_POINT_PRIME_REC_MIN" : "BOOST_POINT_REC_MIN");
        return After(PlayerInfoModel.Get().BoosterPoint, CapFor(player.IsPrime), minutesEach, TimeUtils.GetCurrentAppDto() - player.BoostPointRecoveryDt);
    }

    /// <summary>Points above the cap stay. A clock that runs behind takes nothing away.</summary>
    public static BoostRecovery After(int stored, int cap, int minutesEach, TimeSpan elapsed)
    {
        var period = Math.Max(1, minutesEach) * 60.0;
        var seconds = Math.Max(0, elapsed.TotalSeconds);
        var regained = stored < cap ? (int)Math.Min(Math.Floor(seconds / period), cap - stored) : 0;
        return new BoostRecovery(stored + regained, cap, (int)(period - seconds % period));
    }
}
