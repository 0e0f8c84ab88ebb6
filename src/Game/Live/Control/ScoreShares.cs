namespace Vay.Ingame;

/// <summary>Decides when the room hears the player's score again: after a span, and only a new one.</summary>
internal sealed class ScoreShares
{
    private float _fTime;
    private int _oldScore;

    public float SpanSeconds { get; set; }

    /// <param name="seconds">Since the last call.</param>
    public bool IsDue(float seconds, int score)
    {
        _fTime += seconds;
        if (_fTime < SpanSeconds)
        {
            return false;
        }

        _fTime = 0;
        if (score == _oldScore)
        {
            return false;
        }

        _oldScore = score;
        return true;
    }
}
