using Tempolane.Engine;

namespace Vay.BeatSync;

/// <summary>Halts what moves by the game's clock, and gives it its speed back.</summary>
internal sealed class HeldMovers
{
    private readonly List<(IPaced Mover, float Speed)> _held = [];

    public bool IsHolding { get; private set; }

    public void Hold(SceneObject stage, bool holds)
    {
        foreach (var (mover, speed) in _held)
        {
            mover.Speed = speed;
        }

        _held.Clear();
        IsHolding = holds;
        if (holds)
        {
            _held.AddRange(stage.GetAllInChildren<IPaced>().Select(mover => (mover, mover.Speed)));
            _held.ForEach(static held => held.Mover.Speed = 0);
        }
    }
}
