/*
 * Checks deck power, song stages, vocals, bonus songs, reward pictures and guest heroes against
 * small master tables written as JSON rows. The constructor lays down one song and four cards, and
 * a test that needs further tables puts them in place before it asks the helpers under test.
 * Models outlive a change of the tables because they are cached, so the constructor and several
 * tests clear that cache after writing rows. Ownership is then set on the models themselves, and
 * the picture tests add a ResourceManager and run frames until the sprites are there.
 */
using PBCommonObject;
using Tempolane.Engine;
using Tempolane.Tests.Models;
using Vay;
using Vay.Utils;
using Xunit;
using SongUtils = Vay.SongSelect.Utils;

namespace Tempolane.Tests.Core;

public sealed class DeckTests : ModelsFixture
{
    private const int Song = 1;

    public DeckTests()
    {
        // Both rates count in thousandths: a card of 1000 power gains 100 from the attribute and
        // 50 from the motif.
        Put("CommonIntInfoTable", """{"commonIntInfoId":"CARD_POWER_ATTRIBUTE_BONUS_RATE","value":100},{"commonIntInfoId":"CARD_POWER_MOTIF_BONUS_RATE","value":50}""");
        Put("SongInfoTable", """{"songInfoId":1,"attributeColorId":2}""");
        // The first slot has a hero but no priority, and the second a priority but no hero, so
        // sorting has to cope with either gap.
        Put("SongStageTable", """{"songInfoId":1,"heroInfoId1":7,"heroInfoId3":8,"iconPriority2":2,"iconPriority3":1}""");
        // A tenth of 999 is 99.9, which is what makes the cut to whole numbers visible.
        Put("CardParameterSetTable", """{"cardParameterSetId":1,"baseCardPower":1000,"cardPowerRateId":1},{"cardParameterSetId":2,"baseCardPower":999,"cardPowerRateId":1},{"cardParameterSetId":3,"baseCardPower":1100,"cardPowerRateId":1}""");
        Put("CardParameterRateTable", "");
        Put("CardMotifTable", """{"cardMotifId":1,"heroInfoId1":7,"heroInfoId2":8},{"cardMotifId":2,"heroInfoId1":9}""");
        // Cards 12 and 14 differ in nothing but their id, which gives the sorting test a tie. Card
        // 13 has the highest base power but neither the song's colour nor one of its heroes.
        Put("CardInfoTable", """
            {"cardInfoId":11,"attributeColorId":2,"cardMotifId":1,"cardParameterSetId":1},
            {"cardInfoId":12,"attributeColorId":2,"cardMotifId":2,"cardParameterSetId":2},
            {"cardInfoId":13,"attributeColorId":1,"cardMotifId":2,"cardParameterSetId":3},
            {"cardInfoId":14,"attributeColorId":2,"cardMotifId":2,"cardParameterSetId":2}
            """);
        ModelCacheManager.Instance.ClearCacheAll();
    }

    [Fact]
    public void Each_bonus_is_cut_to_a_whole_number()
    {
        // Card 11 gains 100 and 50, card 12 gains 99 of its 99.9, and card 13 nothing. The base
        // powers add up to 3099, and the total already contains the bonus of 249.
        CardUtils.CalcDeckPowerWithBonus([11, 12, 13], Song, out var total, out var bonus);
        Assert.Equal((3099 + 249, 100 + 50 + 99), (total, bonus));
        Assert.Equal((2, 1), (CardUtils.CheckAttributeCardCount([11, 12, 13], 2), CardUtils.CheckMotifCardCount([11, 12, 13], Song)));
        Assert.Null(CardUtils.GetDeckBonusText([13], Song));
        // Card 11 earns both kinds of bonus and each has a line of its own, while card 13 above
        // earns none and gets null instead of an empty text.
        Assert.Equal(2, CardUtils.GetDeckBonusText([11], Song)!.Split('\n').Length);
        Assert.Equal(1.04 * 1.016, CardUtils.GetDeckBonusRate([11, 12, 13], Song), 9);
    }

