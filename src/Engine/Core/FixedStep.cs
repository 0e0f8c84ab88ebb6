namespace Tempolane.Engine;

/// <summary>Cuts frame times into steps of equal length, so that a simulation behaves the same at every frame rate.</summary>
public struct FixedStep
{
    /// <summary>The usual length of a step in seconds.</summary>
    public const float Seconds = 0.02f;

    private double _left;

    /// <summary>Adds a frame's time and returns how many whole steps are due.</summary>
    public int Advance(float seconds, float step = Seconds)
    {
        _left += seconds;
        var due = (int)(_left / step + 1e-4);
        _left -= due * (double)step;
        return due;
    }
}
