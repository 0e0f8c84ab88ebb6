/*
 * Dresses one avatar made from the "Avatar" template and checks which part objects hang below it,
 * which of their layers are active and which animation runs. Tests change the clothes through
 * SetContext or its relatives and then read the scene through Worn, which searches the tree anew
 * at each use. A frame is run between undressing and counting, so that parts taken off don't
 * count. Most calls pass loadFromPool: false to get new parts; the tests of pooling and of late
 * parts pass true. xunit makes a new instance of the class for each test, so no test sees the
 * clothes of another.
 */
using Tempolane.Engine;
using Tempolane.Tests.Models;
using Vay;
using Vay.ZRNAvatar;
using Xunit;
using static ExcelAsset.AvPartsTypeIndex;

namespace Tempolane.Tests.Heroes;

public sealed class AvatarControllerTests : ModelsFixture
{
    private readonly ZRNAvatarController _avatar;

    public AvatarControllerTests() => _avatar = Assets.Get<SceneTemplate>("Avatar")!.Instantiate<ZRNAvatarController>(Object.Transform);

    /// <summary>
    /// This is a lazy query: each use shows what is worn at that moment, so a test that wants to
    /// compare with an earlier state has to take a list of it.
    /// </summary>
    private IEnumerable<ZRNAvatarPartsController> Worn =>
        _avatar.Object.GetAllInChildren<ZRNAvatarPartsController>().Where(part => part.PartsType != AV_PARTS_NONE);

    [Fact]
    public void Every_part_that_is_sold_can_be_worn()
    {
        // Records from before the first outfit to after the last, so a line logged for any part
        // fails the test at the end.
        using var log = new LogRecorder();
        foreach (var part in MasterManager.AvPartsInfoMaster.Records.Values)
        {
            var context = AvatarContext.GetDefault();
            context.AddPartsId(part.AvPartsInfoId);
            _avatar.SetContext(context, loadFromPool: false);
            Loop.Current.RunFrame(0.01);
            var names = new[] { part.PartDataAsset1, part.PartDataAsset2, part.PartDataAsset3, part.PartDataAsset4 };
            // A part makes one object for each of its four assets that has a name: with two names
            // filled in, two worn objects must carry its id.
            Assert.Equal(names.Count(name => name.Length > 0), Worn.Count(worn => worn.PartsInfoId == part.AvPartsInfoId));
        }

        Assert.Empty(log.Lines);
    }

    [Fact]
    public void Nobody_goes_bald_under_a_hat_and_no_bun_pokes_through()
    {
        const int buns = 200007, hat = 910057;
        // The hair of the skin colouring set and the one with NoHeadItemPartsId are left out, so
        // they needn't keep two layers under a hat.
        var hairstyles = MasterManager.AvPartsInfoMaster.Records.Values
            .Where(part => part.GetAvPartsIndex() == AV_PARTS_HAIR && part.AvSetInfoId != AvatarContext.SkinColoringSetId && part.AvPartsInfoId != ZRNAvatarEditPartsSelectView.NoHeadItemPartsId);
        foreach (var hair in hairstyles)
        {
            _avatar.SetContext(AvatarContext.Create(1, 1, 1, 100010, hair.AvPartsInfoId, 300012, 400010), loadFromPool: false);
            var free = Shown(hair.AvPartsInfoId);
            _avatar.LoadAvatarPartsAsync(hat, loadFromPool: false);
            var covered = Shown(hair.AvPartsInfoId);
            Assert.True(covered.Count >= 2, $"{hair.AvPartsInfoId} disappears under a hat");
            if (hair.AvPartsInfoId == buns)
            {
                // Except gives the layers that were active without the hat and are not with it.
                // For this hairstyle that must be BackTop and nothing else.
                Assert.Equal(["BackTop"], free.Except(covered));
            }

            _avatar.UnloadTypeParts(AV_PARTS_ITEM_HEAD, isRemoveObject: true);
            // Taking the hat off has to bring back the same layers in the same order, not just the
            // same number.
            Assert.Equal(free, Shown(hair.AvPartsInfoId));
        }

        // Single throws unless exactly one worn object has this id, so each hairstyle tested must
        // consist of one object. The hair worn before it has another id and doesn't disturb.
        List<string> Shown(int id) => [.. Worn.Single(part => part.PartsInfoId == id).Transform.Children.Where(layer => layer.Object.ActiveSelf).Select(layer => layer.Name)];
    }

