using System.Numerics;
using R3;
using Tempolane.Engine;

namespace Vay;

public enum TutorialMessageWindowPosition
{
    Top,
    TopCenter,
    Center,
    CenterBottom,
    Bottom,
}

/// <summary>
/// The overlay through which tutorials guide the player: a dimming mask with a hole, an arrow, a message window and a touch catcher.
/// The screens' scripts drive it step by step.
/// </summary>
public sealed class ZRNTutorialNavigator : Component
{
    private const double MaskFadeSeconds = 1;

    [FromScene] private ReverseMask _unmask;
    [FromScene(Optional = true)] private Sprite? _defaultUnmaskSprite;
    [FromScene(Optional = true)] private ImageKind _defaultUnmaskImageType = ImageKind.Sliced;
    [FromScene(Optional = true)] private float _defaultUnmaskRadius = 28;
    [FromScene] private AlphaGroup _maskCanvasGroup;
    [FromScene] private SceneObject _arrow;
    [FromScene] private ZRNTutorialMessageWindow _messageWindow;
    [FromScene] private List<Transform> _messageWindowPositionTransforms = [];
    [FromScene] private ZRNTutorialTouchDetector _touchDetector;
    [FromScene] private ReverseMask _touchArea;
    private TutorialMessageWindowPosition _messageWindowPosition = TutorialMessageWindowPosition.Center;
    private Tween? _maskTween;

    /// <summary>What the arrow points at, and where on it. None for an arrow that was placed once.</summary>
    private Transform? _arrowAnchor;
    private Func<Vector3>? _arrowTip;

    public ZRNTutorialMessageWindow MessageWindow => _messageWindow;

    public ZRNTutorialTouchDetector TouchDetector => _touchDetector;

    /// <summary>What the message asks to hold. It can be pressed as soon as the message says so, which counts as a touch.</summary>
    public Control? Holdable
    {
        get;
        set => _touchArea.Target = (field = value)?.Rect;
    }

    /// <summary>The hole takes the shape of an image's sprite or of a plate's corners.</summary>
    public void SetMaskFit(Graphic image)
    {
        if (image is Image picture)
        {
            SetMaskFit(picture.Rect, picture.Sprite, picture.Kind);
            return;
        }

        SetMaskFit(image.Rect);
        if (image is Plate plate)
        {
            _unmask.Radius = Math.Min(plate.Radius, Math.Min(plate.Rect.Width, plate.Rect.Height) / 2) + _unmask.Margin.Y;
        }
    }

    public void SetMaskFit(Button button)
    {
        if ((button.Face ?? button.Get<Graphic>()) is { } face && face.Rect == button.Rect)
        {
            SetMaskFit(face);
        }
        else
        {
            SetMaskFit(button.Rect);
        }
    }

    public void SetMaskFit(RectTransform rect) => SetMaskFit(rect, _defaultUnmaskSprite, _defaultUnmaskImageType);

    /// <summary>The hole follows the rectangle from now on. No sprite with the plain kind gives square corners.</summary>
    public void SetMaskFit(RectTransform rect, Sprite? sprite, ImageKind imageType)
    {
        _unmask.Target = rect;
        SetShape(sprite, imageType);
    }

    public void SetMaskArea(RectTransform rect, float scale) => SetMaskArea(rect, scale, _defaultUnmaskSprite, _defaultUnmaskImageType);

    /// <summary>Places the hole once; it does not follow the rectangle.</summary>
    public void SetMaskArea(RectTransform rect, float scale, Sprite? sprite, ImageKind imageType)
    {
        _unmask.PlaceOver(rect, scale);
        SetShape(sprite, imageType);
    }

    /// <summary>Keeps the arrow's tip on the anchor. Unturned, it points down.</summary>
    public void SetArrow(Transform anchor) => FollowWithArrow(anchor, () => anchor.Position);

    /// <summary>Keeps the arrow's tip in the middle of the rectangle's top edge.</summary>
    public void SetArrowOver(RectTransform rect) => FollowWithArrow(rect, () => rect.ToWorldPoint(new(rect.Area.Center.X, rect.Area.Top, 0)));

