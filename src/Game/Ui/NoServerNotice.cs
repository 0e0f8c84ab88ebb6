using System.Numerics;
using R3;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

/// <summary>
/// Says that something needs a server, and that there is none: for a moment after the player asked for it, and as long as a
/// control that <see cref="NeedsServer"/> is pointed at. It stands beside that control, else at the top.
/// </summary>
public sealed partial class NoServerNotice : Component
{
    private const string TextId = "TXT_ERR@Network_Offline";
    private const float FadeSeconds = 0.15f;
    private const float Gap = 12;

    /// <summary>A pointer on its way to something else raises nothing.</summary>
    private const double PatienceSeconds = 0.3;
    private const double ForgetSeconds = 0.1;

    private static RectTransform? _control;
    private static double _pointedSince;
    private static double _pointedLast;

    [FromScene] private AlphaGroup _notice;
    [FromScene] private RichText _message;
    [FromScene(Optional = true)] private float _seconds = 2.5f;

    private Vector2 _restingPlace;
    private double _end;
    private bool _isBeside;

    static NoServerNotice() => Statics.OnReset(() => (_control, _pointedSince, _pointedLast) = (null, 0, 0));

    private static bool IsPointing => _control != null && GameTime.RealNow - _pointedLast < ForgetSeconds;

    /// <summary>
    /// Asked before anything is promised or confirmed: offline it is true, and the player reads why. The control that leads here
    /// carries <see cref="NeedsServer"/>.
    /// </summary>
    public static bool Refuses()
    {
        if (DebugSettingsAsset.IsOffline)
        {
            Messages.Publish(new NoServerMessage(""));
        }

        return DebugSettingsAsset.IsOffline;
    }

    /// <summary>Called in every frame in which the player looks at the control.</summary>
    internal static void PointTo(RectTransform control)
    {
        if (_control != control || !IsPointing)
        {
            (_control, _pointedSince) = (control, GameTime.RealNow);
        }

        _pointedLast = GameTime.RealNow;
    }

    /// <summary>Called as the control goes, so that its screen does not stay in memory.</summary>
    internal static void Leave(RectTransform control) => _control = _control == control ? null : _control;

    protected override void OnWake()
    {
        _notice.Alpha = 0;
        _restingPlace = _notice.Rect.AnchoredPosition;
        Messages.Receive<NoServerMessage>().Subscribe(_ => Show()).AddTo(this);
    }

    protected override void OnUpdate()
    {
        // Another screen has opened, over the control or in its place: beside nothing it would puzzle.
        if (_isBeside && (_control == null || !UiRay.Reaches(_control)))
        {
            (_isBeside, _end) = (false, 0);
        }

        var isExplaining = IsPointing && GameTime.RealNow - _pointedSince >= PatienceSeconds;
        if (isExplaining)
        {
            Place();
        }

        var alpha = Math.Clamp(_notice.Alpha + (isExplaining || GameTime.RealNow < _end ? 1 : -1) * GameTime.RealDelta / FadeSeconds, 0, 1);
        if (alpha != _notice.Alpha)
        {
            _notice.Alpha = alpha;
        }
    }

    /// <summary>A notice that is up stays up longer instead of beginning anew.</summary>
    private void Show()
    {
        _end = GameTime.RealNow + _seconds;
        Place();
    }

    /// <summary>On the side of the control that has more room, and inside the window. The texts come later than this object.</summary>
    private void Place()
    {
        _message.Text = MasterManager.GetText(TextId);
        _notice.Rect.AnchoredPosition = _restingPlace;
        _isBeside = IsPointing;
        if (!_isBeside)
        {
            return;
        }

        Span<Vector3> control = stackalloc Vector3[4], notice = stackalloc Vector3[4], window = stackalloc Vector3[4];
        _control!.WorldCorners(control);
        _notice.Rect.WorldCorners(notice);
        Rect.WorldCorners(window);
        var size = notice[2] - notice[0];
        var gap = Gap * size.Y / _notice.Rect.Height;
        var isBelow = control[0].Y + control[2].Y > window[0].Y + window[2].Y;
        var left = Math.Clamp((control[0].X + control[2].X - size.X) / 2, window[0].X + gap, window[2].X - gap - size.X);
        var bottom = isBelow ? control[0].Y - gap - size.Y : control[2].Y + gap;
        _notice.Transform.Position += new Vector3(left, bottom, 0) - notice[0] with { Z = 0 };
    }
}
