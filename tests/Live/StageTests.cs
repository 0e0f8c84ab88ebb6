/*
 * Checks what a stage and its helpers do without a running live: level gains, loading, following
 * the music, field of view, mirrors, pauses, timeline jumps and the monitor. Subjects come from
 * stage templates, small markup or objects built in code, and are then driven by direct calls or
 * single frames. Several tests repeat a call or a frame on purpose, because the second time is
 * where a remembered value could go wrong. The screen size is shared state, so the test that
 * changes it puts it back.
 */
using System.Numerics;
using Tempolane.Engine;
using Tempolane.Tests.Engine;
using Tempolane.Tests.Models;
using Vay;
using Vay.BeatSync;
using Vay.Ingame;
using Vay.Timeline;

namespace Tempolane.Tests.Live;

/// <summary>What the stage and its helpers do by themselves.</summary>
public sealed class StageTests : ModelsFixture
{
    /// <summary>
    /// Experience is compared with the table as a running total: 350 passes 100 and 300 but not
    /// 600, so level 1 gains 2. The table ends at level 4, which limits level 2 to a gain of 2 and
    /// leaves level 4 with none.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 0)]
    [InlineData(1, 99, 0)]
    [InlineData(1, 100, 1)]
    [InlineData(1, 350, 2)]
    [InlineData(2, 9999, 2)]
    [InlineData(4, 9999, 0)]
    public void Experience_lifts_the_level_as_far_as_it_reaches(int level, long exp, int gained)
    {
        Put("PlayerExpTable", string.Join(",", new (int Level, int Exp)[] { (1, 0), (2, 100), (3, 300), (4, 600) }
            .Select(row => $$"""{"playerLevel":{{row.Level}},"playerExp":{{row.Exp}}}""")));
        Assert.Equal(gained, IngameNormalStageController.CountLevelUps(level, exp));
    }

    /// <summary>A canvas without a camera is drawn last, also over what a paused live asks.</summary>
    [Theory]
    [InlineData("LivePlaneStage")]
    [InlineData("LiveShowStage")]
    public void A_stage_draws_nothing_over_the_display(string stage)
    {
        var canvases = Assets.Get<SceneTemplate>(stage)!.Root.GetAllInChildren<Canvas>(includeInactive: true).Where(canvas => canvas.Kind == CanvasKind.Camera).ToList();
        // Assert.All passes on an empty list, so this line makes sure that there is something to
        // check.
        Assert.NotEmpty(canvases);
        Assert.All(canvases, canvas => Assert.NotNull(canvas.Camera));
    }

    [Theory]
    [InlineData("LivePlaneStage", true)]
    [InlineData("Bare", false)]
    [InlineData("NoSuchStage", false)]
    [InlineData("", false)]
    public void A_live_gets_a_stage_that_can_play_or_hears_which_one_is_missing(string key, bool canPlay)
    {
        // Bare exists as a template but holds no player, and must be refused just like a name that
        // isn't known.
        SceneText.Template("<Bare/>", "Bare");
        var place = new SceneObject("Live").Transform;
        // The call stands outside Assert.Throws, so a failure has to arrive through the returned
        // task and not from the call itself.
        var loading = StageLoader.LoadAsync(key, place, place);
        if (canPlay)
        {
            Assert.Contains(Finish(loading), place.Object.GetAllInChildren<BackgroundPlayer>(includeInactive: true));
        }
        else
        {
            Assert.Contains($"\"{key}\"", Assert.Throws<LiveSetupException>(() => Finish(loading)).Message);
        }
    }

    /// <summary>
    /// All moves start from 10. Ahead, 0.9 seconds still pass for a slow frame and 1.1 do not.
    /// Backwards, 0.04 is tolerated and 0.1 is a jump. A negative second is no jump, however far
    /// back it lies.
    /// </summary>
    [Theory]
    [InlineData(10.9f, false)]
    [InlineData(11.1f, true)]
    [InlineData(9.96f, false)]
    [InlineData(9.9f, true)]
    [InlineData(-1, false)]
    public void Schedules_begin_again_after_a_jump_of_the_music_but_not_after_a_slow_frame(float second, bool isJump)
    {
        var heard = new List<string>();
        // The null entry checks that a gap in the list is skipped. Follower and callback write to
        // the same list, which is what makes their order comparable.
        var followers = new MusicFollowers([null, new Schedule(heard)], () => heard.Add("mixers"));
        followers.MoveTo(10);
        // The first move may leave entries of its own, so they are dropped before the one under
        // test.
        heard.Clear();
        followers.MoveTo(second);
        Assert.Equal(isJump ? ["seek", "mixers", "update"] : ["update"], heard);
    }

    [Theory]
    [InlineData(2340, 1080, 40)]
    [InlineData(2048, 1536, 58.35f)]
    public void A_narrow_screen_sees_as_much_from_side_to_side_also_once_the_window_has_changed(int width, int height, float shown)
    {
        var before = Canvas.ScreenSize;
        try
        {
            var camera = SceneText.Template("""<Eye><Camera fieldOfView="40"/><FieldOfViewController _fovControlCamera="."/></Eye>""").Instantiate<Camera>();
            // A square screen widens the angle first. The later result must then come from the
            // authored 40 and not from the angle last shown.
            Canvas.ScreenSize = new Vector2(1000, 1000);
            Loop.Current.RunFrame();
            Assert.True(camera.FieldOfView > 60);
            Canvas.ScreenSize = new Vector2(width, height);
            // Checking three frames in a row shows that the angle settles and isn't widened again
            // from its own result.
            for (var frame = 0; frame < 3; frame++)
            {
                Loop.Current.RunFrame();
                Assert.Equal(shown, camera.FieldOfView, 0.01f);
            }
        }
        finally
        {
            Canvas.ScreenSize = before;
        }
    }

