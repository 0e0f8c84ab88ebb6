using Tempolane.Engine;

namespace Vay;

/// <summary>Stops a tween when the scope that awaits it is left, however that happens.</summary>
public readonly struct TweenKiller(Tween? tween, bool complete = false) : IDisposable
{
    private readonly Tween? _tween = tween;
    private readonly bool _complete = complete;

    public void Dispose() => _tween?.Stop(_complete);
}
