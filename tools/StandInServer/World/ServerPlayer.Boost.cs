namespace Tempolane.StandIn;

// Boost points, which refill over time up to a limit.
public sealed partial class ServerPlayer
{
    private int _boostPoints;
    private long _boostRecoveryAt;

    public int BoostPoints
    {
        get
        {
            RecoverBoostPoints();
            return _boostPoints;
        }
        set
        {
            RecoverBoostPoints();
            _boostPoints = value;
        }
    }

    /// <summary>Unix seconds from which the next boost point is counted.</summary>
    public long BoostRecoveryAt
    {
        get
        {
            RecoverBoostPoints();
            return _boostRecoveryAt;
        }
    }

    private void RecoverBoostPoints()
    {
        var now = _server.Now;
        var isPrime = PrimeEndAt > now;
        var limit = _server.Tables.Int(isPrime ? "BOOST_POINT_PRIME_REC_MAX" : "BOOST_POINT_REC_MAX");
        var interval = 60 * _server.Tables.Int(isPrime ? "BOOST_POINT_PRIME_REC_MIN" : "BOOST_POINT_REC_MIN");
        while (_boostPoints < limit && _boostRecoveryAt + interval <= now)
        {
            _boostPoints++;
            _boostRecoveryAt += interval;
        }

        if (_boostPoints >= limit)
        {
            _boostRecoveryAt = now;
        }
    }
}
