namespace Tempolane.Engine;

/// <summary>Reports when its object has been held for a while, and again and again after that if asked to. Real time counts.</summary>
public sealed class HoldDetector : Component, IPointerPress, IPointerRelease
{
    private double _due = double.PositiveInfinity;

    /// <summary>Seconds until the first report.</summary>
    [FromScene(Optional = true)]
    public float Seconds { get; set; } = 0.5f;

    /// <summary>Seconds between further reports; 0 reports once a press.</summary>
    [FromScene(Optional = true)]
    public float RepeatSeconds { get; set; }

    [FromScene(Optional = true)]
    public ControlEvent Held { get; } = new();

    public void OnPointerPress(PointerEvent pointer) => _due = GameTime.RealNow + Seconds;

    public void OnPointerRelease(PointerEvent pointer) => _due = double.PositiveInfinity;

    protected override void OnDisable() => _due = double.PositiveInfinity;

    protected internal override void OnUpdate()
    {
        if (GameTime.RealNow >= _due)
        {
            _due = RepeatSeconds > 0 ? Math.Max(_due + RepeatSeconds, GameTime.RealNow) : double.PositiveInfinity;
            Held.Raise();
        }
    }
}
