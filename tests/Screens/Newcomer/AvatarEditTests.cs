/*
 * Operates the avatar editor through its tabs, cells and buttons and compares the parts on the
 * avatar, by id, with those expected. The offline tests cover choosing, costumes, random looks,
 * filter and order; the online ones cover buying an outfit and what the account holds afterwards.
 * Both read the avatar through Worn. A choice shows on it at once, but reaches the profile or the
 * account only through Done, which first makes an offer if something has to be bought.
 */
using ExcelAsset;
using PBAApiAvatarPartsBuy;
using Tempolane.Engine;
using Vay;
using Vay.ZRNAvatar;

namespace Tempolane.Tests.Screens;

public sealed class AvatarEditTests : ScreenFixture
{
    /// <summary>
    /// Fetched anew on each call, as the avatar changes with every tap and restart. Whoever needs
    /// an earlier state must take a copy, as the first test does.
    /// </summary>
    internal static AvatarContext Worn => ZRNAvatarManager.Instance.GetAvatarController(0)!.GetContext()!;

    [Fact]
    public void A_change_shows_at_once_and_only_deciding_keeps_it()
    {
        Open<ZRNAvatarEditSceneController>("ZRNAvatarEdit");
        var before = Worn.CreateCopy();
        Tap("RandomButton");
        // A place has a colour of at least 1 exactly if its part can be coloured; otherwise the
        // value stays below 1.
        Assert.All(Worn.avPartsColorIds, color => Assert.Equal(HasChoice(color.Key), color.Value >= 1));
        Back();
        Assert.True(Worn.IsEquals(before));

        Open<ZRNAvatarEditSceneController>("ZRNAvatarEdit");
        Tap("Cell3", Row("Parts", 1));
        Tap("Skin/Color3");
        Tap("OtherTab");
        Tap("Cell2", Row("Parts", 1));
        Tap("Cell4", Row("Parts", 1));
        Tap("Cell4", Row("Parts", 1));
        // Three taps among the extras leave a single one on, 910049, which the restart later finds
        // as the item of the head. Sorting the ids frees the comparison from the order of the
        // places.
        Assert.Equal([100002, 200003, 300012, 400010, 910049], Worn.avPartsInfoIds.Values.Order());
        Tap("Done");
        Restart();
        var avatar = PlayerInfoModel.Get().Profile.Avatar;
        Assert.Equal((100002, 3, 910049), (avatar.Face.Id, avatar.SkinColor, avatar.ItemHead.Id));

        // Whether the skin has a choice depends on the face: one that belongs to the set
        // SkinColoringSetId brings its own skin, as the faces of full costumes do. Other places
        // ask the part itself.
        static bool HasChoice(AvPartsTypeIndex place) => place == AvPartsTypeIndex.AV_PARTS_SKIN
            ? AvatarPartsModel.Get(Worn.GetPartsId(AvPartsTypeIndex.AV_PARTS_FACE, 0)).AvSetInfoId != AvatarContext.SkinColoringSetId
            : AvPartsInfoMasterRecord.CanChangeColor(Worn.GetPartsId(place, 0));
    }

    [Fact]
    public void Everybody_can_dress_up_as_a_hero_or_from_head_to_foot()
    {
        Open<ZRNAvatarEditSceneController>("ZRNAvatarEdit");
        Tap("Skin/Color3");
        Tap("OtherTab");
        Picture("avatar-extras");
        Tap("HeroTab");
        Picture("avatar-heroes");
        Tap("Cell2", Row("Parts", 1));
        Tap("Cell3", Row("Parts", 1));
        Tap("Cell6", Row("Parts", 1));
        Assert.Equal([100189, 200205, 300012, 400010, 910001], Worn.avPartsInfoIds.Values.Order());
        Assert.Equal((3, 0), (Worn.SkinColor, Worn.HairColor));

        Tap("SetTab");
        Picture("avatar-outfits");
        Tap("Cell4", Row("Parts", 1));
        Picture("avatar-costume");
        // The costume fills the avatar with its own five pieces and sets the skin to 0, and the
        // tab of the extras disappears while it is worn.
        Assert.Equal([950101, 950102, 950103, 950104, 950105], Worn.avPartsInfoIds.Values.Order());
        Assert.Equal(0, Worn.SkinColor);
        Assert.False(IsShown("OtherTab"));

        // Other faces are offered in the colour in which they would be worn.
        Tap("FaceTab");
        // The costume has skin 0, yet the faces on offer are drawn with 3, the colour chosen
        // before it was put on.
        Assert.Equal(ZRNAvatarManager.GetSkinColor(3), Find<Graphic>("Face", Row("Parts", 1)).Color);
        Tap("TopsTab");
        Tap("Cell2", Row("Parts", 1));
        // One other top takes off the whole costume: none of the ids 950101 to 950105 remains, and
        // the skin returns to 3.
        Assert.Equal([100010, 200003, 300001, 400010], Worn.avPartsInfoIds.Values.Order());
        Assert.Equal((3, 1), (Worn.SkinColor, Worn.HairColor));
        Assert.True(IsShown("OtherTab"));
    }

