using System.Globalization;
using Tempolane.Engine;

namespace Vay;

/// <summary>One way to write scores and amounts, so that all screens separate thousands alike.</summary>
public static class CountText
{
    public static string Of(long count) => count.ToString("N0", CultureInfo.InvariantCulture);

    public static void SetCount(this RichText text, long count) => text.SetNumber(count, "N0");

    /// <summary>Boost points, which are shown with four digits at most.</summary>
    public static string OfBoost(long points) =>
        Math.Min(points, PlayerInfoModel.ShowMaxBoosterPoint).ToString(CultureInfo.InvariantCulture) + (points > PlayerInfoModel.ShowMaxBoosterPoint ? "+" : "");
}
