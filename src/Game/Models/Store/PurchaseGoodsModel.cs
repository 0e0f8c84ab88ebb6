/*
 * Joins the fixed master record of a store article with the player's own numbers for it. SetId
 * picks the record and makes the article purchasable, and TranslateFromServerData then writes
 * counts and availability into the models that Get returns. Offline that second step is skipped,
 * so the values from SetId stand.
 */
using PBCommonStore;

namespace Vay;

/// <summary>An article of the store, and how often the player has bought it.</summary>
public sealed class PurchaseGoodsModel : ICachedModel<int>
{
    private static PurchaseGoodsModel? _empty;
    private StorePurchaseGoodsMasterRecord _record = StorePurchaseGoodsMasterRecord.Empty;

    public PurchaseGoodsModel()
    {
    }

    public PurchaseGoodsModel(int purchaseGoodsId) => SetId(purchaseGoodsId);

    public static PurchaseGoodsModel Empty => _empty ??= new PurchaseGoodsModel(0);

    /// <summary>
    /// Kept apart from the record: an id that the table lacks gives a model with that id and the
    /// empty record, and IsEmpty is still false.
    /// </summary>
    public int Id { get; set; }
    public int BuyCount { get; set; }
    public int MonthBuyCount { get; set; }
    public bool Purchasable { get; set; }
    public bool IsEmpty => Id == 0;

    public string GoodsNameTextId => _record.GoodsNameTextId;
    public string GoodsDescTextId => _record.GoodsDescTextId;
    public string ProductIdAppStore => _record.ProductIdAppStore;
    public string ProductIdGooglePlay => _record.ProductIdGooglePlay;
    public string ProductIdAmazon => _record.ProductIdAmazon;
    public string ProductIdAppGallery => _record.ProductIdAppGallery;
    public int DatetimeInfoId => _record.DatetimeInfoId;
    public int ViewOrder => _record.ViewOrder;

    /// <summary>0 for any number.</summary>
    public int BuyCntMax => _record.BuyCntMax;

    /// <summary>What it contains, bought and given money.</summary>
    public int MoneyStore => _record.MoneyStore;
    public int MoneyFree => _record.MoneyFree;
    public string MoneyImageAsset => _record.MoneyImageAsset;
    public int BannerInfoId => _record.BannerInfoId;
    public bool Featured => _record.Featured;

    public static PurchaseGoodsModel Get(int purchaseGoodsId) => Key1ModelCache<PurchaseGoodsModel>.Get(purchaseGoodsId);

    public static Dictionary<int, PurchaseGoodsModel> GetAll()
        => ModelCacheHelper.GetAll(new Dictionary<int, PurchaseGoodsModel>(), MasterManager.StorePurchaseGoodsMaster.Records);

    /// <summary>Only a server sells.</summary>
    public static void TranslateFromServerData(PlayerStoreInfo? info)
    {
        if (info is null || DebugSettingsAsset.IsOffline)
        {
            return;
        }

        foreach (var goods in info.PurchaseGoodsInfoList)
        {
            // Replaces the count, so applying the same message twice changes nothing.
            Get(goods.PurchaseGoodsId).BuyCount = (int)goods.BuyCount;
        }

        foreach (var goods in info.GoodsInfoList)
        {
            // These ids share the cache with the loop above, so for an id in both lists this count
            // wins: 3 there and 5 here leave 5.
            Get(goods.GoodsId).BuyCount = (int)goods.BuyCount;
        }

        foreach (var goods in info.SetGoodsInfoList)
        {
            // Set goods bring only their availability; BuyCount stays as it was.
            Get(goods.GoodsId).Purchasable = goods.Purchasable;
        }
    }

    public void SetId(int purchaseGoodsId)
    {
        Id = purchaseGoodsId;
        _record = MasterManager.StorePurchaseGoodsMaster.GetRecord(purchaseGoodsId) ?? StorePurchaseGoodsMasterRecord.Empty;
        // Articles that no set goods entry names stay purchasable. Another SetId restores this but
        // leaves BuyCount alone.
        Purchasable = true;
    }
}
