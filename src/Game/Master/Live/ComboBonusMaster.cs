using ExcelAsset;

namespace Vay;

/// <summary>How the score grows with the combo.</summary>
[Table("ComboBonusTable")]
public sealed partial class ComboBonusMaster : Master_Dic_List<ComboBonusMasterRecord, ComboBonusTableEA, ComboBonusTableRecord, int, int>
{
    /// <summary>The step that a combo has reached. The first step also counts below its own number. Without any steps a combo earns nothing.</summary>
    public ComboBonusMasterRecord GetRecord(int comboBonusId, int comboCount)
    {
        if (!Records.TryGetValue(comboBonusId, out var steps))
        {
            return ComboBonusMasterRecord.None;
        }

        var i = steps.Count - 1;
        while (i > 0 && comboCount < steps[i].ComboNum)
        {
            i--;
        }

        return steps[i];
    }

    public float GetRate(int comboBonusId, int comboCount) => GetRecord(comboBonusId, comboCount).Rate;
}

/// <summary>The bonus from a number of hits in a row on.</summary>
[TableRecord]
public sealed partial class ComboBonusMasterRecord
{
    internal static ComboBonusMasterRecord None { get; } = new() { Rate = 1 };

    [Key, Column("comboBonusId")] public int Id { get; private set; }
    [Key] public int ComboNum { get; private set; }
    public float Rate { get; private set; }

    /// <summary>How lively the combo counter gets. 0 is calm.</summary>
    public int EffectLevel { get; private set; }
}
