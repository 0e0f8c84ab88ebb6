namespace Vay;

/// <summary>Texts that the event, mission and present screens compose.</summary>
internal static class RewardTexts
{
    /// <summary>"Coins × 50", or "Prime for 7 days".</summary>
    public static string NameAndAmount(RewardModel reward) =>
        TextFormat.Of(reward.IsPrimeTicket ? "TXT_UI@LoginBonus_itemNameAndDays" : "TXT_UI@LoginBonus_itemNameAndAmount", reward.Name, reward.Count);
}
