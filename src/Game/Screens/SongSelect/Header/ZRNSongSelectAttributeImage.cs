/*
 * Picks one of five scene colours by attribute id and tints a graphic with it; other ids, such as
 * the 0 used for the random entry, give the default colour.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Tints a graphic in a song's attribute colour.</summary>
public sealed partial class ZRNSongSelectAttributeImage : Component
{
    [FromScene] private Graphic _image;
    [FromScene] private Color _red;
    [FromScene] private Color _blue;
    [FromScene] private Color _green;
    [FromScene] private Color _yellow;
    [FromScene] private Color _purple;
    [FromScene] private Color _default;

    public void SetAttribute(int attributeColorId) => _image.Color = attributeColorId switch
    {
        1 => _red,
        2 => _blue,
        3 => _green,
        4 => _yellow,
        5 => _purple,
        _ => _default,
    };
}
