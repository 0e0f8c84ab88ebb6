namespace Vay;

/// <summary>Rates and bonuses stand in the tables in thousandths.</summary>
public static class TableRate
{
    public const int One = 1000;

    public static float Of(int value) => value / (float)One;
}
