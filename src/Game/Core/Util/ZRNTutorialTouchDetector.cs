using System.Numerics;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Lets the tutorial wait for a tap on an object.</summary>
public sealed class ZRNTutorialTouchDetector : Component, IPointerClick
{
    private readonly Subject<Unit> _subject = new();
    private Vector2 _point;
    private int _frame = -1;

    /// <summary>Where the mouse or a finger has tapped in this frame; none for Enter.</summary>
    public Vector2? TappedNow => GameTime.Frame == _frame ? _point : null;

    /// <summary>One value a tap; it completes with the object.</summary>
    public Observable<Unit> OnTouchedAsObservable() => _subject;

    public void OnPointerClick(PointerEvent pointer)
    {
        (_point, _frame) = (pointer.Position, KeyboardFocus.IsVisible ? -1 : GameTime.Frame);
        _subject.OnNext(Unit.Default);
    }

    protected override void OnDestroy() => _subject.Dispose();
}
