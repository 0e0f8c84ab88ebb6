using Tempolane.Engine;

namespace Vay;

/// <summary>A wave of light that runs over a row of dots for as long as it is shown: the game is at work.</summary>
public sealed partial class RunningLights : Component
{
    private const double RoundSeconds = 1.2;

    [FromScene] private List<Graphic> _dots;
    private double _shownAt;

    protected override void OnEnable() => _shownAt = GameTime.RealNow;

    protected override void OnUpdate()
    {
        var rounds = (GameTime.RealNow - _shownAt) / RoundSeconds;
        for (var i = 0; i < _dots.Count; i++)
        {
            _dots[i].Alpha = (float)(0.6 + 0.4 * Math.Cos((rounds - i / (double)_dots.Count) * Math.Tau));
        }
    }
}