    [Fact]
    public void A_new_player_sees_every_part_whatever_an_earlier_one_had_filtered()
    {
        Open<ZRNAvatarEditSceneController>("ZRNAvatarEdit?filter=true");
        TapText("TXT_GEN@AvBrand_2");
        Tap("DecideButton");
        Assert.True(IsShown("BlankListText"));
        Back();
        // Opening with first=true must not merely ignore the stored filter but clear it, since the
        // list is also filled after the restart, when the parameter is absent.
        Open<ZRNAvatarEditSceneController>("ZRNAvatarEdit?first=true");
        Assert.False(IsShown("BlankListText"));
        Restart();
        Open<ZRNAvatarEditSceneController>("ZRNAvatarEdit");
        Assert.False(IsShown("BlankListText"));
    }

    /// <summary>Nobody but a full costume has a face of the heroes' brand at first.</summary>
    [Fact]
    public void Random_looks_differ_and_leave_a_list_that_can_be_used()
    {
        const int costume = 950101, draws = 300;
        Open<ZRNAvatarEditSceneController>("ZRNAvatarEdit");
        var faces = Enumerable.Range(0, draws).Select(_ => AvatarPartsModel.GetRandomModels().Single(part => part.TypeIndex == AvPartsTypeIndex.AV_PARTS_FACE).Id).ToList();
        // With 300 draws the costume's face has to come up between 1 and 37 times, so it is
        // possible but rare.
        Assert.InRange(faces.Count(face => face == costume), 1, draws / 8);

        Tap("OtherTab");
        // Taps until chance brings the costume, at most 60 times. If it never comes, the tab of
        // the extras is still shown and the next assertion fails.
        for (var i = 0; i < 60 && Worn.GetPartsId(AvPartsTypeIndex.AV_PARTS_FACE, 0) != costume; i++)
        {
            Tap("RandomButton");
            Seconds(1);
        }

        Assert.False(IsShown("OtherTab"));
        // The costume has just hidden the tab that was open. The editor must have moved on to a
        // list with usable cells, here the faces.
        Tap("Cell2", Row("Parts", 1));
        Assert.Equal(100001, Worn.GetPartsId(AvPartsTypeIndex.AV_PARTS_FACE, 0));
    }

    [Fact]
    public void Every_surprise_is_another_look_than_the_last()
    {
        // Only two faces are left to draw, 100001 and that of the costume 950101. If no look may
        // repeat the last, the twelve draws have to alternate between them.
        int[] owned = [100001, 200001, 300001, 400001, 950101, 950102, 950103, 950104, 950105];
        Open<ZRNAvatarEditSceneController>("ZRNAvatarEdit");
        foreach (var part in AvatarPartsModel.GetAll().Values)
        {
            part.Inventory.Count = owned.Contains(part.Id) ? 1 : 0;
        }

        var faces = Enumerable.Range(0, 12).Select(_ =>
        {
            Tap("RandomButton");
            Seconds(1);
            return Worn.GetPartsId(AvPartsTypeIndex.AV_PARTS_FACE, 0);
        }).ToList();
        Assert.Equal(2, faces.Distinct().Count());
        // Pairs each face with its successor. Zip stops at the shorter list, so twelve faces give
        // eleven pairs.
        Assert.All(faces.Zip(faces[1..]), pair => Assert.NotEqual(pair.First, pair.Second));
    }

