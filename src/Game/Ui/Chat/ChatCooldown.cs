namespace Vay;

/// <summary>Lets one message through and refuses further ones for a while.</summary>
public sealed class ChatCooldown
{
    private double _lastSend = double.NegativeInfinity;

    public static int Seconds => CommonInfoModel.GetInt("CHAT_COOLDOWN_STAMP_SEC");

    /// <summary>Whether a send is accepted now; an accepted one starts the cooldown anew.</summary>
    public bool TryPass(double now, int cooldownSeconds)
    {
        if (_lastSend + cooldownSeconds >= now)
        {
            return false;
        }

        _lastSend = now;
        return true;
    }
}
