using Tempolane.Engine;

namespace Vay;

/// <summary>Shows a sign on a cover that stays for longer than a moment.</summary>
public sealed partial class CoverSign : Component
{
    private const double PatientSeconds = 0.6;

    [FromScene] private Graphic _cover;
    [FromScene] private SceneObject _sign;
    private double _coveredAt = double.MaxValue;

    protected override void OnUpdate()
    {
        _coveredAt = _cover.Alpha < 1 ? double.MaxValue : Math.Min(_coveredAt, GameTime.RealNow);
        _sign.SetActive(GameTime.RealNow - _coveredAt >= PatientSeconds);
    }
}
