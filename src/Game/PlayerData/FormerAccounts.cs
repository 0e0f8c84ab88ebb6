namespace Vay;

/// <summary>
/// The keys to accounts that the server no longer knew. One that was started without its players, or from an old backup, may know
/// them again later, so they are tried before a new player begins. They outlive whatever else is deleted about the player.
/// </summary>
internal static class FormerAccounts
{
    internal const string DocumentName = "FormerAccounts";

    /// <summary>The latest first. The present account may be among them.</summary>
    public static List<JsonAccountKey> All => ServerDataSave.Read<JsonFormerAccounts>(DocumentName).accounts;

    /// <summary>Call it in the same frame in which the account is replaced, so that a kill loses neither.</summary>
    public static void Add(JsonAccountKey account) =>
        ServerDataSave.UpdateJson(new JsonFormerAccounts { accounts = [account, .. All.Where(known => !known.Equals(account))] }, DocumentName);
}

public sealed class JsonFormerAccounts
{
    public List<JsonAccountKey> accounts = [];
}

public sealed record JsonAccountKey
{
    public long playerId;
    public string deviceId = "";
}
