/*
 * Fills one list row from a song number, deriving the value and the emblem colours by remainder,
 * so a reused row is fully overwritten by each Show.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>A song in the gallery's list.</summary>
public sealed class GalleryRow : ListScrollerCellView
{
    [FromScene] private RichText _title;
    [FromScene] private RichText _detail;
    [FromScene] private RichText _value;
    [FromScene] private Plate _emblem;

    private static readonly (Color, Color)[] Emblems =
    [
        (Color.Parse("Lilac"), Color.Parse("LilacBelow")),
        (Color.Parse("Mint"), Color.Parse("MintBelow")),
        (Color.Parse("Rose"), Color.Parse("RoseBelow")),
        (Color.Parse("Gold"), Color.Parse("GoldBelow")),
    ];

    public void Show(int song, string title, string maker)
    {
        _title.Text = title;
        _detail.Text = maker;
        // The product is reduced before 1 is added, so the value is 1, 8, 15 or 22; song 5 gives
        // 35 % 28 + 1 = 8.
        _value.SetNumber(1 + song * 7 % 28);
        (_emblem.Color, _emblem.Below) = Emblems[song % Emblems.Length];
    }
}
