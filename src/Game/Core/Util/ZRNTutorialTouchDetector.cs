using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Lets the tutorial wait for a tap on an object.</summary>
public sealed class ZRNTutorialTouchDetector : Component, IPointerClick
{
    private readonly Subject<Unit> _subject = new();

    /// <summary>One value a tap; it completes with the object.</summary>
    public Observable<Unit> OnTouchedAsObservable() => _subject;

    public void OnPointerClick(PointerEvent pointer) => _subject.OnNext(Unit.Default);

    protected override void OnDestroy() => _subject.Dispose();
}
