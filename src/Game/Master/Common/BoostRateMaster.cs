using ExcelAsset;

namespace Vay;

/// <summary>What boost points do to the yield of a live.</summary>
[Table("BoostRateTable")]
public sealed partial class BoostRateMaster : Master_Dic<BoostRateMasterRecord, BoostRateTableEA, BoostRateTableRecord, int>
{
    /// <summary>Like its neighbours 0 for a number of boost points that is not in the table.</summary>
    public float GetScoreRate(int boostNum) => ConvertValueToRate(GetRecord(boostNum)?.ScoreRate ?? 0);

    public float GetLuckRate(int boostNum) => ConvertValueToRate(GetRecord(boostNum)?.LuckRate ?? 0);

    public float GetPlayerExpRate(int boostNum) => ConvertValueToRate(GetRecord(boostNum)?.PlayerExpRate ?? 0);

    public float GetEventPointRate(int boostNum) => ConvertValueToRate(GetRecord(boostNum)?.EventPointRate ?? 0);

    private BoostRateMasterRecord? GetRecord(int boostNum) => Records.GetValueOrDefault(boostNum);

    private static float ConvertValueToRate(int value) => TableRate.Of(value);
}

/// <summary>The yield of a live for a number of boost points.</summary>
[TableRecord]
public sealed partial class BoostRateMasterRecord
{
    [Key] public int BoostNum { get; private set; }

    /// <summary>In thousandths, like all rates here.</summary>
    public int ScoreRate { get; private set; }

    public int LuckRate { get; private set; }
    public int PlayerExpRate { get; private set; }
    public int EventPointRate { get; private set; }
}
