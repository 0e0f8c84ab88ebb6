using R3;

namespace Vay;

/// <summary>What the pages of the costume carousel share.</summary>
public sealed class ZRNHeroCostumeListDatas
{
    public int heroInfoId { get; set; }

    /// <summary>The id of the marked costume.</summary>
    public int selectedIndex { get; set; }

    public Subject<int> OnSelectedOnly { get; } = new();
}
