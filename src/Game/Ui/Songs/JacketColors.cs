using Tempolane.Engine;

namespace Vay;

/// <summary>Gives a ground the colours of a jacket as soon as that has loaded.</summary>
public sealed partial class JacketColors : Component
{
    [FromScene] private UIImage _jacket;
    [FromScene] private Image _ground;

    private Sprite? _taken;
    private Sprite? _painted;

    protected override void OnUpdate()
    {
        if (_jacket.Sprite is not { } sprite || sprite == _taken)
        {
            return;
        }

        // Before the jacket is drawn for the first time, while its pixels are still there.
        _taken = sprite;
        using var wash = new ColorWash();
        wash.Take(sprite);
        var old = _painted;
        _painted = wash.Paint(1);
        _ground.Sprite = _painted;
        _ground.Object.SetActive(true);
        old?.Dispose();
    }

    protected override void OnDestroy() => _painted?.Dispose();
}
