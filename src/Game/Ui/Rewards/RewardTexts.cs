using System.Globalization;

namespace Vay;

/// <summary>Texts that the event, mission and present screens compose.</summary>
internal static class RewardTexts
{
    public static string Format(string textId, params object[] values) => string.Format(CultureInfo.InvariantCulture, MasterManager.GetText(textId), values);

    public static string Grouped(long number) => number.ToString("N0", CultureInfo.InvariantCulture);

    /// <summary>"Coins × 50", or "Prime for 7 days".</summary>
    public static string NameAndAmount(RewardModel reward) =>
        Format(reward.IsPrimeTicket ? "TXT_UI@LoginBonus_itemNameAndDays" : "TXT_UI@LoginBonus_itemNameAndAmount", reward.Name, reward.Count);
}