    /// <summary>The hair's colours are hidden behind the tab of the faces all the while.</summary>
    [Fact]
    public void Every_random_avatar_gets_the_hair_colour_that_its_row_shows()
    {
        var editor = Open<ZRNAvatarEditSceneController>("ZRNAvatarEdit");
        var hair = editor.Object.GetAllInChildren<ZRNAvatarEditColorSetting>(includeInactive: true).Single(row => row.TargetParts == AvPartsTypeIndex.AV_PARTS_HAIR);
        // One draw could agree with the row by chance, so the avatar, the row's index and its
        // single marked item are compared ten times.
        for (var i = 0; i < 10; i++)
        {
            hair.Random(Worn);
            Assert.Equal(Worn.HairColor, hair.GetSelectedColorIndex());
            Assert.Single(hair.Object.GetAllInChildren<ZRNAvatarEditColorSettingItem>(includeInactive: true), item => item.IsOn);
        }
    }

    [Fact]
    public void The_filter_counts_only_when_decided_and_survives_a_restart()
    {
        Open<ZRNAvatarEditSceneController>("ZRNAvatarEdit?filter=true");
        TapText("TXT_GEN@AvBrand_2");
        Picture("avatar-filter");
        Back();
        Assert.False(IsShown("BlankListText"));
        Tap("FilterButton");
        TapText("TXT_GEN@AvBrand_2");
        Tap("DecideButton");
        Restart();
        Open<ZRNAvatarEditSceneController>("ZRNAvatarEdit");
        Assert.True(IsShown("BlankListText"));

        Tap("SortButton");
        // The reset has to lift the brand filter as well, or the list would stay blank and have no
        // second cell. With the order reversed, that cell is 100016.
        Tap("ResetButton");
        Tap("SortOrderButton");
        Tap("DecideButton");
        Tap("Cell2", Row("Parts", 1));
        Assert.Equal(100016, Worn.GetPartsId(AvPartsTypeIndex.AV_PARTS_FACE, 0));
    }

    [Fact]
    public void Parts_of_any_chosen_brand_are_listed_and_the_players_own_may_come_first()
    {
        // The owned part is of brand 1 and the other of brand 2, so the second brand must widen
        // the list and not narrow it.
        const int owned = 100002, unowned = 950001;
        var filter = Open<ZRNAvatarEditSceneController>("ZRNAvatarEdit?filter=true").Object.GetInChildren<ZRNAvatarEditFilterView>()!;
        TapText("TXT_GEN@AvBrand_1");
        Assert.True(filter.IsDisplayItem(owned) && !filter.IsDisplayItem(unowned));
        TapText("TXT_GEN@AvBrand_2");
        Assert.True(filter.IsDisplayItem(owned) && filter.IsDisplayItem(unowned));

        Tap("ByObtain");
        Assert.Equal(-1, filter.CheckSortOrder(owned, unowned));
        Tap("SortOrderButton");
        // Reversing the order changes nothing here: with ByObtain the owned part comes first in
        // both directions.
        Assert.Equal(-1, filter.CheckSortOrder(owned, unowned));
    }

    [Fact]
    public void A_brand_takes_a_further_row_after_five_parts_and_then_after_every_six()
    {
        // The pairs agree with 2 * (parts / 6 + 1) in whole numbers: 5 parts give 2 rows, 6 and 11
        // give 4, and 12 give 6. Each row has six cells.
        foreach (var (parts, rows) in new[] { (5, 2), (6, 4), (11, 4), (12, 6) })
        {
            var cells = new List<ZRNAvatarEditPartsScrollData>();
            ZRNAvatarEditPartsListController.AddBrand(cells, 1, Enumerable.Range(1, parts));
            Assert.Equal(rows * 6, cells.Count);
        }
    }
}

