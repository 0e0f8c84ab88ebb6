/*
 * Drives the photo scene with simulated touches, keys, wheel and mouse, then asserts on the room,
 * its hero slots, the camera and the menus. OpenRoom loads the scene into _scene and waits until
 * the room can be placed; Place goes on to place it and open the hero menu, so the tests that
 * dress or move heroes start there. After that, Pick chooses from a list by tapping and PickByKeys
 * by keyboard focus. The gesture test needs no scene at all, and the tracking test runs on a
 * session of its own.
 */
using System.Numerics;
using R3;
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Heroes;

public sealed class PhotoModeTests : ScreenFixture
{
    /// <summary>
    /// Must be set before Room is read, since Room searches this scene's instance.
    /// </summary>
    private PhotoARScene _scene = null!;

    private static Vector2 Middle => Canvas.ScreenSize / 2;
    /// <summary>
    /// Searches the scene anew on each read: null until an active room exists, and an exception if
    /// there are two, so each use also proves that the room was placed only once.
    /// </summary>
    private PhotoARRootObject? Room => Gpf.SceneQueries.GetAllComponents<PhotoARRootObject>(_scene.SceneInstance!, includeInactive: false).SingleOrDefault();

    /// <summary>
    /// Each finger travels the same 200 pixels, and the expected pan is one finger's share, 200 *
    /// 5000 / screen height, in both cases. A kit that summed the fingers would report twice that
    /// for two.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Two_fingers_move_a_hero_no_further_than_one(int fingers)
    {
        Input.MultiTouch = false;
        var kit = new SceneObject("Kit", rect: true).Add<GestureKit>();
        var way = Vector2.Zero;
        kit.Pan += step => way += step;
        for (var finger = 0; finger < fingers; finger++)
        {
            kit.OnPointerPress(new PointerEvent { Finger = finger, Position = new Vector2(100 * finger, 0) });
        }

        // Starts only after all fingers are down, so that in the second case the first drag
        // already happens with two fingers on the kit.
        for (var finger = 0; finger < fingers; finger++)
        {
            kit.OnDrag(new PointerEvent { Finger = finger, PressPosition = new Vector2(100 * finger, 0), Position = new Vector2(100 * finger, 200) });
        }

        Assert.Equal(new Vector2(0, 200 * 5000 / Canvas.ScreenSize.Y), way);
        kit.Object.SetActive(false);
        Assert.False(Input.MultiTouch);
    }

    [Fact]
    public void The_room_is_placed_only_on_the_floor_and_the_back_key_leaves()
    {
        OpenRoom();
        Picture("PhotoAiming");
        // Holding R must make placing impossible and holding F must make it possible again, or the
        // Return that follows would leave Room null.
        Player.Hold(Key.R, 1);
        Assert.False(Find<Button>("SpawnButton").Interactable);
        Player.Hold(Key.F, 1);
        Press(Key.Down, Key.Return);

        Assert.NotNull(Room);
        Assert.Contains(Texts(), text => text.Contains("simulated"));
        Back();
        Until(() => TopScene == "BootMenu", "the boot menu");
    }

    [Fact]
    public void Heroes_are_added_dressed_posed_and_voiced_and_release_their_banks()
    {
        Place();
        Pick("StageCard/Choose", "Lantern Deck");
        // Places 1 and 2 take the same hero on purpose: dressing the one in place 1 must work
        // while another place was given the same choice.
        Pick("Place1/Choose", "Wren");
        Pick("Place2/Choose", "Wren");
        Pick("Place3/Choose", "Coco");
        // Leaves the list of place 2 open for the picture; Juno is then chosen from that open
        // list.
        Tap("Place2/Choose");
        Picture("PhotoArranging");
        TapText("Juno");
        Tap("EditButton");
        Assert.False(IsShown("CharaMenuRoot"));
        Pick("Looks1/Pose", "Pose 2");
        Pick("Looks1/Costume", "Wren (Starlight)");
        Pick("Looks1/Face", "Smile");
        Pick("Looks2/Face", "Damage");
        Pick("Looks3/Pose", "Pose 4");
        Tap("Looks1/Look");
        Pick("Looks1/Voice", "Voice1");

        // A costume changes the name under which the hero is found in its slot, so the lookup uses
        // the dressed name here and the plain one after the reset.
        var hero = Room!.CharaSlot[0].Find("Wren (Starlight)")!;
        Assert.NotNull(hero.Get<VayLipSync>()!.Player!.Latest);
        // The look toggle accounts for the weight of 1, and Smile for the control's height of 1,
        // which stands for the full shape.
        Assert.Equal((1f, 1f), (hero.Get<LookAtIK>()!.Weight, hero.Get<facialBehavaiourForBS>()!.sayCheese!.LocalPosition.Y));
        Player.Hold(Key.W, 0.8);
        Player.Hold(Key.R, 0.15);
        Picture("PhotoStyling");

        Tap("Looks1/Reset");
        Assert.Equal(0, Room.CharaSlot[0].Find("Wren")!.Get<LookAtIK>()!.Weight);
        Tap("Title/BackButton");
        Until(() => TopScene == "BootMenu", "the boot menu");
        // Checked only once the boot menu is on top, because leaving the scene is what has to
        // release the voice bank.
        Assert.False(SoundManager.Instance!.IsBankLoaded("V_CV_Wren_AR"));
    }

