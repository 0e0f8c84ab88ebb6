using Tempolane.Engine;

namespace Vay;

/// <summary>Slides the invite notice in and out, and turns a quick upward drag into a dismissal.</summary>
public sealed partial class ZRNInviteHeaderNoticeMoveAnimation : Component, IPointerPress, IPointerRelease, IDragBegin, IDrag, IDragEnd
{
    [FromScene] private AlphaGroup _canvasGroup;

    private ZRNInviteHeaderNoticeSettings _settings = new();
    private AnimState _animState;
    private float _originY;
    private float _beginDragY;
    private float _animTime;
    private double _beginDragRealtime;
    private bool _isPointerDown;

    public enum AnimState { NotShown, Showing, Shown, Hiding }

    /// <summary>Whether touches may hold, drag and swipe the notice.</summary>
    public bool EnablePointer { get; set; }

    public Action? OnShown { get; set; }

    public Action? OnHided { get; set; }

    /// <summary>Answers whether <see cref="OnHided"/> follows.</summary>
    public Func<bool>? OnSwipeUp { get; set; }

    public bool IsAnimating => _animState is AnimState.Showing or AnimState.Hiding;

    public bool IsFullyShown => _animState == AnimState.Shown;

    public bool IsFullyHided => _animState == AnimState.NotShown;

    private float Y { get => Rect.AnchoredPosition.Y; set => Rect.AnchoredPosition = Rect.AnchoredPosition with { Y = value }; }

    public void Init(ZRNInviteHeaderNoticeSettings settings)
    {
        (_settings, _originY, EnablePointer) = (settings, Y, true);
        ChangeState(AnimState.NotShown, callback: false);
    }

    public void Show()
    {
        if (_animState is AnimState.NotShown or AnimState.Hiding)
        {
            Object.SetActive(true);
            Begin(AnimState.Showing);
        }
    }

    public void Hide()
    {
        if (_animState is AnimState.Showing or AnimState.Shown)
        {
            Begin(AnimState.Hiding);
        }
    }

    public void Dismiss() => ChangeState(AnimState.NotShown, OnSwipeUp?.Invoke() ?? true);

    public void OnPointerPress(PointerEvent pointer) => _isPointerDown = EnablePointer;

    public void OnPointerRelease(PointerEvent pointer) => _isPointerDown = false;

    public void OnDragBegin(PointerEvent pointer) => (_beginDragY, _beginDragRealtime) = (Y, GameTime.RealNow);

    public void OnDrag(PointerEvent pointer)
    {
        if (EnablePointer)
        {
            Y = _beginDragY + Math.Max(0, RiseOf(pointer));
        }
    }

    public void OnDragEnd(PointerEvent pointer)
    {
        if (EnablePointer && RiseOf(pointer) >= _settings.SwipePixelThreshold && GameTime.RealNow - _beginDragRealtime <= _settings.SwipeTimeThreshold)
        {
            Dismiss();
        }
        else if (IsFullyShown)
        {
            Y = _originY;
        }
    }

    protected override void OnUpdate()
    {
        if (!IsAnimating || _isPointerDown)
        {
            return;
        }

        _animTime += GameTime.Delta;
        var progress = _animTime / _settings.AnimationTime;
        var isShowing = _animState == AnimState.Showing;
        if (progress >= 1)
        {
            ChangeState(isShowing ? AnimState.Shown : AnimState.NotShown, callback: true);
        }
        else
        {
            Place(isShowing ? progress : 1 - progress);
        }
    }

    private float RiseOf(PointerEvent pointer) => pointer.In((RectTransform)Rect.Parent!).Y - UiRay.ToLocal((RectTransform)Rect.Parent!, pointer.PressPosition).Y;

    /// <summary>A running slide reverses from where it stands.</summary>
    private void Begin(AnimState state) => (_animTime, _animState) = (IsAnimating ? _settings.AnimationTime - _animTime : 0, state);

    private void Place(float shown) => (Y, _canvasGroup.Alpha) = (_originY + _settings.YDeltaPositionCurve.Evaluate(shown), _settings.AlphaCurve.Evaluate(shown));

    private void ChangeState(AnimState state, bool callback)
    {
        (_animState, _animTime, _isPointerDown) = (state, 0, false);
        Place(IsFullyShown ? 1 : 0);
        Object.SetActive(IsFullyShown);
        if (callback)
        {
            (IsFullyShown ? OnShown : OnHided)?.Invoke();
        }
    }
}