    /// <summary>
    /// One unusable value replaces the whole outfit: skin 0 or hair 77 leads to face 100010 and
    /// hair 200003, although face 100004 was asked for. Hair colour 0 is accepted in the last row,
    /// with hair 200166.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 200009, 100010, 200003)]
    [InlineData(2, 1, 200009, 100004, 200009)]
    [InlineData(2, 1, 77, 100010, 200003)]

    // Comes in one colour only.
    [InlineData(2, 0, 200166, 100004, 200166)]
    public void Who_lacks_something_wears_the_usual_clothes(int skin, int hairColor, int hair, int shownFace, int shownHair)
    {
        _avatar.SetContextByIds(skin, hairColor, 1, 100004, hair, 300001, 400001, [910053], loadFromPool: false);
        var context = _avatar.GetContext()!;
        Assert.Equal((shownFace, shownHair), (context.GetPartsId(AV_PARTS_FACE, 0), context.GetPartsId(AV_PARTS_HAIR, 0)));
        // The back item 910053 is worn only when the requested outfit was accepted; the usual
        // clothes come without it.
        Assert.Equal(shownHair == hair, context.avPartsInfoIds.ContainsKey(AV_PARTS_ITEM_BACK));
    }

    [Fact]
    public void Parts_from_the_pool_are_made_once()
    {
        var (one, other) = (AvatarContext.GetDummy(1), AvatarContext.GetDummy(2));
        _avatar.SetContext(one, loadFromPool: true);
        // The list keeps these very objects. Wearing the first context again must give the same
        // instances in the same order, not equal new ones.
        var first = Worn.ToList();
        _avatar.SetContext(other, loadFromPool: true);
        Assert.DoesNotContain(first[0], Worn);
        _avatar.SetContext(one, loadFromPool: true);
        Assert.Equal(first, Worn);

        // Its own context, given back to it, survives the undressing.
        _avatar.SetContext(_avatar.GetContext()!, loadFromPool: false);
        Assert.True(_avatar.IsContextEquals(one));
        Loop.Current.RunFrame(0.01);
        // Without the pool the outfit has as many parts as before, but they are new objects, so
        // first[0] isn't among them.
        Assert.Equal(first.Count, Worn.Count());
        Assert.DoesNotContain(first[0], Worn);
    }

    /// <summary>With a server the avatar is seen before all of its parts are there, and may change meanwhile.</summary>
    [Fact]
    public void Parts_that_come_late_join_what_is_worn()
    {
        // These settings are static and outlive the test. The finally block undoes them in reverse
        // order even after a failure, or later tests would run online.
        DebugSettingsAsset.AllowsOnline = true;
        DebugSettingsAsset.UseAsset.ChangeOffline(false);
        try
        {
            _avatar.SetContext(AvatarContext.GetDummy(1), loadFromPool: true);
            _avatar.SetContext(AvatarContext.GetDummy(2), loadFromPool: true);

            // Asked for once more while its parts are on their way.
            _avatar.SetContext(AvatarContext.GetDummy(2), loadFromPool: true);
            // Nothing is worn right after the calls, since the parts arrive during later frames;
            // RunFrames.Until runs those frames.
            Assert.Empty(Worn);
            RunFrames.Until(() => !_avatar.IsLoadingResources, "the avatar's parts");
        }
        finally
        {
            DebugSettingsAsset.UseAsset.ChangeOffline(true);
            DebugSettingsAsset.AllowsOnline = false;
        }

        Loop.Current.RunFrame(0.01);
        // The ids must be those of the second context alone, so parts of the first one that arrive
        // late may not be put on. Distinct is needed because one id can make several objects.
        Assert.Equal(_avatar.GetContext()!.avPartsInfoIds.Values.Order(), Worn.Select(part => part.PartsInfoId).Distinct().Order());
        Assert.Equal(8, Worn.Count());
        // The face is a colour part as well and has to be excluded for Single to find the hair.
        // Its colour must be right although the hair wasn't there when the context was set.
        var hair = Worn.OfType<ZRNAvatarColorPartsController>().Single(part => part is not ZRNAvatarFace);
        Assert.Equal(ZRNAvatarManager.GetHairColor(9), hair.Object.GetInChildren<SpriteRenderer>()!.Color);
    }