    [Fact]
    public void The_strongest_cards_stand_first_and_equal_ones_keep_their_order()
    {
        // Cards are touched from 14 down to 11, so 14 comes before its equal 12, against the order
        // of the table. That is the order the result has to keep.
        foreach (var id in new[] { 14, 13, 12, 11 })
        {
            CardModel.Get(id).count = 1;
        }

        // With its bonuses counted twice a card of the song's colour passes a stronger one.
        Assert.Equal([11, 14, 12, 13, 0], CardUtils.GetDeckMostPowerCardIds(Song));
        // Seven cards compete for five places: the three with status 8 come first in their given
        // order, then 1 and 7 with status 1. The cards with 0 and -1 rank below them and find no
        // place left.
        Assert.Equal([3, 5, 9, 1, 7], CardUtils.GetDeckXxxStatusCardIds([1, 2, 3, 4, 5, 7, 9], id => id switch { 3 or 5 or 9 => 8, 4 => 0, 2 => -1, _ => 1 }));
    }

    [Fact]
    public void A_repaired_deck_holds_each_owned_card_once()
    {
        foreach (var card in (int[])[11, 12, 14])
        {
            CardModel.Get(card).count = 1;
        }

        // The second 12 is a duplicate and 13 is not owned, so both have to go. The repair keeps
        // the first 12, adds the owned 11 and 14, and leaves 0 in the two places for which no card
        // remains.
        DeckDataModel.Get().SetDeck([12, 12, 13, 0, 0]);
        PlayerRepair.FillDeck();
        Assert.Equal([12, 11, 14, 0, 0], DeckDataModel.Get().GetDeck());
    }

