/*
 * Classifies a song record and tints the cell's plate with the colour of its class.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>The ground of a song cell, coloured by the kind of song.</summary>
public sealed partial class ZRNSongSelectScrollCellBg : Component
{
    [FromScene] private Plate _image;
    [FromScene] private Color _normal;
    [FromScene] private Color _random;
    [FromScene] private Color _cover;
    [FromScene] private Color _2dOnry;

    public enum BgType { Normal, Random, Cover, Onry2D }

    /// <summary>
    /// The order matters: a song only for 2D counts as Onry2D even if its title id contains "_Arr".
    /// The comparison is case-sensitive, and a missing record counts as Random.
    /// </summary>
    public static BgType TypeOf(SongInfoMasterRecord? song) =>
        song == null ? BgType.Random
        : song.isTwoDimensionsMode == MVModes.TWO ? BgType.Onry2D
        : song.TitleTextId.Contains("_Arr", StringComparison.Ordinal) ? BgType.Normal : BgType.Cover;

    public void SetBg(BgType type)
    {
        _image.Color = type switch
        {
            BgType.Random => _random,
            BgType.Cover => _cover,
            BgType.Onry2D => _2dOnry,
            _ => _normal,
        };
    }
}
