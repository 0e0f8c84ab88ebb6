/*
 * Holds which frame goes with which number of points, one row for each number, as favoPoint is
 * itself the key.
 */
namespace ExcelAsset;

/// <summary>Frames for well-liked players. Only a server reads this table.</summary>
public sealed class FavoFrameColorTableEA : VayTableEABase<FavoFrameColorTableRecord>
{
    public List<FavoFrameColorTableRecord> FavoFrameColorTable = [];
    public override IReadOnlyList<FavoFrameColorTableRecord> Records => FavoFrameColorTable;
}

public sealed class FavoFrameColorTableRecord : VayTableRecord_CompositePrimaryKey1<int>
{
    public int favoPoint;
    /// <summary>
    /// The named frames start at 1, so a row that was never filled has 0, which is none of them.
    /// </summary>
    public FavoFrameColorType frameColor;

    public override int Key1 => favoPoint;
}
