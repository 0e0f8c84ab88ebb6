/*
 * Shows and hides one tutorial text by fading an alpha group, with the state telling which fade
 * runs or has ended. Show and Close both go through FadeAsync, which replaces the current tween.
 * Only a call whose own fade was not stopped moves the state on to its resting value.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>The window in which a tutorial speaks, one text at a time.</summary>
public sealed class ZRNTutorialMessageWindow : Component
{
    private const double FadeSeconds = 0.5;

    [FromScene] private UITextPro _text;
    [FromScene] private AlphaGroup _canvasGroup;
    [FromScene] private AlphaGroup _returnIconCanvasGroup;
    private State _state = State.Hiding;
    private Tween? _tween;

    public enum State
    {
        Invalid,
        Opening,
        Showing,
        Closing,
        Hiding,
    }

    public RectTransform RectTransform => Rect;

    public bool IsIdle => _state is not (State.Opening or State.Closing);

    /// <summary>A window that is already up only changes its text.</summary>
    public async Task Show(string textId, CancellationToken cancellationToken = default)
    {
        _returnIconCanvasGroup.Alpha = 0;
        _text.TextId = textId;
        if (_state is State.Opening or State.Showing)
        {
            // The Show that started this fade now gets false and returns, leaving the icon and the
            // state to this call.
            _tween?.Stop();
            _canvasGroup.Alpha = 1;
        }
        else if (!await FadeAsync(State.Opening, 1, cancellationToken))
        {
            return;
        }

        _returnIconCanvasGroup.Alpha = 1;
        _state = State.Showing;
    }

    public async Task Close(CancellationToken cancellationToken = default)
    {
        if (_state is State.Closing or State.Hiding)
        {
            return;
        }

        _text.TextId = "";
        _returnIconCanvasGroup.Alpha = 0;
        if (await FadeAsync(State.Closing, 0, cancellationToken))
        {
            _state = State.Hiding;
        }
    }

    private Task<bool> FadeAsync(State state, float alpha, CancellationToken cancellationToken)
    {
        _state = state;
        // If Close interrupts an opening fade, the waiting Show gets false and cannot set Showing
        // over Closing.
        _tween?.Stop();
        _tween = Tween.Alpha(_canvasGroup, alpha, FadeSeconds).BoundTo(this);
        return TutorialFade.PlayAsync(_tween, cancellationToken);
    }
}
