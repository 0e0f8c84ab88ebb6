/*
 * Lists purchases still in progress, each with its ids and receipt.
 */
namespace Vay;

/// <summary>Purchases that were begun and not yet confirmed.</summary>
public sealed class PendingProcessPurchaseIdListEntity : PlayerDataEntity
{
    public List<Element> list = [];

    public override int LatestVersion => 0;

    public override void Init() => list = [];

    /// <summary>
    /// Deliberately empty: the inherited method would run Init for another version and drop the
    /// pending purchases.
    /// </summary>
    public override void Migrate()
    {
    }

    public sealed class Element
    {
        public string? purchaseId;
        public string? productId;
        public string? receipt;
        public string? transactionId;
    }
}
