using System.Numerics;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Lets the tutorial wait for a tap on an object.</summary>
public sealed class ZRNTutorialTouchDetector : Component, IPointerClick
{
    private readonly Subject<Unit> _subject = new();
    private (int Frame, Vector2 Point) _tap;

    /// <summary>One value a tap; it completes with the object.</summary>
    public Observable<Unit> OnTouchedAsObservable() => _subject;

    /// <summary>Whether the tap of this frame was aimed at a rectangle below. Enter aims at nothing.</summary>
    public bool HasMeant(RectTransform rect) => _tap.Frame == GameTime.Frame && !KeyboardFocus.IsVisible && rect.Area.Contains(UiRay.ToLocal(rect, _tap.Point));

    public void OnPointerClick(PointerEvent pointer)
    {
        _tap = (GameTime.Frame, pointer.Position);
        _subject.OnNext(Unit.Default);
    }

    protected override void OnDestroy() => _subject.Dispose();
}
