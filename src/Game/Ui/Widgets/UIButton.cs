using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>
/// The button that screens subscribe to. Its accepted streams pass an event only while the screen-wide input guard is down,
/// and may raise that guard and play the button's sound before the subscriber runs.
/// </summary>
public partial class UIButton : Button
{
    private const int _defaultRepeatSpan = 250;
    private const float _defaultInterval = 1.0f;
    private const float _defaultThreshold = 0.2f;

    [FromScene(Optional = true)] private SystemSe _buttonSE;
    [FromScene(Optional = true)] private UIText? _uiText;
    [FromScene(Optional = true)] private UITextPro? _uiTextPro;
    private PressTimer? _timer;

    public string? Label
    {
        get => _uiTextPro.Alive()?.Text ?? _uiText.Alive()?.Text;
        set => SetButtonText(value ?? "");
    }

    /// <summary>How much of a long press is over, from 0 to 1.</summary>
    public float HoldShare => Interactable && _timer != null ? _timer.HoldShare : 0;

    private static bool IsGuardDown => GlobalCanvasManager.Instance.Alive()?.InputGuard.Alive() is { IsActiveAndEnabled: false };

    public static void PlaySE(UIButton? button)
    {
        if (button.IsAlive())
        {
            PlaySE(button._buttonSE);
        }
    }

    public static void PlaySE(SystemSe se) => SoundManager.Instance.Alive()?.Play(se);

    public Observable<Unit> OnAcceptedClickAsObservable(bool autoGuard = false, bool playSE = true) =>
        Accept(Clicked.AsObservable(), autoGuard, playSE, needsInteractable: false);

    public Observable<PointerEvent> OnAcceptedPressAsObservable(bool autoGuard = false, bool playSE = true) =>
        Accept(Timer.Pressed, autoGuard, playSE);

    /// <summary>Reports once when the button has been held. The last caller's time counts for all of them.</summary>
    public Observable<Unit> OnAcceptedLongPressAsObservable(bool autoGuard = false, bool playSE = true, float intervalSecond = _defaultInterval)
    {
        Timer.HoldSeconds = intervalSecond;
        return Accept(Timer.Held, autoGuard, playSE);
    }

    /// <summary>Reports at once while the button is held, then at most once a span.</summary>
    public Observable<Unit> OnAcceptedRepeatAsObservable(int repeatSpanMilliSecond = _defaultRepeatSpan) =>
        Timer.RepeatEvery(repeatSpanMilliSecond / 1000.0, () => IsGuardDown && Interactable).Do(_ => PlaySE());

    /// <summary>Reports a release that comes soon after the press. The last caller's time counts for all of them.</summary>
    public Observable<Unit> OnAcceptedShortClickAsObservable(bool autoGuard = false, bool playSE = true, float thresoldSecond = _defaultThreshold)
    {
        Timer.ShortSeconds = thresoldSecond;
        return Accept(Timer.ShortClicked, autoGuard, playSE);
    }

    public void SetSE(SystemSe se) => _buttonSE = se;

    public void SetActive(bool value) => Object.SetActive(value);

    public void SetButtonText(string text)
    {
        if (_uiTextPro.IsAlive())
        {
            _uiTextPro.Text = text;
        }

        if (_uiText.IsAlive())
        {
            _uiText.Text = text;
        }
    }

    public void SetButtonTextById(string textId)
    {
        if (_uiText.IsAlive())
        {
            _uiText.AlreadyGetText = false;
            _uiText.TextId = textId;
            _uiText.SetTextById(textId);
        }

        if (_uiTextPro.IsAlive())
        {
            _uiTextPro.TextId = textId;
            _uiTextPro.SetTextById(textId);
        }
    }

    public void SetUIText(UIText? text) => _uiText = text;

    public void SetUITextPro(UITextPro? text) => _uiTextPro = text;

    protected void PlaySE() => PlaySE(_buttonSE);

    protected void DoCommonAction(bool autoGuard, bool playSE)
    {
        if (autoGuard)
        {
            GlobalCanvasManager.Instance.Alive()?.InputGuard.Activate();
        }

        if (playSE)
        {
            PlaySE();
        }
    }

    private PressTimer Timer => _timer ??= Object.GetOrAdd<PressTimer>();

    private Observable<T> Accept<T>(Observable<T> events, bool autoGuard, bool playSE, bool needsInteractable = true) =>
        events.TakeUntil(DestroyToken)
            .Where(_ => IsGuardDown && (!needsInteractable || Interactable))
            .Do(_ => DoCommonAction(autoGuard, playSE));
}
