namespace Vay.Ingame;

/// <summary>Decides when the room hears the player's score again: after a span, and only a new one.</summary>
internal sealed class ScoreShares
{
    private float _fTime;
    private int _oldScore;

    /// <summary>The span in milliseconds.</summary>
    public float _sendScoreToServerTime { get; set; }

    /// <param name="seconds">Since the last call.</param>
    public bool IsDue(float seconds, int score)
    {
        _fTime += seconds;
        if (_fTime < _sendScoreToServerTime / 1000)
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
