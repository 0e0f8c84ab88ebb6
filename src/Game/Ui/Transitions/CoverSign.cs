using Tempolane.Engine;

namespace Vay;

/// <summary>Three lights that run over a cover when it stays for longer than a moment: the game is at work.</summary>
public sealed partial class CoverSign : Component
{
    private const double PatientSeconds = 0.6;
    private const double RoundSeconds = 1.2;

    [FromScene] private Graphic _cover;
    [FromScene] private SceneObject _sign;
    [FromScene] private List<Graphic> _dots;
    private double _coveredAt = double.MaxValue;

    protected override void OnUpdate()
    {
        if (_cover.Alpha < 1)
        {
            _coveredAt = double.MaxValue;
            _sign.SetActive(false);
            return;
        }

        var now = GameTime.RealNow;
        _coveredAt = Math.Min(_coveredAt, now);
        var shownFor = now - _coveredAt - PatientSeconds;
        _sign.SetActive(shownFor >= 0);
        if (shownFor < 0)
        {
            return;
        }

        for (var i = 0; i < _dots.Count; i++)
        {
            var wave = Math.Cos((shownFor / RoundSeconds - i / (double)_dots.Count) * Math.Tau);
            _dots[i].Alpha = (float)(0.6 + 0.4 * wave);
        }
    }
}
