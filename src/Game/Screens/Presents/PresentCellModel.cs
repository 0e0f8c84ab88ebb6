using PBCommonLogbo;
using PBCommonPresentBox;

namespace Vay;

/// <summary>A pooled row of the present list. Only the reference that its type names is set.</summary>
public sealed class PresentCellModel : IListPoolModel
{
    public enum CellType { Present, NextLogin, Prime }

    public CellType Type { get; set; }

    public PresentBoxInfo? Present { get; set; }

    public LogboReservePresentBoxInfo? LogboReserve { get; set; }

    public PrimeLogboReward? Prime { get; set; }

    public void Reset() => (Present, LogboReserve, Prime) = (null, null, null);
}
