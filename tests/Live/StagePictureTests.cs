/*
 * Drives a stage's presenter through its timed pictures, movie and dimming, and checks two helpers
 * beside it: the animators of song sections and an aid that follows the camera. The constructor
 * sets the context and dimming mode and then builds the stage. A test hands over its lists, Load
 * waits for textures, sprites and movie, and Run advances frames while telling the presenter a
 * music second. Outcomes are read from named parts below the presenter. A movie list has to be set
 * before Load, because the movie is fetched there.
 */
using Tempolane.Engine;
using Tempolane.Tests.Engine;
using Tempolane.Tests.Models;
using Vay;
using Vay.Ingame;

namespace Tempolane.Tests.Live;

/// <summary>The chart's timed pictures and its movie, and the stage's small helpers.</summary>
public sealed class StagePictureTests : ModelsFixture
{
    private const string Dusk = "BackdropSeaDusk", Night = "BackdropSeaNight", Glow = "BackdropSeaGlow";

    private readonly LiveScreenPresenter _presenter;

    public StagePictureTests()
    {
        Object.Add<VolatileContext>();
        // Mode 5 leaves both ends of the brightness range as they are, 0 at 0 and 1 at 1, so tests
        // that don't choose a mode can compare with the luminance they put in.
        ConfigDataModel.Get().BlackMode = 5;
        _presenter = Assets.Get<SceneTemplate>("LivePlaneStage")!.Instantiate().GetInChildren<LiveScreenPresenter>()!;
    }

    /// <summary>
    /// The sprite is looked up on each read, so the value follows a change of picture, and it is
    /// null while no sprite is set.
    /// </summary>
    private string? Front => Part<Image>("FrontImage").Sprite?.Name;

    [Theory]
    [InlineData(0, 0.8f)]
    [InlineData(2, 0.2f)]
    public void The_next_picture_comes_at_its_second_and_only_a_fade_brings_its_own_brightness(int pattern, float brightness)
    {
        // Pattern 0 fades and ends on the new picture's 0.8, whereas pattern 2 keeps the first
        // picture's 0.2. After 0.2 seconds either one is about halfway with the old picture still
        // in front. Once it is over, the wiping part is back at rest with alpha 1 and range 0.
        Load(new() { ImagePass = Dusk, Luminance = 0.2f }, new() { ImagePass = Night, Luminance = 0.8f, StartViewTime = 3, TransitionType = pattern });
        Run(2.9f, 1);
        Assert.Equal(Dusk, Front);
        Run(3, 0.2f);
        Assert.Equal(Dusk, Front);
        Assert.InRange(pattern == 0 ? 1 - Part<AlphaGroup>("Wiped").Alpha : Part<TransitionUI>("Wiped").Range, 0.3f, 0.7f);
        Run(3.2f, 0.5f);
        Assert.Equal((Night, brightness, 1f, 0f), (Front, Part<AlphaGroup>("FrontLight").Alpha, Part<AlphaGroup>("Wiped").Alpha, Part<TransitionUI>("Wiped").Range));

        // No frame runs between these calls and the check, so going back from 5 to 1 has to
        // restore the earlier picture at once.
        _presenter.ChartBuilderTimeCheck(5);
        _presenter.ChartBuilderTimeCheck(1);
        Assert.Equal(Dusk, Front);
    }

    [Fact]
    public void A_change_that_cuts_a_wipe_short_skips_its_picture_and_leaves_no_mask()
    {
        // Night begins its wipe at 1, and Glow falls due at 1.2 before that wipe has ended. Dusk
        // therefore stays in front until Glow replaces it, and the range must return to 0 or part
        // of the picture would remain masked.
        Load(new() { ImagePass = Dusk }, new() { ImagePass = Night, StartViewTime = 1, TransitionType = 1 }, new() { ImagePass = Glow, StartViewTime = 1.2f });
        Run(1, 0.2f);
        Run(1.2f, 0.4f);
        Assert.Equal(Dusk, Front);
        Run(1.6f, 0.3f);
        Assert.Equal((Glow, 0f), (Front, Part<TransitionUI>("Wiped").Range));
    }

    [Theory]
    [InlineData(0, 0.8f)]
    [InlineData(3, 0.3f)]
    [InlineData(5, 0)]
    [InlineData(6, 0)]
    public void The_dimming_setting_decides_how_dark_a_picture_may_be(int mode, float darkest)
    {
        ConfigDataModel.Get().BlackMode = mode;
        Assert.Equal(darkest, _presenter.GetLuminance(0), 1e-5f);
        Assert.Equal(mode <= 5 ? 1 : 0, _presenter.GetLuminance(1), 1e-5f);
    }

    [Fact]
    public void Missing_pictures_and_movies_do_not_hold_up_the_live()
    {
        _presenter.SetMovieModelList([new() { MoviePath = "NoSuchMovie" }]);
        Assert.False(_presenter.IsLoadMovie);
        // The first picture can't be found and the second names none. Loading still has to report
        // itself finished, with no content to show.
        Load(new() { ImagePass = "NoSuchPicture" }, new() { StartViewTime = 1 });
        Run(2, 1);
        Assert.True(_presenter is { IsLoadImage: true, IsLoadMovie: true, HasContent: false });
    }

