/*
 * Holds open purchases in a dictionary by purchase id and turns them into a flat list for saving
 * and back on loading. Adding and removing change memory only; SaveLocalData has to follow for the
 * change to outlast the game.
 */
namespace Vay;

/// <summary>Purchases that were begun and not confirmed yet, by their id.</summary>
public sealed class PendingProcessPurchaseIdListModel : PlayerDataModel<PendingProcessPurchaseIdListEntity>
{
    private readonly Dictionary<string, ProductInfo> _info = [];

    public override PendingProcessPurchaseIdListEntity Entity { get; } = new();

    public IReadOnlyDictionary<string, ProductInfo> Info => _info;

    public static PendingProcessPurchaseIdListModel Get() => PlayerController.Player.PendingProcessPurchaseIdListUseCase.Model!;

    public static void SaveLocalData() => SaveInBackground(PlayerController.Player.PendingProcessPurchaseIdListUseCase);

    /// <summary>
    /// Throws when the id is already listed, whereas RemoveData ignores an unknown one.
    /// </summary>
    public void AddData(string purchaseId, ProductInfo info) => _info.Add(purchaseId, info);

    public void RemoveData(string purchaseId) => _info.Remove(purchaseId);

    public override void Reset() => _info.Clear();

    public override void OnSerializingEntity()
    {
        // AddRange only appends, so the list has to be started afresh before each save.
        Entity.Init();
        Entity.list.AddRange(_info.Select(entry => new PendingProcessPurchaseIdListEntity.Element
        {
            purchaseId = entry.Key,
            productId = entry.Value.ProductId,
            receipt = entry.Value.Receipt,
            transactionId = entry.Value.TransactionId,
        }));
    }

    public override void OnDesirializedEntity()
    {
        _info.Clear();
        foreach (var element in Entity.list)
        {
            // A missing id becomes an empty key. Of two elements with the same id the later one
            // wins, where Add would throw and end the load.
            _info[element.purchaseId ?? ""] = new ProductInfo(element.productId, element.receipt, element.transactionId);
        }
    }

    public sealed class ProductInfo(string? productId, string? receipt, string? transactionId)
    {
        /// <summary>
        /// Missing texts become empty here, so readers of a loaded purchase need no null check.
        /// </summary>
        public string ProductId { get; set; } = productId ?? "";
        public string Receipt { get; set; } = receipt ?? "";
        public string TransactionId { get; set; } = transactionId ?? "";
    }
}
