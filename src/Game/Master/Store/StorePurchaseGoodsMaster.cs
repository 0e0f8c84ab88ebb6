/*
 * Keeps the articles of the store as records under their PurchaseGoodsId, where GetRecord finds
 * them. A record holds the price, the limit on buying and the contents, partly as plain numbers
 * and partly as ids that lead elsewhere.
 */
using ExcelAsset;
using PBCommonStore;

namespace Vay;

/// <summary>The goods of the store.</summary>
[Table("StorePurchaseGoodsTable")]
public sealed partial class StorePurchaseGoodsMaster : Master_Dic<StorePurchaseGoodsMasterRecord, StorePurchaseGoodsTableEA, StorePurchaseGoodsTableRecord, int>
{
    /// <summary>
    /// Null when no article has the id, so the result needs a check before use.
    /// </summary>
    public StorePurchaseGoodsMasterRecord? GetRecord(int purchaseGoodsId) => Records.GetValueOrDefault(purchaseGoodsId);
}

/// <summary>An article of the store.</summary>
[TableRecord]
public sealed partial class StorePurchaseGoodsMasterRecord
{
    [Key] public int PurchaseGoodsId { get; private set; }
    public GoodsCategory PurchaseCategory { get; private set; }
    public string GoodsNameTextId { get; private set; } = "";
    public string GoodsDescTextId { get; private set; } = "";
    /// <summary>
    /// Each app store has its own column, so one article can go by a different id in each of the
    /// four.
    /// </summary>
    public string ProductIdAppStore { get; private set; } = "";
    public string ProductIdGooglePlay { get; private set; } = "";
    public string ProductIdAmazon { get; private set; } = "";
    public string ProductIdAppGallery { get; private set; } = "";
    public int DatetimeInfoId { get; private set; }
    /// <summary>
    /// Separate from DatetimeInfoId, so an article can point to two different periods.
    /// </summary>
    public int SellDatetimeInfoId { get; private set; }
    public int ViewOrder { get; private set; }
    public GoodsBuyPeriod BuyPeriod { get; private set; }

    /// <summary>0 for any number.</summary>
    public int BuyCntMax { get; private set; }

    public GoodsCostType GoodsCostType { get; private set; }

    /// <summary>The price.</summary>
    public int GoodsCostParam1 { get; private set; }

    public int MoneyStore { get; private set; }
    public int MoneyFree { get; private set; }

    /// <summary>Prime tickets in the package.</summary>
    public int GoodsParam1 { get; private set; }

    /// <summary>Boost points in the package.</summary>
    public int GoodsParam2 { get; private set; }

    public int GoodsGroupId { get; private set; }
    public string MoneyImageAsset { get; private set; } = "";
    public int BannerInfoId { get; private set; }
    public bool Featured { get; private set; }
}