/// <summary>
/// Here Done reaches a server, so the tests can compare the account's coins and clothes and count
/// the purchase requests.
/// </summary>
public sealed class OnlineAvatarEditTests : OnlineScreenFixture
{
    [Fact]
    public void An_outfit_is_bought_once_and_breaks_when_a_piece_is_replaced()
    {
        Open<ZRNAvatarEditSceneController>("ZRNAvatarEdit");
        Tap("SetTab");
        Tap("Cell2", Row("Parts", 1));
        Tap("TopsTab");
        Tap("Cell2", Row("Parts", 1));
        Assert.Equal([100010, 200003, 300001, 400010], AvatarEditTests.Worn.avPartsInfoIds.Values.Order());

        Tap("SetTab");
        Tap("Cell2", Row("Parts", 1));
        Tap("Done");
        Assert.Equal("300", Text("ConsumeValue"));
        Picture("avatar-purchase");
        Tap("OkButton");
        TapText("TXT_UI@General_CloseButton");
        Assert.Equal(950001, Account.Avatar.TopsAvPartsInfoId);

        Open<ZRNAvatarEditSceneController>("ZRNAvatarEdit");
        // Only the skin changes while the bought outfit stays on, so Done must close the editor
        // without another offer, and the server has seen a single purchase.
        Tap("Skin/Color2");
        Tap("Done");
        Until(() => TopScene == SceneKeyDef.HomeMenu, "the editor to close");
        Assert.Single(Server.Received<PBAApiAvatarPartsBuyReq>());
    }

    [Fact]
    public void An_outfit_whose_hat_finds_no_room_is_still_bought_whole_with_bought_coins()
    {
        (Account.MoneyFree, Account.MoneyStore) = (5000, 1000);
        Restart();
        Open<ZRNAvatarEditSceneController>("ZRNAvatarEdit");
        Tap("HairTab");
        // The reversed order brings the hair 200166 to the second cell. It is reset afterwards, so
        // that the second cell of the outfits is again the one priced at 300.
        Tap("SortButton");
        Tap("SortOrderButton");
        Tap("DecideButton");
        Tap("Cell2", Row("Parts", 1));
        Tap("SortButton");
        Tap("ResetButton");
        Tap("DecideButton");
        Tap("SetTab");
        Tap("Cell2", Row("Parts", 1));
        // The hat 950003 is missing, as it does not fit with this hair, but the offer still covers
        // the whole outfit.
        Assert.Equal([100010, 200166, 950001, 950002], AvatarEditTests.Worn.avPartsInfoIds.Values.Order());
        Tap("Done");
        Assert.Equal(("300", "1,000"), (Text("ConsumeValue"), Text("PossessionValue")));
        Tap("OkButton");
        TapText("TXT_UI@General_CloseButton");
        // The price comes from the bought coins alone: 1000 less 300 leaves 700, and the 5000 free
        // ones are untouched.
        Assert.Equal((5000, 700), (Account.MoneyFree, Account.MoneyStore));

        Restart();
        Open<ZRNAvatarEditSceneController>("ZRNAvatarEdit");
        Tap("SetTab");
        Assert.False(IsShown("Cell2/Locked", Row("Parts", 1)));
        // Under the unsorted list's second hair the hat has room. Done closes the editor without
        // an offer, which shows that the hat was paid for the first time.
        Tap("HairTab");
        Tap("Cell2", Row("Parts", 1));
        Tap("SetTab");
        Tap("Cell2", Row("Parts", 1));
        Tap("Done");
        Until(() => TopScene == SceneKeyDef.HomeMenu, "the editor to close");
        Assert.Contains(950003, Account.Avatar.ItemAvPartsInfoIdList);
    }

    [Fact]
    public void Who_lacks_the_coins_is_led_to_the_shop_and_back_to_the_offer()
    {
        // One coin less than the price of 300. Raising it to exactly 300 while the shop is open is
        // enough for the purchase, and leaving the shop leads back to the offer, so the outfit
        // need not be chosen again.
        PlayerInfoModel.Get().MoneyStore = 299;
        Open<ZRNAvatarEditSceneController>("ZRNAvatarEdit");
        Tap("SetTab");
        Tap("Cell2", Row("Parts", 1));
        Tap("Done");
        Tap("OkButton");
        Picture("avatar-no-coins");
        TapText("TXT_UI@LackOfBM_Button01");
        Assert.Equal(SceneKeyDef.Store, TopScene);
        Picture("avatar-shop");
        PlayerInfoModel.Get().MoneyStore = 300;
        Back();
        Picture("avatar-offer-again");
        Tap("OkButton");
        TapText("TXT_UI@General_CloseButton");
        Assert.Equal((SceneKeyDef.HomeMenu, 950001), (TopScene, Account.Avatar.TopsAvPartsInfoId));
    }
}
