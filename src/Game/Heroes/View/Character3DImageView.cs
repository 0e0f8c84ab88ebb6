using System.Numerics;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Lies over the picture of a hero: a drag turns the hero, a tap is reported to the screen.</summary>
public sealed class Character3DImageView : Component, IDragBegin, IDrag, IDragEnd, IDragChoice
{
    private const float DegreesPerPixel = 0.15f;

    private readonly Subject<float> _onOnRotateSubject = new();
    private readonly Subject<Unit> _onTappedSubject = new();

    /// <summary>On this object or below it, so that its drags arrive here.</summary>
    [FromScene] private UIButton _tapButton = null!;
    [FromScene(Optional = true)] private Character3DModel? _characterModel;
    [FromScene(Optional = true)] private bool _rotateEnabled = true;
    private Vector2 lastPosition;
    private bool _isDrag;
    private bool _isDoingReaction;

    public Observable<Unit> OnTappedAsObservable() => _onTappedSubject;

    /// <summary>The pixels of each drag step, positive to the left.</summary>
    public Observable<float> OnRotateAsObservable() => _onOnRotateSubject;

    public void ChangeRotateEnabled(bool enabled) => (_rotateEnabled, _isDrag) = (enabled, _isDrag && enabled);

    public void ChangeDoingReaction(bool doing) => _isDoingReaction = doing;

    public void Rotate(float value) => _characterModel?.Rotate(value * DegreesPerPixel);

    public void ResetRotate() => _characterModel?.ResetRotate();

    /// <summary>A hero who cannot be turned leaves drags to whatever lies around the picture.</summary>
    bool IDragChoice.TakesDrag(Vector2 way) => _rotateEnabled;

    void IDragBegin.OnDragBegin(PointerEvent pointer)
    {
        if (_rotateEnabled)
        {
            (_isDrag, lastPosition) = (true, pointer.PressPosition);
        }
    }

    void IDrag.OnDrag(PointerEvent pointer)
    {
        var step = lastPosition.X - pointer.Position.X;

        // Also while the hero may not turn, or it would jump when the reaction ends.
        lastPosition = pointer.Position;
        if (_rotateEnabled && !_isDoingReaction)
        {
            Rotate(step);
            _onOnRotateSubject.OnNext(step);
        }
    }

    void IDragEnd.OnDragEnd(PointerEvent pointer) => _isDrag = false;

    protected override void OnFirstFrame() => _tapButton.OnAcceptedClickAsObservable().Where(_ => !_isDrag).Subscribe(_onTappedSubject.OnNext).AddTo(this);

    protected override void OnDestroy()
    {
        _onOnRotateSubject.OnCompleted();
        _onTappedSubject.OnCompleted();
    }
}

/// <summary>Marks the flat picture of a hero; it has no behaviour.</summary>
public sealed class Character2DImageView : Component;
