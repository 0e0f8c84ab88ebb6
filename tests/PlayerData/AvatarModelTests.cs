/*
 * Tests avatar part models, the worn avatar and the cost of draws against the local master tables.
 * The constructor loads the tables and empties the model caches, and xUnit runs it anew for each
 * test. A test then puts its own data in place, as table JSON or through ServerDataSave, and calls
 * TranslateFromServerData before it reads what the player owns. The models are shared through
 * static caches, so that order matters.
 */
using ExcelAsset;
using PBCommonAvatar;
using R3;
using Tempolane.Engine;
using Vay;
using Xunit;

namespace Tempolane.Tests.PlayerData;

public sealed class AvatarModelTests : PlayerDataFixture
{
    public AvatarModelTests()
    {
        Run(MasterManager.LoadMastersFromLocal());
        ModelCacheManager.Instance.ClearCacheAll();
    }

    [Fact]
    public void One_model_an_id_until_the_caches_are_cleared()
    {
        var face = AvatarPartsModel.Get(100010);
        Assert.Same(face, AvatarPartsModel.GetDefault(AvPartsType.Face));
        // Find only looks in the cache, so it gives null for an id that nothing has asked for yet,
        // where Get would build the model.
        Assert.Null(Key1ModelCache<AvatarPartsModel>.Find(200003));
        ModelCacheManager.Instance.ClearCacheAll();
        Assert.NotSame(face, AvatarPartsModel.Get(100010));
        // An id without a part gives an empty model, not null, and int.MaxValue puts it last when
        // brands are sorted upwards.
        Assert.True(AvatarPartsModel.Get(5).IsEmpty);
        Assert.Equal(int.MaxValue, AvatarPartsModel.Get(5).BrandSortOrder);
    }

    [Fact]
    public void The_player_owns_what_the_store_lists_and_wears_it()
    {
        AvatarPartsModel.TranslateFromServerData(null);
        Assert.Equal(0, AvatarPartsModel.Get(100001).ListOrder);
        Assert.True(AvatarPartsModel.Get(300012).Inventory.Owned);
        Assert.All(AvatarPartsModel.GetTypeAllIndex(AvPartsTypeIndex.AV_PARTS_HAIR).Values, hair => Assert.Equal(AvPartsType.Hair, hair.Type));

        var random = AvatarPartsModel.GetRandomModels();
        Assert.Equal(8, random.Count);
        // A drawn slot may be empty, so ownership is checked only for the real parts among the
        // eight.
        Assert.All(random.Where(part => !part.IsEmpty), part => Assert.True(part.Inventory.Owned));

        var avatar = AvatarModel.Create(7);
        Assert.Equal((100010, 400010), (avatar.Face.Id, avatar.Bottoms.Id));
        avatar.SetBirthday(3, 7);
        Assert.Equal("03/07", avatar.BirthDay);
        // The stored avatar wins over the argument of SetServerData: hair 200009 is worn although
        // 1 is passed in.
        ServerDataSave.UpdateAvatar(new AvatarInfo { HairAvPartsInfoId = 200009, ItemAvPartsInfoIdList = { 910051, 0, 910053, 910054 } });
        avatar.SetServerData(new AvatarInfo { HairAvPartsInfoId = 1 });
        Assert.Equal((200009, 910051, 910054), (avatar.Hair.Id, avatar.ItemHand.Id, avatar.ItemBack.Id));
        Assert.True(avatar.ItemHead.IsEmpty);
    }

    [Fact]
    public void An_outfit_is_owned_as_a_whole()
    {
        // Parts 1 and 2 form outfit 7, parts 4 and 5 outfit 8, and part 3 has none. The player's
        // data lists parts 1 and 3 and outfit 8. Part 1 is still not owned, because its outfit is
        // not listed, while 4 and 5 are owned through theirs.
        var parts = ((int Id, int Outfit)[])[(1, 7), (2, 7), (3, 0), (4, 8), (5, 8)];
        MasterManager.OverwriteMasterWithJsonString("AvPartsInfoTable", 1, $$"""{"AvPartsInfoTable":[{{string.Join(",", parts.Select(part => $$"""{"avPartsInfoId":{{part.Id}},"avSetInfoId":{{part.Outfit}}}"""))}}]}""");
        ServerDataSave.WriteJson("""{"playerAvatarPartsInfo":{"avatarPartsInfoList":[{"avPartsInfoId":1},{"avPartsInfoId":3}],"avatarSetInfoList":[{"avSetInfoId":8}]}}""", "PlayerAsset");
        AvatarPartsModel.TranslateFromServerData(null);
        Assert.Equal([3, 4, 5], parts.Select(part => part.Id).Where(id => AvatarPartsModel.Get(id).Inventory.Owned));
    }

    [Fact]
    public void Tickets_pay_for_draws_by_their_number()
    {
        Load();
        ItemModel.TranslateFromServerData(null);
        var costs = MasterManager.GachaCostMaster;
        // The first cost needs 6 of item 30010 and the player has 5, so it is not met. The second
        // has no price and always passes; the third asks for 10 and fails.
        costs.OverwriteWithJsonString(1, """{"GachaCostTable":[{"gachaCostId":1,"gachaCostType":5,"gachaCostParam1":30010,"gachaCostParam2":6},{"gachaCostId":1,"gachaCostType":1},{"gachaCostId":1,"gachaCostType":4,"gachaCostParam1":10}]}""", Vay.Net.VayServerEndpoint.Real);
        var (ticket, free, money) = (costs.GetRecords(1)![0], costs.GetRecords(1)![1], costs.GetRecords(1)![2]);
        Assert.Equal((5, 6, false), (GachaUtil.GetCostHaveValue(ticket), GachaUtil.GetCostValue(ticket), GachaUtil.HaveEnoughCost(ticket)));
        Assert.True(GachaUtil.HaveEnoughCost(free));
        Assert.False(GachaUtil.HaveEnoughCost(money));
        Assert.Equal(("Item_30010", "Item_Coin"), (GachaUtil.GetCostImageAssetName(ticket), GachaUtil.GetCostImageAssetName(money)));
    }
}
