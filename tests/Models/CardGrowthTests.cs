/*
 * Checks how a card's level, limit break and luck change when the server accepts a request, and
 * that luck stays put when no answer comes. The constructor installs a fake game API on the shared
 * GameHttp.I and takes card 1001. Tests that need a reply register a handler under the API's name
 * before acting, drive the request to its end with Finish, then compare the card with the reply
 * and with the names collected in Asked. The test of the marks sends no request of its own.
 */
using PBAApiCardInfoChange;
using PBAApiCardLevelUp;
using PBAApiCardLimitBreak;
using PBCommonCard;
using PBCommonItem;
using PBCommonObject;
using Tempolane.Engine;
using Vay;
using Vay.Network;

namespace Tempolane.Tests.Models;

/// <summary>Cards grow when a server says so.</summary>
public sealed class CardGrowthTests : ModelsFixture
{
    private readonly FakeGameApi _server = new();
    private readonly CardModel _card;

    public CardGrowthTests()
    {
        // xUnit builds a new instance for each test case, so handlers and the Asked list start
        // empty here.
        GameHttp.I.OfflineApi = _server;
        _card = CardModel.Get(1001);
    }

    [Fact]
    public void Gained_levels_are_sent_at_once()
    {
        // The reply is built from the request: three levels sent together give 1 + 3 = 4. Luck 7
        // and item count 3 can come only from the reply, which shows that it overwrites local
        // values.
        _server.Answer<PBAApiCardLevelUpReq>("cardLevelUp", request => new PBAApiCardLevelUpResp
        {
            RespHeader = FakeGameApi.Success,
            CardLevelUpResult = CardLevelUpResult.Success,
            CardInfo = new CardInfo { CardInfoId = request.CardInfoId, CardLevel = 1 + request.UpCardLevel, CardCount = 1, CardLuck = 7 },
            ItemInfo = new ItemInfo { ItemInfoId = _card.LevelUpItem.id, ItemCount = 3 },
        });
        (_card.count, _card.LevelUpItem.count) = (1, 1000);
        Assert.True(_card.LevelUp() && _card.LevelUp() && _card.LevelUp());
        Finish(_card.SendServerLevelUp());
        // Nothing is pending any more, so this sends no request and Asked keeps a single name.
        Finish(_card.SendServerLevelUp());
        Assert.Equal((4, 7, 3), (_card.cardLevel, _card.luck, _card.LevelUpItem.count));
        Assert.Equal(["cardLevelUp"], _server.Asked);
    }

    [Fact]
    public void A_limit_break_gives_its_rewards_and_shows_what_it_opened()
    {
        // The key is the limit break level that opens an appearance. Key 0 is skipped because the
        // test starts one level below the opening.
        var (opening, voice) = _card.AllCardImageVoices.Last(entry => entry.Key > 0);
        _server.Answer<PBAApiCardLimitBreakReq>("cardLimitBreak", request => new PBAApiCardLimitBreakResp
        {
            RespHeader = FakeGameApi.Success,
            CardLimitBreakResult = request.IsUseItem ? CardLimitBreakResult.ErrItemCountShort : CardLimitBreakResult.Success,
            CardInfo = new CardInfo { CardInfoId = request.CardInfoId, LimitBreakLevel = opening, CardCount = 99 },
            RewardCOList = { new CommonObject { ComIdType = ComIdType.Item, ComId = 1010, ComCount = 2 } },
            RewardCostumeCOList = { new CommonObject { ComIdType = ComIdType.HeroCostume, ComId = 1, ComCount = 1 } },
        });
        _server.Answer<PBAApiCardInfoChangeReq>("cardInfoChange", _ => new PBAApiCardInfoChangeResp
        {
            RespHeader = FakeGameApi.Success,
            CardInfoChangeResult = CardInfoChangeResult.Success,
        });
        // The new card has no copies and is refused locally; Asked ends with just one
        // cardLimitBreak.
        Assert.False(Finish(_card.LimitBreak()));
        (_card.count, _card.limitBreakLevel) = (99, opening - 1);
        // CardLevelMax depends on limitBreakLevel, so it must be read after that is set.
        _card.cardLevel = _card.CardLevelMax;
        Assert.True(Finish(_card.LimitBreak()));
        Assert.Equal((opening, voice.Index, 2), (_card.limitBreakLevel, _card.cardImageVoiceIndex, ItemModel.Get(1010).count));
        Assert.True(CostumeModel.GetDefault(1).Inventory.Owned);
        Assert.Equal(["cardLimitBreak", "cardInfoChange"], _server.Asked);
    }

    [Theory]
    [InlineData(false, false, "")]
    [InlineData(true, false, "Level")]
    [InlineData(false, true, "Luck")]
    [InlineData(true, true, "Both")]
    public void What_cannot_grow_any_further_has_one_mark(bool isLevelDone, bool isLuckDone, string mark)
    {
        if (isLevelDone)
        {
            _card.limitBreakLevel = _card.LimitBreakLevelMax;
            _card.cardLevel = _card.CardLevelMax;
        }

        _card.luck = isLuckDone ? CardModel.CardLuckMax : 1;
        SceneObject[] marks = [new("Level"), new("Luck"), new("Both")];
        CardGrowthMarks.Show(_card, marks[0], marks[1], marks[2]);
        // Joining the names catches two marks shown at once, which would read "LevelLuck" instead
        // of "Both".
        Assert.Equal(mark, string.Concat(marks.Where(one => one.ActiveSelf).Select(one => one.Name)));
    }

    [Fact]
    public void Luck_stays_where_it_is_without_an_answer()
    {
        (_card.count, _card.LuckGrowItem.count) = (1, 100000);
        Assert.True(_card.CanGrowLuck());
        // No handler is registered, so the request fails and neither luck nor items may change.
        Assert.False(Finish(_card.GrowLuck()));
        Assert.Equal((1, 100000), (_card.luck, _card.LuckGrowItem.count));
        _card.luck = CardModel.CardLuckMax;
        Assert.False(_card.CanGrowLuck());
    }
}