    [Fact]
    public void Heroes_stand_by_their_priority_and_vocals_are_locked_until_they_are_owned()
    {
        Assert.Equal(7, MasterManager.SongStageMaster.Records[Song].GetHeroInfoIdByHighestStagePriority());
        // Slots are sorted by rising priority, a missing one counting as 0, and ties keep their
        // slot order. Slots 1, 4 and 5 have 0 and give 7, 0, 0; slot 3 has 1 and gives 8; slot 2
        // has 2 and gives its missing hero, 0.
        Assert.Equal([7, 0, 0, 8, 0], SongUtils.GetPrioritySortedSongStageHeroIds(MasterManager.SongStageMaster.Records[Song]));
        Put("SongSoundTable", """{"songInfoId":1,"vocalIndex":100},{"songInfoId":1,"vocalIndex":101}""");
        ModelCacheManager.Instance.ClearCacheAll();
        Assert.True(SongUtils.CheckIsLocked(Song));
        SongVocalModel.Get(Song, 101).Inventory.Count = 1;
        // Index 0 asks about the song as a whole, which is open once one vocal is owned. 100 has a
        // row but is not owned, and 105 has no row at all; both count as locked.
        Assert.Equal((false, true, false, true), (SongUtils.CheckIsLocked(Song, 0), SongUtils.CheckIsLocked(Song, 100), SongUtils.CheckIsLocked(Song, 101), SongUtils.CheckIsLocked(Song, 105)));
        Assert.True(SongUtils.GetOpenTarget(Song));
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    [InlineData(59, true)]
    [InlineData(60, false)]
    public void A_bonus_song_counts_between_its_times(int minutes, bool counts)
    {
        Put("DatetimeInfoTable", """{"datetimeInfoId":1,"startDt":"2026-06-01 12:00:00","endDt":"2026-06-01 18:00:00"}""");
        Put("EventTable", """{"eventId":5,"datetimeInfoId":1,"enjoyMin":60}""");
        // The song's window closes at 13:00 although the event runs until 18:00. Both ends lie
        // outside: minutes 0 and 60 do not count, 1 and 59 do.
        Put("EventSongTable", """{"eventId":5,"songInfoId":1,"enableStartDateTime":"2026-06-01 12:00:00","enableEndDateTime":"2026-06-01 13:00:00"}""");
        ModelCacheManager.Instance.ClearCacheAll();
        SetTime(Noon.AddMinutes(minutes));
        var running = EventModel.Get(5);
        Assert.Equal(counts, SongUtils.EventBounusSong(running, Song, alltime: false));
        // With alltime the window is ignored, so this holds for each of the four times above. The
        // song must still belong to the event, and no event means no bonus song.
        Assert.Equal((true, false, false), (SongUtils.EventBounusSong(running, Song, alltime: true), SongUtils.EventBounusSong(running, 2, alltime: true), SongUtils.EventBounusSong(null, Song, alltime: true)));
    }

    [Fact]
    public void A_reward_shows_its_own_picture_or_leaves_the_old_one()
    {
        Put("ItemInfoTable", """{"itemInfoId":5,"imageAsset":"ItemFive"},{"itemInfoId":6}""");
        Put("ConfigImageAssetTable", """{"configImageAssetId":20001,"imageAsset":"AnyCard"}""");
        foreach (var name in new[] { "ItemFive", "AnyCard", "TEX_GetPresent_ItemIconCoin" })
        {
            Assets.Put(name, new Sprite(name, Texture.FromColor(name, Color.White)));
        }

        Object.Add<ResourceManager>();
        var image = new SceneObject("Icon", rect: true).Add<UIImage>();
        // Sets the reward on the one shared image and runs two frames so that a requested sprite
        // can arrive. Whatever the previous reward showed is still there if the new one has no
        // picture.
        string? Shown(ComIdType type, int id)
        {
            RewardUtils.SetRewardImage(image, type, id, 1);
            Loop.Current.RunFrame();
            Loop.Current.RunFrame();
            return image.Sprite?.Name;
        }

        // The order matters: item 6 has no asset and keeps the picture of item 5, and the boost
        // point keeps that of the card before it.
        Assert.Equal(["ItemFive", "ItemFive", "AnyCard", "AnyCard", "TEX_GetPresent_ItemIconCoin"],
            new[] { (ComIdType.Item, 5), (ComIdType.Item, 6), (ComIdType.Card, 11), (ComIdType.BoostPoint, 0), (ComIdType.MoneyFree, 0) }.Select(reward => Shown(reward.Item1, reward.Item2)));
        Shown(ComIdType.Invalid, 0);
        Assert.False(image.Object.IsActive);
    }

    [Fact]
    public void A_face_that_is_still_loading_does_not_show_up_for_nobody()
    {
        Put("HeroInfoTable", """{"heroInfoId":3,"faceIconImageAssetName":"FaceThree"}""");
        Assets.Put("FaceThree", new Sprite("FaceThree", Texture.FromColor("FaceThree", Color.White)));
        Object.Add<ResourceManager>();
        var face = new SceneObject("Face", rect: true).Add<UIImage>();
        // The second call comes while the first face is still on its way. If the late sprite of
        // hero 3 were still applied after hero 0 was asked for, the hidden image would turn active
        // again.
        Assert.Equal([true, false], new[] { 3, 0 }.Select(last =>
        {
            face.Object.SetActive(false);
            SongUtils.ApplyHeroFaceImage(face, 3);
            SongUtils.ApplyHeroFaceImage(face, last);
            Loop.Current.RunFrame();
            Loop.Current.RunFrame();
            return face.Object.IsActive;
        }));
    }

    [Fact]
    public void Guests_need_their_labels()
    {
        Put("ProfileLabelInfoTable", """{"profileLabelInfoId":50110},{"profileLabelInfoId":50120},{"profileLabelInfoId":50312}""");
        ModelCacheManager.Instance.ClearCacheAll();
        // Hero 1003 is a guest that shows without a label, and 3 is shown as well, while 1001 and
        // 1004 stay hidden as long as no label is owned.
        Assert.Equal((false, false, true, true), (ExtraHeroCheck.IsShowExtraHero(1001), ExtraHeroCheck.IsShowExtraHero(1004), ExtraHeroCheck.IsShowExtraHero(1003), ExtraHeroCheck.IsShowExtraHero(3)));
        // Label 50110 stays unowned, so these two are enough to show both heroes.
        ProfileLabelModel.Get(50120).Inventory.Count = 1;
        ProfileLabelModel.Get(50312).Inventory.Count = 1;
        Assert.True(ExtraHeroCheck.IsShowExtraHero(1001) && ExtraHeroCheck.IsShowExtraHero(1004));
        Assert.Equal((true, false), (ExtraHeroCheck.IsExtraHero(1003), ExtraHeroCheck.IsExtraHero(1005)));
    }
}
