using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>A text across the whole screen whose characters fade in.</summary>
public sealed class ZRNStoryMonologue : Component
{
    [FromScene] private ZRNStoryText _text;
    [FromScene] private AlphaGroup _canvasGroup;
    [FromScene] private Color _colorOnBlack = Color.White;
    [FromScene] private Color _colorOnWhite = Color.Black;

    /// <summary>Completes at once; the characters go on fading in.</summary>
    public Task Show(string messageTextId, CancellationToken token)
    {
        _canvasGroup.Alpha = 1;
        _text.PlayKeepLayout(messageTextId);
        return Task.CompletedTask;
    }

    public Task Close(CancellationToken token)
    {
        _canvasGroup.Alpha = 0;
        _text.Clear(playSE: true);
        return Task.CompletedTask;
    }

    public bool IsIdle() => !_text.IsPlaying;

    public void SetTextDurationPerChar(float durationPerChar) => _text.DurationPerChar = durationPerChar;

    /// <summary>Keeps the text readable on the colour behind it.</summary>
    public void SetOnWhite(bool isOnWhite) => _text.Get<RichText>()!.Color = isOnWhite ? _colorOnWhite : _colorOnBlack;

    protected override void OnWake() => ZRNStoryMessageBroker.OnTap(_text.Skip).AddTo(this);
}
