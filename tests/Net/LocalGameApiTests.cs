/*
 * Checks the game's calls when no server is there and the answers come from the data saved on the
 * device. Level-ups are sent through the card model or as plain requests, and their effect is read
 * from the models or from the saved JSON. SetItems prepares the stock of level-up items in that
 * saved data before a request. The last test covers the calls for store, presents and other
 * assets.
 */
using PBAApiCardLevelUp;
using PBAApiPlayerAssets;
using PBAApiPresentBoxList;
using R3;
using Tempolane.Engine;
using Vay;
using Vay.Network;

namespace Tempolane.Tests.Net;

public sealed class LocalGameApiTests : ScreenFixture
{
    private const int CardId = 1003;

    [Fact]
    public void A_level_up_offline_takes_its_items_and_outlasts_a_restart()
    {
        var card = CardModel.Get(CardId);
        Assert.True(card.LevelUp() && card.LevelUp());
        // Taken after two level-ups in the model and before they are sent. Sending must not raise
        // the level or take the items a second time.
        var expected = (card.cardLevel, card.LevelUpItem.count);
        Finish(card.SendServerLevelUp());
        Assert.Equal(expected, (card.cardLevel, card.LevelUpItem.count));
        Restart();
        // The card is fetched anew, because the instance from before the restart would still hold
        // the expected numbers by itself.
        Assert.Equal(expected, (CardModel.Get(CardId).cardLevel, CardModel.Get(CardId).LevelUpItem.count));
    }

    [Fact]
    public void A_card_is_raised_to_its_last_level_at_once_and_no_further()
    {
        var card = CardModel.Get(CardId);

        // The last items are enough.
        SetItems(card.LevelUpItemRequiredCount);
        Assert.Equal(CardLevelUpResult.Success, Ask(1));

        SetItems(1_000_000);
        // The plain request above raised the saved card but not this model, hence the 1 less. With
        // a maximum of 60 and a model at level 1, 58 levels remain: 59 are refused, 58 succeed,
        // and then even 1 is too many.
        var levels = card.CardLevelMax - card.cardLevel - 1;
        Assert.Equal([CardLevelUpResult.ErrLevelMax, CardLevelUpResult.Success, CardLevelUpResult.ErrLevelMax], new[] { levels + 1, levels, 1 }.Select(Ask));

        static CardLevelUpResult Ask(int levels) =>
            Finish(GameHttp.I.Send(new PBAApiCardLevelUpReq { CardInfoId = CardId, UpCardLevel = levels }, [(int)CardLevelUpResult.ErrLevelMax])).Resp!.CardLevelUpResult;
    }

    /// <summary>
    /// The largest int is among the rows because adding it to a level would overflow to a negative
    /// number and could pass for a level below the maximum.
    /// </summary>
    [Theory]
    [InlineData(7, 1, 1000, CardLevelUpResult.ErrCardNotHave)]
    [InlineData(CardId, -1, 1000, CardLevelUpResult.ErrUpLevelInvalid)]
    [InlineData(CardId, int.MaxValue, 1000, CardLevelUpResult.ErrLevelMax)]
    [InlineData(CardId, 1, 0, CardLevelUpResult.ErrItemCountShort)]
    public void A_refused_level_up_changes_nothing(int cardId, int levels, int items, CardLevelUpResult result)
    {
        SetItems(items);
        // Read after the items are set, so the preparation does not count as a change.
        var before = Stored();
        Assert.Equal(result, Finish(GameHttp.I.Send(new PBAApiCardLevelUpReq { CardInfoId = cardId, UpCardLevel = levels }, [(int)result])).Resp!.CardLevelUpResult);
        Assert.Equal(before, Stored());

        // Joins the saved cards and assets into one text, so a change to either shows up.
        static string Stored() => ServerDataSave.GetJson("Card") + ServerDataSave.GetJson("PlayerAsset");
    }

    [Fact]
    public void Store_and_presents_are_empty_and_other_calls_end_with_the_notice_alone()
    {
        var notices = new List<string>();
        using var listening = Messages.Receive<NoServerMessage>().Subscribe(notice => notices.Add(notice.Path));
        Assert.NotNull(Finish(GameHttp.I.Send(new PBAApiPlayerAssetsReq { ReqPlayerAssetsTypeList = { ReqPlayerAssetsType.Store } })).Resp!.PlayerStoreInfo);
        Assert.Empty(Finish(GameHttp.I.Send(new PBAApiPresentBoxListReq())).Resp!.PresentBoxInfoList);
        Assert.Equal(ResultCode.HttpError, Finish(GameHttp.I.Send(new PBAApiPlayerAssetsReq { ReqPlayerAssetsTypeList = { ReqPlayerAssetsType.All } })).Code);
        // Three requests were sent, but only the one for all assets may leave a notice. It also
        // ends with an error code and without a dialog.
        Assert.Equal(["/pbaapi/playerAssets"], notices);
        Assert.Null(TopDialog);
    }

    /// <summary>
    /// Changes the saved data and not the models. The item must already be in the save exactly
    /// once, and it is the one that CardId needs, whichever card a test asks for.
    /// </summary>
    private static void SetItems(int count)
    {
        var assets = PBAApiPlayerAssetsResp.Parser.ParseJson(ServerDataSave.GetJson("PlayerAsset"));
        assets.PlayerItemInfo.ItemInfoList.Single(item => item.ItemInfoId == CardModel.Get(CardId).LevelUpItem.id).ItemCount = count;
        ServerDataSave.WriteJson(assets, "PlayerAsset");
    }
}
