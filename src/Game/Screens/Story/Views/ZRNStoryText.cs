using Tempolane.Engine;

namespace Vay;

/// <summary>Reveals a story text over time. The text is laid out once; the reveal only changes what is drawn of it.</summary>
public sealed class ZRNStoryText : Component
{
    [FromScene] private ZRNStoryTextManager _textMangaer;
    [FromScene(Optional = true)] private SystemSe _tapSE;

    private RichText _text = null!;
    private Tween? _tween;

    public float DurationPerChar { get; set; } = 0.1f;

    public bool IsPlaying { get; private set; }

    /// <summary>Types the text out.</summary>
    public void Play(string textId)
    {
        Clear(playSE: false);
        _text.Text = _textMangaer.GetTextWithPlayerName(textId);
        _text.VisibleCharacters = 0;

        // The marks that protect the player's name take no time.
        var length = _textMangaer.GetText(textId).Replace(ZRNStoryTextManager.PlayerNamePlaceholder, PlayerController.PlayerName, StringComparison.Ordinal).Length;
        Start(Tween.Int(0, _text.CharacterCount, DurationPerChar * length, count => _text.VisibleCharacters = count));
    }

    /// <summary>Fades the characters in, one after another.</summary>
    public void PlayKeepLayout(string textId)
    {
        Clear(playSE: false);
        _text.Text = _textMangaer.GetText(textId);
        var visible = Enumerable.Range(0, _text.CharacterCount).Where(_text.IsCharacterVisible).ToArray();
        Reveal(0);
        Start(Tween.Float(0, visible.Length, DurationPerChar * visible.Length, Reveal).OnEnd(_text.ResetCharacterAlphas));

        void Reveal(float count)
        {
            for (var i = 0; i < visible.Length; i++)
            {
                _text.SetCharacterAlpha(visible[i], Math.Clamp(count - i, 0, 1));
            }
        }
    }

    /// <summary>Shows the whole text at once.</summary>
    public void Skip() => _tween?.Complete();

    public void Clear(bool playSE)
    {
        IsPlaying = false;
        if (playSE)
        {
            UIButton.PlaySE(_tapSE);
        }

        _tween?.Stop();
        _tween = null;
        _text.Text = "";
        _text.VisibleCharacters = int.MaxValue;
        _text.ResetCharacterAlphas();
    }

    protected override void OnWake() => _text = Get<RichText>()!;

    private void Start(Tween reveal)
    {
        IsPlaying = true;
        _tween = reveal.With(Ease.Linear).BoundTo(this).OnEnd(() =>
        {
            _tween = null;
            IsPlaying = false;
        });
    }
}
