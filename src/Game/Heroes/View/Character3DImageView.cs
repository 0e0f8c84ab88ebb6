using System.Numerics;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Lies over the picture of a hero: a drag turns the hero, as left and right do while it has the focus, and a tap is reported to the screen.</summary>
public sealed class Character3DImageView : Component, IDragBegin, IDrag, IDragEnd, IDragChoice, IFocusKeys
{
    private const float DegreesPerPixel = 0.15f;
    private const float KeyPixelsPerSecond = 800;
    private const float ShortestKeySeconds = 0.15f;

    private readonly Subject<float> _onOnRotateSubject = new();
    private readonly Subject<Unit> _onTappedSubject = new();

    /// <summary>On this object or below it, so that its drags arrive here.</summary>
    [FromScene] private UIButton _tapButton;
    [FromScene(Optional = true)] private Character3DModel? _characterModel;
    [FromScene(Optional = true)] private bool _rotateEnabled = true;
    [FromScene(Optional = true)] private SceneObject? _figure;
    private Vector2 lastPosition;
    private bool _isDrag;
    private bool _isDoingReaction;
    private Key _turningKey;
    private float _turningSeconds;

    bool IFocusKeys.IsFocusable => _rotateEnabled;

    SceneObject? IFocusKeys.Figure => _figure;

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
        Turn(step);
    }

    void IDragEnd.OnDragEnd(PointerEvent pointer) => _isDrag = false;

    bool IFocusKeys.OnFocusKey(Key key)
    {
        if (!_rotateEnabled || key is not (Key.Left or Key.Right))
        {
            return false;
        }

        (_turningKey, _turningSeconds) = (key, ShortestKeySeconds);
        return true;
    }

    /// <summary>A short press turns the hero a little, a held key turns it on.</summary>
    protected override void OnUpdate()
    {
        if (_turningSeconds > 0)
        {
            Turn((_turningKey == Key.Left ? KeyPixelsPerSecond : -KeyPixelsPerSecond) * GameTime.Delta);
            _turningSeconds -= Input.IsDown(_turningKey) ? 0 : GameTime.Delta;
        }
    }

    protected override void OnFirstFrame() => _tapButton.OnAcceptedClickAsObservable().Where(_ => !_isDrag).Subscribe(_onTappedSubject.OnNext).AddTo(this);

    protected override void OnDestroy()
    {
        _onOnRotateSubject.OnCompleted();
        _onTappedSubject.OnCompleted();
    }

    /// <param name="step">Pixels, positive to the left.</param>
    private void Turn(float step)
    {
        if (_rotateEnabled && !_isDoingReaction)
        {
            Rotate(step);
            _onOnRotateSubject.OnNext(step);
        }
    }
}

/// <summary>Marks the flat picture of a hero; it has no behaviour.</summary>
public sealed class Character2DImageView : Component;
