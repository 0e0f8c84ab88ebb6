/*
 * Checks AvatarContext, which holds the part id and the colour for each place of an avatar: how it
 * is built from ids, compared, copied, filled for offline and random characters, and turned into
 * the info sent to a server. The tests work on contexts and master tables and put no avatar into
 * the scene. The expected part ids are rows of those tables, so a change of the data can fail a
 * test here. One test puts a row of its own into AvPartsInfoTable to control the part's set and
 * default colour.
 */
using Tempolane.Tests.Models;
using Vay;
using Vay.ZRNAvatar;
using Xunit;
using static ExcelAsset.AvPartsTypeIndex;

namespace Tempolane.Tests.Heroes;

public sealed class AvatarContextTests : ModelsFixture
{
    /// <summary>
    /// Ids 1 and 12 expect the same outfit, because the dummies start over after eleven; 3 and 10
    /// lie within the first round.
    /// </summary>
    [Theory]
    [InlineData(1, 100002, 200002, 300002, 400002, 1, 4, 10)]
    [InlineData(12, 100002, 200002, 300002, 400002, 1, 4, 10)]
    [InlineData(3, 100004, 200004, 300004, 400004, 2, 1, 2)]
    [InlineData(10, 100003, 200011, 300011, 400011, 2, 4, 10)]
    public void Passers_by_repeat_after_eleven(int id, int face, int hair, int tops, int bottoms, int skin, int eyes, int hairColor) =>
        Assert.True(AvatarContext.Create(skin, hairColor, eyes, face, hair, tops, bottoms).IsEquals(AvatarContext.GetDummy(id)));

    [Fact]
    public void Missing_parts_stay_away_and_items_find_their_places()
    {
        Assert.True(new AvatarContext().IsEmpty);
        // Skin 0 is read back as 1 while hair colour 0 stays 0. Face 0 leaves that place empty, so
        // the fallback -1 comes back, yet its colour 3 is kept. An item's place follows from its
        // id, not from its position in the list.
        var context = AvatarContext.Create(0, 0, 3, 0, 200003, 300012, 400010, [0, 910053, 0, 910049, 910050, 77]);
        Assert.Equal((1, 0, 3), (context.SkinColor, context.HairColor, context.GetColorId(AV_PARTS_FACE, -1)));
        Assert.Equal((-1, 910053, 910050), (context.GetPartsId(AV_PARTS_FACE, -1), context.GetPartsId(AV_PARTS_ITEM_BACK, -1), context.GetPartsId(AV_PARTS_ITEM_HEAD, -1)));

        var copy = context.CreateCopy();
        Assert.True(copy.IsEquals(context));
        // The copy has colours of its own: changing them leaves the source alone, and the
        // comparison then fails from both sides.
        copy.SetColor(AV_PARTS_TOPS, 1);
        Assert.False(copy.IsEquals(context));
        Assert.False(context.IsEquals(copy));
        Assert.False(context.IsEquals(null));
        // Source and target are the same object here. A copy that emptied its target before
        // reading the source would lose hair 200003.
        context.CopyTo(ref context!);
        Assert.Equal(200003, context.GetPartsId(AV_PARTS_HAIR, -1));
    }

    [Fact]
    public void Everybody_offline_and_at_random_can_be_dressed()
    {
        // Starts as null, so the first call has to create the context; the later calls refill the
        // one left by the id before.
        AvatarContext? context = null;
        foreach (var id in MasterManager.RandomAvatarMaster.Records.Keys)
        {
            AvatarContext.SetOfflineNpc(ref context, id);
            Assert.All(context.avPartsInfoIds, worn => Assert.Equal(worn.Key, MasterManager.AvPartsInfoMaster.Records[worn.Value].GetAvPartsIndex()));
        }

        AvatarContext.SetOffline(ref context, new JsonAvatarInfo { topsAvPartsInfoId = 0, skinColor = 3, itemAvPartsInfoIdList = [910055] });
        // Tops id 0 is read back as 0 and not as the fallback -1, unlike the face 0 given to
        // Create in the test above.
        Assert.Equal((0, 3, 910055), (context.GetPartsId(AV_PARTS_TOPS, -1), context.SkinColor, context.GetPartsId(AV_PARTS_ITEM_FLOOR, -1)));
        for (var i = 0; i < 50; i++)
        {
            var random = AvatarContext.GetRandom();
            Assert.Equal(8, random.avPartsInfoIds.Count);
            Assert.All(random.avPartsColorIds.Values, color => Assert.NotEqual(0, color));
        }
    }

    /// <summary>A face that comes in one colour sends that for the eyes; for the skin only in one outfit.</summary>
    [Theory]
    [InlineData(10011, 5, 5)]
    [InlineData(10012, 5, 3)]
    [InlineData(0, 2, 3)]
    public void A_server_hears_the_colours_that_are_seen(int set, int eyes, int skin)
    {
        // The context asks for skin 3 and face colour 2, and this row's default is 5. Set 10011
        // sends 5 for both, set 10012 sends 5 for the eyes and keeps skin 3, and set 0 sends 2 and
        // 3 as chosen.
        Put("AvPartsInfoTable", $$"""{"avPartsInfoId":100010,"avPartsType":1,"avBrandInfoId":1,"avSetInfoId":{{set}},"defaultAvPartsColor":5}""");
        var context = AvatarContext.GetDefault();
        context.SetColor(AV_PARTS_SKIN, 3);
        context.SetColor(AV_PARTS_FACE, 2);
        var info = context.ToAvatarInfo();
        Assert.Equal((eyes, skin), (info.FaceAvPartsColor, info.SkinColor));
    }

    [Fact]
    public void A_server_hears_items_in_the_order_of_their_places()
    {
        // The items go in from the highest id to the lowest and must come out the other way round.
        // A context built from that info equals one built from the ids directly, so nothing is
        // lost on the way to the server and back.
        var info = AvatarContext.Create(1, 1, 1, 100010, 200003, 300012, 400010, [910055, 910053, 910051, 910049]).ToAvatarInfo();
        Assert.Equal([910049, 910051, 910053, 910055], info.ItemAvPartsInfoIdList);
        Assert.True(AvatarContext.Create(info).IsEquals(AvatarContext.Create(1, 1, 1, 100010, 200003, 300012, 400010, [910049, 910051, 910053, 910055])));
    }
}
