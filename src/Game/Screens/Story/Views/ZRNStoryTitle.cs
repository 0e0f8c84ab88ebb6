/*
 * Fades an episode's title in and out, with _state telling which fade is under way. Show and Close
 * both go through FadeAsync, which enters one state before the fade and another after it, and a
 * tap completes the running fade.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The plate that shows the title of an episode.</summary>
public sealed class ZRNStoryTitle : Component
{
    private const float FadeSeconds = 1;

    [FromScene] private RichText _titleText;
    [FromScene] private ZRNStoryTextManager _textManager;

    private AlphaGroup _canvasGroup = null!;
    private State _state = State.Hiding;
    private Tween? _tween;

    private enum State { Invalid, Opening, Showing, Closing, Hiding }

    public bool IsIdle() => _state is not (State.Opening or State.Closing);

    public Task Show(string titleTextId, CancellationToken token) => FadeAsync(_textManager.GetText(titleTextId), 1, State.Opening, State.Showing, token);

    /// <summary>
    /// Does nothing when the plate is closing or hidden. The empty text removes the title at once,
    /// while the plate still fades.
    /// </summary>
    public Task Close(CancellationToken token) => _state is State.Closing or State.Hiding ? Task.CompletedTask : FadeAsync("", 0, State.Closing, State.Hiding, token);

    protected override void OnWake()
    {
        _canvasGroup = Get<AlphaGroup>()!;
        ZRNStoryMessageBroker.OnTap(() => _tween?.Complete()).AddTo(this);
    }

    private async Task FadeAsync(string text, float alpha, State during, State after, CancellationToken token)
    {
        _state = during;
        _titleText.Text = text;
        _tween?.Stop();
        // The final state is entered only when the fade reports success; otherwise this call
        // leaves the state alone.
        if (await StoryFade.RunAsync(_tween = Tween.Alpha(_canvasGroup, alpha, FadeSeconds), token))
        {
            _state = after;
        }
    }
}
