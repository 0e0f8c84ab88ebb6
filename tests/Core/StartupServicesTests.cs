/*
 * Runs the services of the start-up scene in the state the screen fixture sets up: transitions,
 * dialogs, the common canvas, press timers, the resource manager and avatar images. The tests call
 * a service, let time pass with Seconds, Until or Finish, and then look at what it left behind.
 * What a test adds to the asset folders it takes out again, because Assets is shared with the
 * tests that follow.
 */
using System.Numerics;
using R3;
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Core;

/// <summary>The services of the start-up scene, as they stand in the running game.</summary>
public sealed class StartupServicesTests : ScreenFixture
{
    private static GlobalCanvasManager Canvases => GlobalCanvasManager.Instance!;

    [Theory]
    [InlineData("cross-fade")]
    [InlineData("wipe")]
    [InlineData("logo")]
    public void A_transition_plays_to_its_end_twice_in_a_row(string kind)
    {
        Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        Transition transition = kind switch
        {
            "logo" => TransitionManager.FindTransition<LogoTransition>() ?? Assets.Get<SceneTemplate>("LogoTransition")!.Instantiate<LogoTransition>(Canvases.TransitionCanvas.Transform),
            "wipe" => TransitionManager.FindTransition<WipeTransition>()!,
            _ => TransitionManager.FindTransition<CrossFadeTransition>()!,
        };
        if (transition is CrossFadeTransition timed)
        {
            // The duration can be changed from outside, so it is put back to its default and the
            // timing below does not depend on earlier use.
            timed.Duration = timed.DefaultDuration;
        }

        // The second round uses the same object and shows that the first left it ready to play
        // again.
        for (var round = 0; round < 2; round++)
        {
            Finish(TransitionManager.OutAsync(transition)!.LastAsync());
            var uncovering = TransitionManager.InAsync(transition)!.LastAsync();
            // Long enough for the uncovering to be under way, but short of its end.
            Seconds(0.2);
            Assert.True(transition.IsDoing);
            Finish(uncovering);
            Seconds(0.2);
            Assert.Null(TransitionManager.LastTransition);
        }
    }

    [Fact]
    public void Escape_in_a_text_field_leaves_the_dialog_around_it_open()
    {
        var dialog = NewDialogManager.I.OpenLiveModeSelectDialog()!.SetButton1("Title", "Body", "OK");
        Seconds(1);
        var field = Assets.Get<SceneTemplate>("KitField")!.Instantiate<TextField>(dialog.Transform);
        // With the keyboard on the field, the first Back is spent on leaving it, and only the
        // second reaches the dialog.
        EventSystem.Keyboard = field.Object;
        Back();
        Seconds(1);
        Assert.Same(dialog, TopDialog);
        Back();
        Seconds(1);
        Assert.Null(TopDialog);
    }

    [Fact]
    public void The_header_returns_to_its_order_and_the_icons_of_an_event_are_made()
    {
        var common = Canvases.Object.Find("CommonUI")!.Get<Canvas>()!;
        var usual = common.Order;
        Canvases.CommonCanvasDepthChange(83);
        Assert.True(common.Order > usual);
        // The header has to come back to its exact order, not just to a lower one.
        Canvases.CommonCanvasDepthChange(70);
        Assert.Equal(usual, common.Order);

        MasterManager.OverwriteMasterWithJsonString("EventPointRewardTable", 1, """{"EventPointRewardTable":[{"eventId":7,"rewardComIdType1":"Item","rewardComId1":1010,"rewardComCount1":1}]}""");
        GameInstance.Instance!.MakeEventRewardDict(7);
        Assert.NotEmpty(GameInstance.Instance.eventRewardIconImageDict);
        // The dictionary is filled at once, but the sprites of its icons arrive later.
        Until(() => GameInstance.Instance.eventRewardIconImageDict.Values.All(icon => icon.Sprite != null), "the icons");
        Assert.True(IDRoomSongSelectManager.Exists);
    }

    [Fact]
    public void A_reset_press_ends_the_timer_beside_the_button()
    {
        var button = new SceneObject("Button", rect: true).Add<Button>();
        var timer = button.Object.Add<PressTimer>();
        var held = 0;
        timer.HoldSeconds = 0.2f;
        timer.Held.Subscribe(_ => held++);
        var press = new PointerEvent { Time = GameTime.RealNow };
        // Both parts get the same press, as they sit on one object. Only the button is reset, and
        // that must reach the timer too.
        button.OnPointerPress(press);
        timer.OnPointerPress(press);
        button.ResetPressStatus();
        // Five times the hold time, so a timer still running would have fired.
        Seconds(1);
        Assert.Equal(0, held);
    }

