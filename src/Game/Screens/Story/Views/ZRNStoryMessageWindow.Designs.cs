/*
 * Keeps the sprites, colours and fonts of the message window and the choice that is still pending.
 * The SetNext methods only store that choice; ChangeFont, ChangeFontColor and ApplyDesign bring it
 * to the screen, and ChangeWindowAsync does so between two fades. A design has to be chosen before
 * its font, because the colours are looked up by design index. The previous indices are the
 * defaults to which Show returns after a volatile message.
 */
using Tempolane.Engine;

namespace Vay;

// The look of the window. A design and a font are chosen first and stay pending until the next message.
public sealed partial class ZRNStoryMessageWindow
{
    [FromScene] private Image _window;
    [FromScene] private Image _namePlate;
    [FromScene] private Image _nextIcon;
    [FromScene] private RichText _nameMesh;
    [FromScene] private RichText _textMesh;
    [FromScene] private List<Sprite> _windowDesigns = [];
    [FromScene] private List<Sprite> _nameDesigns = [];
    [FromScene] private List<Sprite> _nextIcons = [];
    [FromScene] private List<Color> _fontColors = [];
    [FromScene] private List<Color> _nameColors = [];
    [FromScene] private List<string> _fonts = [];

    private string? _nextFont;
    private Color _nextFontColor;
    private Color _nextNameColor;
    private Sprite? _nextWindowDesign;
    private Sprite? _nextNameDesign;
    private Sprite? _nextNextIcon;
    /// <summary>
    /// Starts at -1, so that even font 0 counts as a change the first time. The design index starts
    /// at 0 instead, so choosing design 0 first leaves the scene's sprites in place.
    /// </summary>
    private int _nextFontIndex = -1;
    private int _nextWindowDesignIndex;
    private int _previousFontIndex;
    private int _previousWindowDesignIndex;

    /// <summary>Chooses the next font, and with it the colours of the design that was chosen before this call.</summary>
    public void SetNextFont(int index, bool setDefault)
    {
        // Read before anything is stored, so that an index outside the list throws while the
        // fields are still unchanged.
        var font = _fonts[index];
        if (index != _nextFontIndex)
        {
            (_nextFont, _nextFontIndex) = (font, index);
        }

        (_nextFontColor, _nextNameColor) = (_fontColors[_nextWindowDesignIndex], _nameColors[_nextWindowDesignIndex]);
        if (setDefault)
        {
            _previousFontIndex = index;
        }
    }

    /// <summary>
    /// With default 1 and a volatile design 3, the index goes to 3 for the message and back to 1
    /// afterwards, which makes the sprites of design 1 pending for the next page. Choosing the same
    /// index again stores no new sprites.
    /// </summary>
    public void SetNextWindowDesign(int index, bool setDefault)
    {
        if (index != _nextWindowDesignIndex)
        {
            (_nextWindowDesign, _nextNameDesign, _nextNextIcon) = (_windowDesigns[index], _nameDesigns[index], _nextIcons[index]);
            _nextWindowDesignIndex = index;
        }

        if (setDefault)
        {
            _previousWindowDesignIndex = index;
        }
    }

    public void ChangeFont()
    {
        if (_nextFont != null)
        {
            _nameMesh.Font = _textMesh.Font = _nextFont;
            ChangeFontColor();
            _nextFont = null;
        }
    }

    public void ChangeFontColor() => (_nameMesh.Color, _textMesh.Color) = (_nextNameColor, _nextFontColor);

    /// <summary>Switches the window to the pending design behind a short fade.</summary>
    public async Task ChangeWindowAsync(CancellationToken token)
    {
        if (_nextWindowDesign == null)
        {
            return;
        }

        // Only a visible window has to fade out first. A running fade is completed before that, so
        // that it does not compete with the new one.
        if (_state is State.Opening or State.Showing)
        {
            _tween?.Complete();
            if (!await FadeOutAsync(DesignFadeSeconds, playSE: false, token))
            {
                return;
            }
        }

        ApplyDesign();
        ChangeFont();
        _state = State.Opening;
        // Reads the name already in the label, so the new name must be set before this method
        // runs, as TurnPageAsync does.
        _nameCanvasGroup.Alpha = _nameText.Text.Length == 0 ? 0 : 1;
        if (await FadeAsync(1, DesignFadeSeconds, token))
        {
            // Cleared only after a finished fade; otherwise the design stays pending.
            _nextWindowDesign = null;
        }
    }

    private void ApplyDesign()
    {
        // OpenAsync calls this without a test of its own, so with nothing pending the current
        // sprites must stay.
        if (_nextWindowDesign != null)
        {
            (_window.Sprite, _namePlate.Sprite, _nextIcon.Sprite) = (_nextWindowDesign, _nextNameDesign, _nextNextIcon);
        }
    }
}