    [Fact]
    public void The_movie_starts_with_the_song_and_is_stopped_once()
    {
        _presenter.SetMovieModelList([new() { MoviePath = "Tide", Start = 0.5f, Duration = 1 }]);
        Load();
        var player = Part<VideoPlayer>("Movie");
        RunFrames.Until(() => player.IsPrepared, "the movie");
        // The list is evaluated from left to right, so the player is read before the first
        // TimeCheck. It plays from second 0 despite the Start of 0.5, and stops at 1.5, which is
        // 0.5 + 1.
        Assert.Equal([false, true, false, false], [player.IsPlaying, Plays(0), Plays(1.5f), Plays(1.6f)]);
        _presenter.MoviePlay();
        // Time 1.7 lies beyond the end as well, yet a movie started again by hand must keep
        // playing, because the stop happens a single time.
        Assert.True(Plays(1.7f));

        bool Plays(float second)
        {
            _presenter.TimeCheck(second);
            return player.IsPlaying;
        }
    }

    [Fact]
    public void The_movie_takes_the_sky_s_place_once_its_cover_is_gone() => Offscreen.Borrow((_, device) =>
    {
        _presenter.SetMovieModelList([new() { MoviePath = "Tide", Luminance = 1 }]);
        Load();
        RunFrames.Until(() => Part<VideoPlayer>("Movie").IsPrepared, "the movie");
        var covered = Middle();
        _presenter.HideVideoImage(false);
        var shown = Middle();
        device.Save("stage-movie");
        // The stage goes while the device is still borrowed, and before the assertion, so that a
        // failing comparison doesn't leave it behind.
        _presenter.Transform.Parent!.Object.DestroyNow();
        Assert.True(covered < 80 && shown > 180, $"the moon in the middle has red {covered} under the cover and {shown} without it");

        int Middle()
        {
            Run(0, 0.1f);
            FrameDrawing.Draw();
            using var pixels = device.Pixels();
            // Multiplying before dividing matters with whole numbers, since 45 / 100 on its own
            // would be 0.
            return pixels.GetPixel(pixels.Width / 2, pixels.Height * 45 / 100).Red;
        }
    });

    [Fact]
    public void An_animator_of_two_sections_keeps_playing_across_the_change()
    {
        var root = new SceneObject("Props");
        var controller = root.Add<TimelineAnimatorController>();
        var animators = Enumerable.Range(0, 3).Select(_ => (MusicSync.Spectrum.TimelineAnimator)root.Add(new MusicSync.Spectrum.TimelineAnimator { Enabled = false })).ToList();
        // The slices overlap in the middle animator, which belongs to sections 1 and 2. The change
        // must stop the first, start the third and leave the middle one enabled. Section 3 was
        // never set up, so entering it stops them all.
        controller.SetupTimelineAnimators(1, animators[..2]);
        controller.SetupTimelineAnimators(2, animators[1..]);
        controller.PlayTimelineAnimatorsOnSectionChanged(1, -1);
        controller.PlayTimelineAnimatorsOnSectionChanged(2, 1);
        Assert.Equal([false, true, true], animators.Select(animator => animator.Enabled));
        controller.PlayTimelineAnimatorsOnSectionChanged(3, 2);
        Assert.DoesNotContain(animators, animator => animator.Enabled);
    }

    [Fact]
    public void The_authoring_aid_follows_the_camera_once_its_guard_is_gone()
    {
        var scene = SceneLoader.Load("MonitorSample")!;
        scene.Start();
        var camera = scene.FindObject("Eye")!;
        // Camera and target get their names before the aid is built.
        camera.Name = "MainCamera";
        var target = new SceneObject("CameraTarget", camera.Transform.Parent);
        target.Transform.LocalPosition = new(1, 2, 3);
        var aid = SceneText.Template("""<Aid><CameraPositionUpdater _inputGuard="Guard" _marker_MainCamera="Marker"/><Guard/><Marker/></Aid>""").Instantiate();
        Run(0, 0.5f);
        Assert.NotEqual(target.Transform.Position, aid.Transform.Position);
        aid.Find("Guard")!.SetActive(false);
        Run(0, 0.5f);
        Assert.Equal(target.Transform.Position, aid.Transform.Position);
        Assert.Equal(0, (camera.Transform.Position - aid.Find("Marker")!.Transform.Position).Length(), 1e-4f);
    }

    private T Part<T>(string name) where T : class => _presenter.Transform.FindBelow(name)!.Get<T>()!;

    private void Load(params LiveScreenTransitionModel[] pictures)
    {
        _presenter.SetModelList([.. pictures]);
        Finish(Task.WhenAll(_presenter.GetPatternTexture(), _presenter.GetSprites(), _presenter.GetMovie()));
    }

    /// <summary>
    /// The music second stands still while frames pass, which separates what depends on the song
    /// from what runs on frame time. Rounding keeps float error from losing a frame: 0.2 seconds
    /// are 4 frames.
    /// </summary>
    private void Run(float musicSecond, float seconds)
    {
        for (var frame = 0; frame < MathF.Round(seconds / 0.05f); frame++)
        {
            Loop.Current.RunFrame(0.05);
            _presenter.TimeCheck(musicSecond);
        }
    }
}
