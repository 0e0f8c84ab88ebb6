namespace Tempolane.Engine;

/// <summary>Showing a text character by character.</summary>
public partial class RichText
{
    private int _visibleCharacters = int.MaxValue;
    private float[]? _alphas;

    /// <summary>How many characters are shown, from the start; tags never count.</summary>
    public int VisibleCharacters
    {
        get => _visibleCharacters;
        set
        {
            if (_visibleCharacters != value)
            {
                _visibleCharacters = value;
                Redraw();
            }
        }
    }

    /// <summary>Whether there is something to see at this place: no space, no line end, and already shown.</summary>
    public bool IsCharacterVisible(int index) => index < _visibleCharacters && index < CharacterCount && !_layout.Characters[index].IsSpace;

    /// <summary>Fades a single character. <see cref="ResetCharacterAlphas"/> shows all again.</summary>
    public void SetCharacterAlpha(int index, float alpha)
    {
        if (_alphas == null || _alphas.Length <= index)
        {
            var old = _alphas?.Length ?? 0;
            Array.Resize(ref _alphas, Math.Max(index + 1, CharacterCount));
            _alphas.AsSpan(old).Fill(1);
        }

        if (_alphas[index] != alpha)
        {
            _alphas[index] = alpha;
            Redraw();
        }
    }

    public void ResetCharacterAlphas()
    {
        _alphas = null;
        Redraw();
    }
}