    [Fact]
    public void A_voice_moves_the_mouth_under_any_face_and_a_hurt_one_keeps_its_eyes_shut()
    {
        Place();
        Pick("Place1/Choose", "Wren");
        Tap("EditButton");
        var face = Room!.CharaSlot[0].Find("Wren")!.Get<facialBehavaiourForBS>()!.face!;
        // Damage has to stay last: the frames checked after the loop look at the face that it
        // leaves behind.
        foreach (var look in (string[])["Normal", "Smile", "Damage"])
        {
            Pick("Looks1/Face", look);
            Pick("Looks1/Voice", "Voice1");
            Until(() => "AIUEO".Any(vowel => Weight($"blend.fc_voice_{vowel}") > 20), $"an open mouth: {look}");
        }

        // Watches many frames in a row because a blink comes and goes. The hurt eyes must stay at
        // 100 throughout, with no blink and nothing left of the earlier smile.
        for (var frame = 0; frame < 180; frame++)
        {
            Player.Frames(1);
            Assert.Equal((100, 0, 0), (Weight("blend.fc_damage01_Eye"), Weight("blend.fc_blink_Eye"), Weight("blend.fc_smile01_Mouth")));
        }

        float Weight(string shape) => face.GetWeight(face.FindShape(shape));
    }

    [Fact]
    public void Keys_alone_place_the_room_and_choose_dress_pose_and_turn_a_hero()
    {
        OpenRoom();
        // These two Returns do what the taps in Place do. No Tab or arrow precedes them, so the
        // focus must already rest on the right button each time.
        Press(Key.Return);
        Press(Key.Return);
        PickByKeys("StageCard/Choose", "Moon Gate");
        PickByKeys("Place3/Choose", "Pip");
        // Switches moving on for place 3 first; U then turns that slot instead of acting on the
        // camera.
        PressFocused(Key.Tab, control => control.Path.EndsWith("Place3/Move", StringComparison.Ordinal));
        Player.Hold(Key.U, 0.5);
        PressByKeys("EditButton");
        PickByKeys("Looks3/Pose", "Pose 2");
        PickByKeys("Looks3/Costume", "Pip (Starlight)");
        Picture("PhotoKeys");

        // Slots count from 0, so index 2 belongs to Place3.
        var slot = Room!.CharaSlot[2];
        Assert.NotNull(slot.Find("Pip (Starlight)"));
        Assert.InRange(slot.LocalAngles.Y, 232, 242);
        Assert.NotNull(Room.StageSlot.Find("Moon Gate"));
    }

