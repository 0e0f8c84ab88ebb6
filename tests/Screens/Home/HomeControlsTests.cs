/*
 * Applies one set of locks after another to a HomeControls and reads which buttons stay usable and
 * how the banners are blocked. The constructor opens the global menu and adds three small buttons
 * and two blocks; Apply fills in the locks that the tests do not vary. Since the same HomeControls
 * takes a test's whole sequence, each step also shows that nothing is left over from the one
 * before.
 */
using Tempolane.Engine;
using Vay;
using static Vay.ZRNHomeMenuController;
using TeamType = Vay.TeamType;

namespace Tempolane.Tests.Screens;

public sealed class HomeControlsTests : ScreenFixture
{
    private static readonly Color Shade = new(0, 0, 0, 0.5f);

    private readonly UIButton[] _small;
    private readonly Image _eventBlock;
    private readonly Image _informationBlock;
    private readonly HomeControls _controls;

    public HomeControlsTests()
    {
        var menu = Open<ZRNOutgameGlobalMenuController>("GlobalMenu");
        _small = [.. Enumerable.Range(0, 3).Select(_ => Assets.Get<SceneTemplate>("KitButton")!.Instantiate<UIButton>(menu.Transform))];
        (_eventBlock, _informationBlock) = (MakeBlock(), MakeBlock());
        // The last small button is also the live-streaming one, which is why a room without a song
        // locks it and leaves the other two usable.
        _controls = new HomeControls(menu, _small, liveStreaming: _small[^1], _eventBlock, finaleBlock: null, _informationBlock);
    }

    [Fact]
    public void The_tutorial_blocks_the_banners_unseen_and_a_room_blocks_them_in_their_own_shade()
    {
        Apply(TeamType.Invalid, tutorialStep: ZRNTutorialHomeController.GachaStep);
        Assert.Equal([(true, Color.Clear), (true, Color.Clear)], Blocks());
        Apply(TeamType.Invalid);
        Assert.DoesNotContain(Blocks(), block => block.IsOn);
        // The tutorial has turned both blocks clear, so the shade expected here has to be put
        // back, not merely left alone.
        Apply(TeamType.Teamno, hasSong: true);
        Assert.Equal([(true, Shade), (true, Shade)], Blocks());

        (bool IsOn, Color Color)[] Blocks() => [.. new[] { _eventBlock, _informationBlock }.Select(block => (block.Object.ActiveSelf, block.Color))];
    }

    [Fact]
    public void Every_control_comes_back_after_a_room()
    {
        string[] menu = ["ToSongSelect", "ToHeroList", "ToMemberList", "ToGacha", "ToShop", "ToStory", "AutoPlay"];
        Apply(TeamType.Teamno);
        Assert.Equal([true, true, false], _small.Select(button => button.Interactable));
        Assert.Equal(["ToStory", "AutoPlay"], menu.Where(IsLocked));

        Apply(TeamType.Teamno, hasSong: true);
        Assert.DoesNotContain(_small, button => button.Interactable);
        // With a song chosen, the whole menu but its first entry, ToSongSelect, is locked.
        Assert.Equal(menu[1..], menu.Where(IsLocked));

        Apply(TeamType.Free);
        Assert.All(_small, button => Assert.True(button.Interactable));
        Assert.DoesNotContain(menu, IsLocked);

        Apply(TeamType.Invalid, tutorialStep: ZRNTutorialHomeController.MemberStep);
        Assert.DoesNotContain(_small, button => button.Interactable);
        // The filter is turned round here and lists what is still open: in the member step that is
        // ToMemberList alone.
        Assert.Equal(["ToMemberList"], menu.Where(button => !IsLocked(button)));

        static bool IsLocked(string button) => !Find<UIButton>(button).Interactable;
    }

    private static Image MakeBlock()
    {
        var block = SceneObject.Create("Block", rect: true).Add<Image>();
        block.Color = Shade;
        return block;
    }

    /// <summary>
    /// A complete HomeLocks is built per call, so an argument left out goes back to no song and
    /// step 0 and does not carry over.
    /// </summary>
    private void Apply(TeamType team, bool hasSong = false, int tutorialStep = 0) => _controls.Apply(
        new HomeLocks(team, IDRoomSongSeq.Idle, hasSong, IsInGroup: false, LetsPlaySongSeq.Idle, tutorialStep, HasScreenOver: false, IsStageCovered: false));
}