    [Fact]
    public void Assets_are_found_by_any_kind_or_by_folder_and_are_given_back_whole()
    {
        Assert.Equal([true, true, true, false], ((string[])["Result", "Wipe", "PlayerDefaults", "Nowhere"]).Select(key => Finish(ResourceManager.Instance!.Exists(key))));
        // No asset has the key, so the folder decides and yields four sprites. The same request
        // without leave for several is refused below instead of picking one.
        Assert.Equal(4, ResourceManager.RequestLoadAssetsAsync<Sprite>("Nowhere", "wipes", canLoadMultipleAssets: true).WaitForCompletion()!.Count);
        var refused = ResourceManager.RequestLoadAssetsAsync<Sprite>("Nowhere", "wipes");
        Until(() => refused.IsCompleted, "the refusal");
        Assert.Equal("There are multiple Leading targets: (Nowhere, wipes)", refused.LastError?.Message);
        var missing = ResourceManager.RequestInstantiateAsync("Nowhere", "Neither", new SceneObject("Parent").Transform);
        Until(() => missing.IsCompleted, "the refusal of what does not exist");
        Assert.Equal("There are no Instantiate target.", missing.LastError?.Message);

        // A template of its own, which no other test holds.
        var folder = Directory.CreateDirectory(Path.Combine(Folder, "assets")).FullName;
        File.WriteAllText(Path.Combine(folder, "GivenBack.template.xml"), "<GivenBack/>");
        Assets.AddFolder(folder);
        var first = Load();
        Assets.ReleaseUnused();
        // Still the same object because it is held, and this second load adds another hold. That
        // is why two releases follow.
        Assert.Same(first, Load());
        ResourceManager.Release(first);
        ResourceManager.Release(first);
        Assets.ReleaseUnused();
        // With no hold left the template was dropped, and this load makes a new one and holds it.
        Assert.NotSame(first, Load());
        var other = Assets.Load<SceneTemplate>("GivenBack");
        other.Release();
        // The second release of one handle must not count: it would take away the hold of the load
        // above, and the template would be gone.
        other.Release();
        Assets.ReleaseUnused();
        Assert.True(Assets.IsLoaded<SceneTemplate>("GivenBack"));
        // The path without its last letter is a mere prefix of the folder's name and must not
        // remove it.
        Assets.RemoveFolder(folder[..^1]);
        Assert.NotNull(Assets.FindFile("GivenBack.template.xml"));
        Assets.RemoveFolder(folder);

        static SceneTemplate? Load() => ResourceManager.RequestLoadAssetAsync<SceneTemplate>("GivenBack").WaitForCompletion();
    }

    [Fact]
    public void Equal_names_in_two_atlases_give_their_own_pictures()
    {
        var folder = Directory.CreateDirectory(Path.Combine(Folder, "assets")).FullName;
        // The widths tell the two pictures of the same name apart.
        int[] widths = [10, 20];
        Array.ForEach(widths, width => File.WriteAllText(Path.Combine(folder, $"Atlas{width}.Twin.svg"), $"""<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="10"/>"""));
        Assets.AddFolder(folder);
        try
        {
            var image = new SceneObject("Image", rect: true).Add<UIImage>();
            foreach (var width in widths)
            {
                // One image shows both in turn, so a sprite remembered under "Twin" alone would
                // give the width of 10 twice.
                image.LoadImage($"Atlas{width}:Twin");
                Settle();
                Assert.Equal(width, image.Sprite?.Size.X);
            }
        }
        finally
        {
            Assets.RemoveFolder(folder);
        }
    }

    [Fact]
    public void Two_images_of_one_avatar_have_outlines_of_their_own()
    {
        var images = ((float[])[-300, 300]).Select(x =>
        {
            var image = Assets.Get<SceneTemplate>("AvatarImage")!.Instantiate<ZRNAvatarImage>(Canvases.TopCanvas.Transform);
            image.Object.Rect.AnchoredPosition = new Vector2(x, 0);
            // Both show the same avatar, but only the left one asks for an outline.
            image.Initialize(0, isOutlineOn: x < 0, isForUI: false, isForSpUI: true);
            return image;
        }).ToList();
        // Setting up the first image's controller is enough, as the second shows the same avatar.
        images[0].Controller!.SetDefaultContext(loadFromPool: false);
        Seconds(2);
        images[0].SetOutlineOn(true);
        Picture("avatar outline");
        // The outline needs a texture of its own, or it would appear on the other image as well.
        // Once it is off, both share one texture again.
        Assert.NotSame(images[0].Get<RawImage>()!.Texture, images[1].Get<RawImage>()!.Texture);
        images[0].SetOutlineOn(false);
        Assert.Same(images[0].Get<RawImage>()!.Texture, images[1].Get<RawImage>()!.Texture);
    }
}