    [Fact]
    public void Mouse_keys_and_fingers_move_what_is_switched_on_and_else_the_camera()
    {
        Place();
        var (slot, eye) = (Room!.CharaSlot[0], Camera.Main!.Transform);
        var (start, view) = (slot.Position, eye.Rotation);
        Tap("Place1/Move");
        // Only X may change while MoveYToggle is off, and the camera must keep its rotation. Five
        // wheel steps bring the scale from 1 to 1.4, or 0.08 a step.
        Player.Drag(Middle, Middle + new Vector2(100, 0)).Scroll(Middle, 5);
        Player.Hold(Key.U, 0.5);
        Assert.True(slot.Position.X > start.X + 0.2f && slot.Position.Y == start.Y && eye.Rotation == view);
        Assert.Equal(1.4f, slot.LocalScale.X, 3);
        Assert.InRange(slot.LocalAngles.Y, 220, 230);

        var angle = slot.LocalAngles.Y;
        // A bare KeyDown keeps Shift held during the scroll, which makes the wheel turn the hero:
        // 2 steps give 30 degrees.
        Input.Add(new InputEvent(InputKind.KeyDown, GameTime.RealNow) { Key = Key.LeftShift });
        Player.Scroll(Middle, 2).Key(Key.LeftShift);
        Assert.Equal(angle + 30, slot.LocalAngles.Y, 0.1f);

        // A drag with the secondary button across a ninth of the screen height takes back exactly
        // the 30 degrees. Measuring by height keeps the result the same on any canvas size.
        Input.Add(new InputEvent(InputKind.SecondaryDown, GameTime.RealNow) { Position = Middle });
        Input.Add(new InputEvent(InputKind.PointerMove, GameTime.RealNow) { Position = Middle + new Vector2(Canvas.ScreenSize.Y / 9, 0) });
        Input.Add(new InputEvent(InputKind.SecondaryUp, GameTime.RealNow));
        Player.Frames(2);
        Assert.Equal(angle, slot.LocalAngles.Y, 0.1f);

        Tap("MoveYToggle");
        Player.Hold(Key.I, 0.5);
        Assert.True(slot.Position.Y > start.Y + 0.5f);
        Tap("Place1/Reset");
        Assert.Equal((start, Vector3.One), (slot.Position, slot.LocalScale));

        // Finger 1 rests in the middle while finger 2 goes round it by a quarter turn and from 100
        // to 200 pixels away. The doubled spacing adds only 0.2 to the scale.
        Player.Down(Middle, 1).Frames(1).Drag(Middle + new Vector2(100, 0), Middle + new Vector2(0, -200), finger: 2).Up(Middle, 1).Frames(2);
        Assert.Equal(1.2f, slot.LocalScale.X, 2);
        Assert.Equal(270, slot.LocalAngles.Y, 0);

        // A second tap switches moving off, so the same drag now reaches the camera.
        Tap("Place1/Move");
        Player.Drag(Middle, Middle + new Vector2(100, 0));
        Assert.NotEqual(view, eye.Rotation);
    }

    [Fact]
    public void The_room_scales_about_the_point_that_the_view_rests_on()
    {
        Place();
        Tap("StageCard/Move");
        var room = Room!.Transform;
        var point = Camera.Main!.Get<ViewPointTracer>()!.TraceObj!.Transform.Position;
        // Remembers the point in the room's own coordinates before scaling. Turned back into world
        // coordinates afterwards, it must land on the same spot, which fails if the room shrinks
        // about its origin instead.
        var inRoom = room.ToLocalPoint(point);
        // Far more steps than the range holds, so the scale must stop at its lower limit of 0.1.
        Player.Scroll(Middle, -50).Frames(2);

        // Guards the test itself: a point at the origin could stay put without any correction.
        Assert.NotEqual(default, point);
        Assert.Equal(0.1f, room.LocalScale.X);
        Assert.True(Vector3.Distance(point, room.ToWorldPoint(inRoom)) < 0.001f);
    }

    [Fact]
    public void Toggles_switch_effects_and_filters_and_only_a_short_press_hides_the_menu()
    {
        Place();
        Pick("StageCard/Choose", "Moon Gate");
        Pick("Place1/Choose", "Odette");
        // Opens both lists again, so that EffectButton has something to close.
        Tap("StageCard/Choose");
        Tap("Place1/Choose");
        Tap("EffectButton");
        Assert.False(IsShown("StageMenu") || IsShown("CharaMenu"));
        Tap("SparklesCheck");
        Tap("FilterButton");
        Tap("CornersCheck");
        Assert.True(Camera.Main!.Object.Find("Effects/Sparkles")!.IsActive);
        Assert.Equal([false, false, false, true], Camera.Main.Get<PostVolume>()!.Profile.Effects.Select(effect => effect.enabled.Value));
        Seconds(3);
        Picture("PhotoEffects");

        // A long press must leave the menu on screen; the plain tap after it hides it.
        LongPress("UiOnOffButton");
        Assert.True(IsShown("FilterMenuRoot"));
        Tap("UiOnOffButton");
        Assert.False(IsShown("FilterMenuRoot"));
    }

