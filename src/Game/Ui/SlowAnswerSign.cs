using Tempolane.Engine;
using Vay.Network;

namespace Vay;

/// <summary>Says that the game waits for the server, once an answer takes longer than a moment. Nothing can be pressed meanwhile.</summary>
public sealed partial class SlowAnswerSign : Component
{
    private const double PatientSeconds = 1;

    [FromScene] private SceneObject _sign;
    private double _askedAt = double.MaxValue;

    protected override void OnFirstFrame()
    {
        if (GameHttp.Exists)
        {
            GameHttp.I.OnBusy += OnBusy;
        }
    }

    protected override void OnUpdate() => _sign.SetActive(GameTime.RealNow - _askedAt >= PatientSeconds);

    protected override void OnDestroy()
    {
        if (GameHttp.Exists)
        {
            GameHttp.I.OnBusy -= OnBusy;
        }
    }

    /// <summary>The pause before another attempt and the attempt itself count as one wait.</summary>
    private void OnBusy(bool isBusy) => _askedAt = isBusy ? Math.Min(_askedAt, GameTime.RealNow) : double.MaxValue;
}