    [Fact]
    public void Clothes_lie_over_each_other_and_faces_show_one_expression()
    {
        Put("AvPartsInfoTable", """
            {"avPartsInfoId":1,"avPartsType":1,"imageAsset1":"AvFace_01"},{"avPartsInfoId":2,"avPartsType":2,"imageAsset1":"AvHair_01"},
            {"avPartsInfoId":3,"avPartsType":3,"imageAsset1":"AvTops_01","viewPriority1":3},{"avPartsInfoId":4,"avPartsType":4,"imageAsset1":"AvBottoms_01","viewPriority1":3}
            """);
        _avatar.SetContext(AvatarContext.Create(1, 5, 5, 1, 2, 3, 4), loadFromPool: false);
        // Tops and bottoms have the same viewPriority1 of 3, and still the tops must be drawn over
        // the bottoms: 307 against 306.
        Assert.Equal((307, 306), (OrderOf("Chest"), OrderOf("Hip")));

        // Parts without a brand come in one colour, which the context then knows.
        Assert.Equal((0, 0), (_avatar.GetContext()!.HairColor, _avatar.GetContext()!.GetColorId(AV_PARTS_FACE, -1)));
        Assert.Equal(["Whites", "Irises", "N"], Shown());
        _avatar.SetFaceType(FaceType.H);
        Assert.Equal(["H"], Shown());
        // A face type set by hand lasts until the next frame, after which H is no longer shown.
        Loop.Current.RunFrame(0.01);
        Assert.DoesNotContain("H", Shown());

        int OrderOf(string name) => _avatar.Transform.FindBelow(name)!.Get<SpriteRenderer>()!.SortingOrder;

        IEnumerable<string> Shown() => Worn.OfType<ZRNAvatarFace>().Single().Transform.Children.Where(layer => layer.Object.ActiveSelf).Select(layer => layer.Name);
    }

    [Fact]
    public void Elements_show_in_their_direction_and_under_their_types()
    {
        var part = new SceneObject("Part").Add<ZRNAvatarPartsController>();
        // With no type selected, an element that names a type is shown, and one that names a
        // direction waits for that direction. That is why only the first is hidden after
        // Initialize.
        var (left, capped, always) = (Add("""_directionType="Left" """), Add("""_additionalType="Cap" """), Add("""_additionalTypes="Cap, Hood" """));
        part.Initialize();
        Assert.Equal((false, true, true), (left.ActiveSelf, capped.ActiveSelf, always.ActiveSelf));
        part.SetDirection(Direction.Left);
        // Now an element must fit both the direction and the type. The first one fits the
        // direction but names no type, the second knows only Cap, and the third lists Hood and
        // stays.
        part.SelectAdditionalType("Hood");
        Assert.Equal((false, false, true), (left.ActiveSelf, capped.ActiveSelf, always.ActiveSelf));
        // An empty type lifts that restriction again, so the first two come back.
        part.SelectAdditionalType("");
        Assert.Equal((true, true), (left.ActiveSelf, capped.ActiveSelf));
        part.SetDirection(Direction.Right);
        Assert.False(left.ActiveSelf);

        SceneObject Add(string fields)
        {
            var element = Engine.SceneText.Template($"<Element><SpriteRenderer/><ZRNAvatarPartElement {fields}/></Element>").Instantiate(part.Transform);
            part.AddPartElement(element.Get<ZRNAvatarPartElement>()!);
            return element;
        }
    }

    [Fact]
    public void Actions_are_done_once_or_kept_up()
    {
        _avatar.SetDefaultContext(loadFromPool: false);
        Loop.Current.RunFrame(0.01);
        // With isKeep: false the action runs once and gives way to Normal within 1.5 seconds.
        // Anim1 below is kept and must still be running after 3.
        _avatar.StartAnim(AnimationType.Anim3, isKeep: false);
        Assert.True(_avatar.IsAnimationPlaying(AnimationType.Anim3));
        Run(1.5);
        Assert.True(_avatar.IsAnimationPlaying(AnimationType.Normal));
        _avatar.StartAnim(AnimationType.Anim1, isKeep: true);
        Run(3);
        Assert.True(_avatar.IsAnimationPlaying(AnimationType.Anim1));
        _avatar.SetDirection(Direction.Right);
        // Facing right is done by mirroring the avatar along X rather than with other sprites.
        Assert.Equal(-1, _avatar.Transform.LocalScale.X);

        // Time passes in steps of a sixtieth of a second, so 1.5 seconds are 90 frames. One long
        // frame would not test the run of an animation.
        static void Run(double seconds)
        {
            for (var i = 0; i < seconds * 60; i++)
            {
                Loop.Current.RunFrame(1 / 60.0);
            }
        }
    }
}