    [Fact]
    public void The_placed_room_takes_a_scale_and_a_height()
    {
        OpenRoom();
        var spawner = _scene.Get<PhotoAR_ARObjectSpawner>()!;
        // Asked for before any room exists. The call must not fail, and the final height shows
        // that only the later offset of 2 counts, unscaled by the 0.1 set before it.
        spawner.MoveRootY(5);
        Tap("SpawnButton");
        var height = Room!.Transform.LocalPosition.Y;
        spawner.ScaleRoot(0.1f);
        spawner.MoveRootY(2);

        Assert.Equal((0.1f, height + 2), (Room.Transform.LocalScale.X, Room.Transform.LocalPosition.Y));
    }

    [Fact]
    public void Automatic_placement_takes_the_first_plane_and_ends_the_search()
    {
        // Runs at every input step because the spawner exists only once the scene is loaded, and
        // the switch must be on before the first plane turns up. Until then the null check skips
        // the assignment.
        Loop.Current.On(FrameStep.Input, () => (MainScene as PhotoARScene)?.Get<PhotoAR_ARObjectSpawner>()!.AutoSpawn = true);
        _scene = Open<PhotoARScene>("PhotoAR");
        Until(() => Room != null, "the room");

        Assert.False(Gpf.SceneQueries.GetAllComponents<ARPlaneManager>(_scene.SceneInstance!, includeInactive: true).Single().Enabled);
        Assert.False(IsShown("CharaButton"));
    }

    /// <summary>
    /// An accepted install helps only where one is needed: an unsupported device stays without
    /// tracking even when installs is true.
    /// </summary>
    [Theory]
    [InlineData(ARSessionState.Unsupported, true, false)]
    [InlineData(ARSessionState.NeedsInstall, false, false)]
    [InlineData(ARSessionState.NeedsInstall, true, true)]
    public void Tracking_starts_only_when_the_service_is_there_or_gets_installed(ARSessionState found, bool installs, bool tracks)
    {
        OpenRoom();
        var session = new SceneObject("Trial").Add<ARSession>();
        (session.Availability, session.AcceptsInstall, session.Enabled) = (found, installs, false);
        var bootstrap = session.Object.Add<Vay.Sandbox.TryAR_ARSessionBootstrap>();
        bootstrap.Session = session;
        var heard = new List<bool>();
        using var subscription = bootstrap.OnCompletedAsObservable().Subscribe(heard.Add);
        Seconds(1);

        // Single demands exactly one completion, whatever the outcome, and the bootstrap must have
        // removed itself by then.
        Assert.Equal((tracks, false), (Assert.Single(heard), bootstrap.IsAlive()));
    }

    private void OpenRoom()
    {
        _scene = Open<PhotoARScene>("PhotoAR");
        Until(() => Find<Button>("SpawnButton").Interactable, "the floor");
    }

    private void Place()
    {
        OpenRoom();
        Tap("SpawnButton");
        Tap("CharaButton");
    }

    /// <summary>Tabs to a button and presses it, then goes down the list that it opens.</summary>
    private void PickByKeys(string button, string item)
    {
        PressFocused(Key.Tab, control => control.Path.EndsWith(button, StringComparison.Ordinal));
        PressFocused(Key.Down, control => control.GetInChildren<RichText>()?.Text == item);
        // The focus has to return to the button that opened the list, which is where the next
        // search by Tab sets out.
        Assert.EndsWith(button, KeyboardFocus.Current?.Path, StringComparison.Ordinal);
    }

    /// <summary>
    /// Checks the focus before pressing, so a control that already has it gets its Return at once.
    /// After 30 presses without a match the test fails and names the last control, where it would
    /// otherwise loop for ever.
    /// </summary>
    private void PressFocused(Key towards, Func<SceneObject, bool> isWanted)
    {
        for (var presses = 0; KeyboardFocus.Current is not { } control || !isWanted(control); presses++)
        {
            Assert.True(presses < 30, $"{towards} leads only to {KeyboardFocus.Current?.Path}");
            Press(towards);
        }

        Press(Key.Return);
    }

    private void Pick(string button, string item)
    {
        Tap(button);
        TapText(item);
    }
}
