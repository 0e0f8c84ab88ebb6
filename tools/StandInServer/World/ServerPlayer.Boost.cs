namespace Tempolane.StandIn;

// Boost points, which refill over time up to a limit.
public sealed partial class ServerPlayer
{
    [Kept("boostPoints")] private int _boostPoints;
    [Kept("boostRecoveryAt")] private long _boostRecoveryAt;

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

    /// <summary>Spent on lives that have not ended yet. A server that does not live to see their end gives them back at its next start.</summary>
    public int StakedBoostPoints { get; private set; }

    /// <summary>Unix seconds from which the next boost point is counted.</summary>
    public long BoostRecoveryAt
    {
        get
        {
            RecoverBoostPoints();
            return _boostRecoveryAt;
        }
    }

    public void StakeBoostPoints(int count)
    {
        BoostPoints -= count;
        StakedBoostPoints += count;
    }

    /// <summary>The live has ended, or does not come about.</summary>
    public void SettleBoostPoints(int count, bool isReturned)
    {
        StakedBoostPoints -= count;
        BoostPoints += isReturned ? count : 0;
    }

    private void RecoverBoostPoints()
    {
        // A computer's clock may have been ahead for a while.
        _boostRecoveryAt = Math.Min(_boostRecoveryAt, _server.Now);
        if (_boostRecoveryAt < PrimeEndAt)
        {
            RecoverBoostPoints(isPrime: true, Math.Min(PrimeEndAt, _server.Now));
        }

        if (PrimeEndAt <= _server.Now)
        {
            _boostRecoveryAt = Math.Max(_boostRecoveryAt, PrimeEndAt);
            RecoverBoostPoints(isPrime: false, _server.Now);
        }
    }

    private void RecoverBoostPoints(bool isPrime, long now)
    {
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
