namespace Vay;

/// <summary>The boost points that a player has once those regained over time are counted.</summary>
/// <param name="Points">Stored plus regained points.</param>
/// <param name="Cap">Points come back only up to this number.</param>
/// <param name="SecondsToNext">Until the next point; meaningless at the cap.</param>
public readonly record struct BoostRecovery(int Points, int Cap, int SecondsToNext)
{
    public bool IsRecovering => Points < Cap;

    public static int CapFor(bool isPrime) => CommonInfoModel.GetInt(isPrime ? "BOOST_POINT_PRIME_REC_MAX" : "BOOST_POINT_REC_MAX");

    public static int MinutesEachFor(bool isPrime) => CommonInfoModel.GetInt(isPrime ? "BOOST_POINT_PRIME_REC_MIN" : "BOOST_POINT_REC_MIN");

    /// <summary>The player's points at this moment.</summary>
    public static BoostRecovery Now()
    {
        var player = PlayerController.Player.PlayerInfoUseCase;
        var (stored, since, now) = (PlayerInfoModel.Get().BoosterPoint, player.BoostPointRecoveryDt, TimeUtils.GetCurrentAppDto());
        var endOfMembership = ServerDateTime.ToAppDateTime(PlayerInfoModel.Get().PrimeEndDt);
        var wasMember = PlayerInfoModel.Get().PrimeEndDt > 0 && !player.IsPrime;
        if (wasMember && since < endOfMembership && endOfMembership < now)
        {
            // What came back for a member stays when the membership ends.
            (stored, since) = (After(stored, CapFor(isPrime: true), MinutesEachFor(isPrime: true), endOfMembership - since).Points, endOfMembership);
        }

        return After(stored, CapFor(player.IsPrime), MinutesEachFor(player.IsPrime), now - since);
    }

    /// <summary>Takes over what the server has counted: the points, and since when the next one is on its way.</summary>
    public static void Set(int points, long since) =>
        (PlayerInfoModel.Get().BoosterPoint, PlayerController.Player.PlayerInfoUseCase.BoostPointRecoveryDt) = (points, ServerDateTime.ToAppDateTime(since));

    /// <summary>Adds to what the player has now. More stored points alone would leave less room for those that have come back.</summary>
    public static void Add(int points)
    {
        var now = Now();
        var untilNext = now.SecondsToNext - 60 * MinutesEachFor(PlayerController.Player.PlayerInfoUseCase.IsPrime);
        Set(now.Points + points, ServerDateTime.UtcNowSeconds + untilNext);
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