    /// <summary>The second floor mirrors only heroes, so it stays dull until the song begins.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_floor_mirrors_only_where_the_graphic_level_allows_it(bool isAllowed)
    {
        var stage = SceneText.Template("""
            <Stage><Floor><PlaneReflection _material="MirrorFloor" _cullingMask="Character, Monitor"/></Floor><Deck><PlaneReflection _material="ShowDeck" _cullingMask="Character"/></Deck></Stage>
            """).Instantiate();
        var floors = new FloorReflections();
        floors.Find(stage);
        floors.Show(hasSongBegun: false, value: isAllowed, isForce: false, graphicLevelControl: true);
        Assert.Equal([isAllowed, false], Mirrors());
        // With graphicLevelControl false the value true must not overrule the level chosen by the
        // first call. What changes is that the song has begun, so the second floor now follows the
        // same permission as the first.
        floors.Show(hasSongBegun: true, value: true, isForce: false, graphicLevelControl: false);
        Assert.Equal([isAllowed, isAllowed], Mirrors());

        IEnumerable<bool> Mirrors() => stage.GetAllInChildren<PlaneReflection>().Select(floor => floor.Enabled);
    }

    [Fact]
    public void What_a_pause_holds_goes_on_at_its_own_speed_also_after_a_second_pause()
    {
        var stage = new SceneObject("Stage");
        var fan = new SceneObject("Fan", stage.Transform).Add<Animator>();
        fan.Speed = 2;
        var held = new HeldMovers();
        // A second hold finds the speed already at 0 and must not remember that as the fan's own,
        // or the release would give 0 instead of 2.
        Assert.Equal([0, 0, 2], ((bool[])[true, true, false]).Select(holds =>
        {
            held.Hold(stage, holds);
            return fan.Speed;
        }));
    }

    [Fact]
    public void Passing_a_jump_marker_sends_the_timeline_to_its_place_but_not_twice_in_a_moment()
    {
        var markers = new MarkerTrack
        {
            Markers =
            [
                new DestinationMarker { Name = "Start", Time = 1 },
                new JumpMarker { destinationMarker = "Start", Time = 2 },
                new DestinationMarker { Name = "Off", Time = 0, active = false },
                new JumpMarker { destinationMarker = "Off", Time = 2.5 },
            ],
        };
        var stage = new SceneObject("Fever");
        var player = stage.Add<TimelinePlayer>();
        var receiver = stage.Add<JumpReceiver>();
        player.Asset = new TimelineAsset { Length = 10, Tracks = [markers] };
        player.Play();

        // Three frames of 0.04 would reach 2.07 without a jump. Crossing the marker at 2 sends the
        // time back to 1, so it ends shortly after that.
        player.Time = 1.95;
        for (var frame = 0; frame < 3; frame++)
        {
            Loop.Current.RunFrame(0.04);
        }

        Assert.InRange(player.Time, 1, 1.1);

        // Right after a jump the marker is passed unheard, and so is one whose place is switched off.
        receiver.Jump(player, 1.98);
        Loop.Current.RunFrame(0.04);
        Loop.Current.RunFrame(0.04);
        Assert.InRange(player.Time, 2, 2.1);
        // From about 2.06 this long frame reaches 2.56 and passes the marker at 2.5. Its
        // destination is inactive, so the time runs on to about 2.58 and doesn't fall back to 0.
        Loop.Current.RunFrame(0.5);
        Loop.Current.RunFrame(0.02);
        Assert.InRange(player.Time, 2.5, 2.7);
    }

    [Fact]
    public void The_monitor_shows_what_is_most_important_and_remembers_the_rest()
    {
        var screen = Assets.Get<SceneTemplate>("LivePlaneStage")!.Instantiate().GetInChildren<ScreenContentsController>()!;
        screen.ActivateCharaCamera();
        Assert.Equal([false, true, false], Playing());
        // The list is ordered by importance: song information stands before the character camera
        // and silences it. The camera is still asked for, so it returns when the information goes.
        screen.ActivateSongInfo_Songinfo();
        Assert.Equal([true, false, false], Playing());
        screen.DeactivateSongInfo();
        Assert.Equal([false, true, false], Playing());
        screen.DeactivateCharaCamera();
        Assert.Equal([false, false, false], Playing());

        bool[] Playing() => [.. screen.PlayingStateHierarchies.Select(level => level.IsPlaying)];
    }

    /// <summary>
    /// Writes down which call came and ignores the second, as the test compares only the kind and
    /// order of calls.
    /// </summary>
    private sealed class Schedule(List<string> heard) : IMusicFollower
    {
        public void UpdateByBeatSync(float musicSecond) => heard.Add("update");

        public void Seek(float second) => heard.Add("seek");
    }
}
