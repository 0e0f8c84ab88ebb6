/*
 * Opens the message window, types a message and closes the window again, with _state telling which
 * fade is under way. Show either opens a closed window or turns the page of an open one, then
 * starts the typing and waits for its end before the next-page icon appears. The window's fades
 * are kept in _tween, so that a tap or a page turn can finish the running one. Pending designs and
 * fonts are applied before the new text starts.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The window at the bottom of a story: the talker's name, the message and the next-page icon.</summary>
public sealed partial class ZRNStoryMessageWindow : Component
{
    private const float FadeSeconds = 1;
    private const float DesignFadeSeconds = 0.1f;

    [FromScene] private ZRNStoryText _text;
    [FromScene] private UITextPro _nameText;
    [FromScene] private AlphaGroup _nameCanvasGroup;
    [FromScene] private AlphaGroup _returnIconCanvasGroup;

    private AlphaGroup _canvasGroup = null!;
    private State _state = State.Hiding;
    private Tween? _tween;

    private enum State { Invalid, Opening, Showing, Closing, Hiding }

    /// <summary>While set, taps shorten neither a fade nor the typing.</summary>
    public bool _tapDisabled { get; set; }

    public bool IsIdle() => _state is not (State.Opening or State.Closing) && !_text.IsPlaying;

    public void SetTextDurationPerChar(float durationPerChar) => _text.DurationPerChar = durationPerChar;

    /// <summary>Opens the window if it is closed and types the message out.</summary>
    /// <param name="isVolatileDesign">The pending design and font are for this message only.</param>
    public async Task Show(string messageTextId, string? nameTextId, bool isVolatileDesign, CancellationToken token)
    {
        _returnIconCanvasGroup.Alpha = 0;
        _nameCanvasGroup.Alpha = string.IsNullOrEmpty(nameTextId) ? 0 : 1;
        // A window that is still closing takes the other branch and is opened anew, like a hidden
        // one.
        if (_state is State.Opening or State.Showing)
        {
            await TurnPageAsync(nameTextId ?? "", token);
        }
        else if (!await OpenAsync(nameTextId ?? "", token))
        {
            return;
        }

        // The typing starts before the state leaves Opening, so IsIdle is not true in between.
        _text.Play(messageTextId);
        _state = State.Showing;
        if (isVolatileDesign)
        {
            // This message has its look by now. The design goes first, because the font takes its colours from it.
            SetNextWindowDesign(_previousWindowDesignIndex, setDefault: false);
            SetNextFont(_previousFontIndex, setDefault: false);
        }

        await Wait.While(() => _text.IsPlaying, token);
        // Closing the window also ends the typing and so this wait. The state is then no longer
        // Showing, and the icon must stay hidden.
        _returnIconCanvasGroup.Alpha = _state == State.Showing ? 1 : 0;
    }

    public async Task Close(CancellationToken token)
    {
        if (_state is not (State.Closing or State.Hiding))
        {
            await FadeOutAsync(FadeSeconds, playSE: true, token);
        }
    }

    /// <summary>
    /// The colours start with those of design 0, because OpenAsync applies colours even when no
    /// font has been chosen.
    /// </summary>
    protected override void OnWake()
    {
        _canvasGroup = Get<AlphaGroup>()!;
        (_nextFontColor, _nextNameColor) = (_fontColors[0], _nameColors[0]);
        ZRNStoryMessageBroker.OnTap(OnTapped).AddTo(this);
    }

    private async Task<bool> OpenAsync(string nameTextId, CancellationToken token)
    {
        _state = State.Opening;
        // The old name and text are emptied so that they do not show during the fade; the new name
        // is set only after it.
        _nameText.Text = "";
        _text.Clear(playSE: false);
        ChangeFont();
        ChangeFontColor();
        ApplyDesign();
        _nextWindowDesign = null;
        if (!await FadeAsync(1, FadeSeconds, token))
        {
            return false;
        }

        _nameText.TextId = nameTextId;
        return true;
    }

    private async Task TurnPageAsync(string nameTextId, CancellationToken token)
    {
        // Ends an opening fade that is still running, so that the new page starts in a fully
        // visible window.
        _tween?.Complete();
        _nameText.TextId = nameTextId;
        // A pending design that is already on screen needs no fade. If design 3 is shown, 1
        // becomes pending and 3 is then chosen again, the sprites are equal and only the font is
        // changed.
        if (_nextWindowDesign != null && _nextWindowDesign != _window.Sprite)
        {
            await ChangeWindowAsync(token);
        }
        else
        {
            ChangeFont();
        }

        // ChangeFont sets colours only when a font is pending. A new design with the same font
        // still brings other colours, so they are applied here in any case.
        ChangeFontColor();
        _text.Clear(playSE: true);
    }

    private async Task<bool> FadeOutAsync(float seconds, bool playSE, CancellationToken token)
    {
        // Set before the wait, so that a second Close returns at once. If the fade does not
        // finish, the state stays Closing.
        _state = State.Closing;
        _text.Clear(playSE);
        _returnIconCanvasGroup.Alpha = 0;
        if (!await FadeAsync(0, seconds, token))
        {
            return false;
        }

        _state = State.Hiding;
        return true;
    }

    private Task<bool> FadeAsync(float alpha, float seconds, CancellationToken token) => StoryFade.RunAsync(_tween = Tween.Alpha(_canvasGroup, alpha, seconds), token);

    private void OnTapped()
    {
        if (!_tapDisabled)
        {
            _tween?.Complete();
            _text.Skip();
        }
    }
}