    public void SetArrow(float x, float y, float angle)
    {
        _arrowAnchor = null;
        PlaceArrow(new Vector3(x, y, 0), Quaternion.CreateFromAxisAngle(Vector3.UnitZ, float.DegreesToRadians(angle)));
    }

    public void HideArrow() => _arrow.SetActive(false);

    /// <summary>Does nothing while any fade of the mask runs.</summary>
    public Task ShowMask(CancellationToken cancellationToken = default) => FadeMaskAsync(isShown: true, cancellationToken);

    public Task HideMask(CancellationToken cancellationToken = default) => FadeMaskAsync(isShown: false, cancellationToken);

    public void ShowMaskImmediate() => SetMask(isShown: true);

    public void HideMaskImmediate() => SetMask(isShown: false);

    public void SetMessageWindowPosition(TutorialMessageWindowPosition position)
    {
        if (position != _messageWindowPosition)
        {
            _messageWindowPosition = position;
            _messageWindow.RectTransform.SetParent(_messageWindowPositionTransforms[(int)position], keepWorldPlace: false);
        }
    }

    /// <summary>Completes with the next click on the touch detector.</summary>
    public Task WaitTouchedAsync(CancellationToken cancellationToken = default)
    {
        var touches = _touchDetector.OnTouchedAsObservable();
        return Holdable switch
        {
            null => NextAsync(touches, _touchDetector, cancellationToken),
            { IsPressed: true } => Task.CompletedTask,
            var control => NextAsync(touches.Merge(control.Pressed.AsObservable().AsUnitObservable()), _touchDetector, cancellationToken),
        };
    }

    /// <summary>Waits for a component's next event; cancelled when the component is destroyed, which is before its events end.</summary>
    internal static async Task NextAsync(Observable<Unit> events, Component source, CancellationToken cancellationToken)
    {
        using var either = CancellationTokenSource.CreateLinkedTokenSource(cancellationToken, source.DestroyToken);
        either.Token.ThrowIfCancellationRequested();
        await events.FirstAsync(either.Token);
    }

    public Task HideAllAsync(CancellationToken cancellationToken = default) => Task.WhenAll(_messageWindow.Close(cancellationToken), HideMask(cancellationToken));

    public async Task WaitTouchedAndHideAsync(CancellationToken cancellationToken = default)
    {
        await WaitTouchedAsync(cancellationToken);
        await HideAllAsync(cancellationToken);
    }

    /// <summary>A resized window moves what the arrow points at.</summary>
    protected override void OnLateUpdate()
    {
        if (_arrow.ActiveSelf && _arrowAnchor.IsAlive())
        {
            PlaceArrow(_arrowTip!(), _arrowAnchor.Rotation);
        }
    }

    private void FollowWithArrow(Transform anchor, Func<Vector3> tip)
    {
        (_arrowAnchor, _arrowTip) = (anchor, tip);
        PlaceArrow(tip(), anchor.Rotation);
    }

    private void SetShape(Sprite? sprite, ImageKind imageType)
    {
        // A sliced sprite keeps its corners at any size, which is what the mask's own rounded rectangle does.
        var isSliced = imageType == ImageKind.Sliced;
        _unmask.HoleSprite = isSliced ? null : sprite;
        _unmask.Radius = isSliced ? _defaultUnmaskRadius : 0;
    }

    private void PlaceArrow(Vector3 position, Quaternion rotation)
    {
        _arrow.SetActive(true);
        _arrow.Transform.Position = position;
        _arrow.Transform.Rotation = rotation;
    }

    private void SetMask(bool isShown)
    {
        _maskTween?.Stop();
        _maskTween = null;
        _maskCanvasGroup.Alpha = isShown ? 1 : 0;
        _maskCanvasGroup.TakesTouches = isShown;
    }

    private async Task FadeMaskAsync(bool isShown, CancellationToken cancellationToken)
    {
        var alpha = isShown ? 1 : 0;
        if (_maskTween is { IsAlive: true } || _maskCanvasGroup.Alpha == alpha)
        {
            return;
        }

        _maskCanvasGroup.TakesTouches |= isShown;
        _maskTween = Tween.Alpha(_maskCanvasGroup, alpha, MaskFadeSeconds).BoundTo(this);
        if (await TutorialFade.PlayAsync(_maskTween, cancellationToken))
        {
            SetMask(isShown);
        }
    }
}
