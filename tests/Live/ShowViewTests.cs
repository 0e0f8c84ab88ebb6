/*
 * Checks the compiled shows against what a player has to see: the lane in frame, the heroes and
 * monitor unhidden, and stored files equal to what the writers produce now. The lane tests build a
 * LaneGraph from a loaded chart, let LaneSideView place itself for one second of the song, then
 * measure lane positions through that view's camera. The set and particle tests inspect scene
 * templates without playing a live. The show tests run ShowCommands.Read and expect either a
 * message that points at the mistake or a show whose written output matches the files.
 */
using System.Numerics;
using Tempolane.Engine;
using Tempolane.Songs;
using Tempolane.Songs.Score;
using Tempolane.Songs.Shows;
using Vay;
using Vay.BeatSync;
using Vay.Ingame;

using Difficulty = Vay.Ingame.ChartPlayer.Difficulty;
namespace Tempolane.Tests.Live;

/// <summary>The compiled shows, and the lane in front of them.</summary>
public sealed class ShowViewTests : LiveFixture
{
    /// <summary>The lane's cameras are independent of the stage's, so this holds in every shot.</summary>
    [Theory]
    [MemberData(nameof(EveryChartTests.Charts), MemberType = typeof(EveryChartTests))]
    public void The_marker_and_the_next_notes_are_in_view_below_the_heroes_and_drawn_over_the_stage(int song, Difficulty difficulty)
    {
        IngameSettingsAsset.UseAsset = Assets.Get<IngameSettingsAsset>("IngameSettings");
        var (chart, lanes) = Load(song, difficulty, is3D: true);
        var lane = new LaneGraph();
        lane.Init(lanes.laneSetting, lanes.lanes, null, 0);
        var view = Assets.Get<SceneTemplate>("ShowLaneView")!.Instantiate();
        var (camera, check) = (view.GetInChildren<Camera>()!, new NoteVisibility(chart, lane) { SmallestWidth = 55 });
        // Ends a second before the lane does, because each step also looks at second + 1, which
        // must still lie on the lane.
        for (var second = 0f; second < lane.Span.End - 1; second += 0.05f)
        {
            // Placing comes first: both checks below measure through this view's camera and would
            // otherwise judge it as it stood a step earlier.
            view.Get<LaneSideView>()!.Place(lane, second);
            Assert.Null(check.FaultAt(second, camera));
            foreach (var place in new[] { second, second + 1 }.Select(at => camera.ToViewport(lane.GetWorldPosition(at))))
            {
                // Viewport places are fractions of the picture, so (0.5, 0.35) fails for its
                // height although it is well within the sides.
                Assert.True(place is { X: > 0.15f and < 0.9f, Y: > 0.12f and < 0.3f }, $"at {second} s the lane stands at {place}");
            }
        }

        var cameras = Assets.Get<SceneTemplate>("LiveShowStage")!.Root.GetAllInChildren<Camera>(includeInactive: true).ToDictionary(one => one.Object.Name);
        // The greater depth draws the notes after the characters, and clearing depth alone keeps
        // the stage's picture while nothing in it can cover them.
        Assert.True(cameras["Note3DCamera"].Depth > cameras["CharacterCamera"].Depth && cameras["Note3DCamera"].Clear == CameraClear.Depth);
        // Asking for the 3D lanes must not move the start of the fever.
        Assert.Equal(Load(song, difficulty).Lanes.FeverStartTime, lanes.FeverStartTime);
    }

    [Theory]
    [InlineData(640, 760)]
    [InlineData(960, 1000)]
    [InlineData(1920, 1080)]
    public void The_marker_has_its_room_in_a_window_of_any_shape(int width, int height)
    {
        var lane = new LaneGraph();
        var lanes = Load(100100, Difficulty.Normal, is3D: true).Lanes;
        lane.Init(lanes.laneSetting, lanes.lanes, null, 0);
        var view = Assets.Get<SceneTemplate>("ShowLaneView")!.Instantiate();
        var camera = view.GetInChildren<Camera>()!;
        // The target is set before the view is placed and measured, so both happen in the window's
        // own shape, from 640:760 (about 0.84) to 1920:1080 (about 1.78).
        camera.Target = new RenderTarget("Window", width, height);
        view.Get<LaneSideView>()!.Place(lane, 10);
        Assert.True(camera.ToViewport(lane.GetWorldPosition(10)) is { X: > 0.14f and < 0.25f, Y: > 0.12f and < 0.3f });
    }

    /// <summary>Heroes are drawn into the set's depth: a piece among them would cut them off, and one in the middle would hide the monitor.</summary>
    [Fact]
    public void Every_song_has_a_set_that_leaves_the_heroes_their_room()
    {
        foreach (var path in Directory.GetFiles(Tempolane.Songs.Folders.Assets("shows"), "*.show"))
        {
            // The file name must be a bare whole number, as int.Parse throws on anything else.
            var key = SongSet.KeyOf(int.Parse(Path.GetFileNameWithoutExtension(path), System.Globalization.CultureInfo.InvariantCulture));
            var set = (Assets.Get<SceneTemplate>(key) ?? throw new InvalidOperationException($"{key} is missing")).Root;
            Assert.NotNull(set.Get<SongSet>());
            foreach (var piece in set.GetAllInChildren<ShapeRenderer>())
            {
                // Vertices are moved into world space first, since a mesh knows only its own. The
                // bounds are strict: a floor at height 0 passes, a vertex at (0, 2, 0) does not.
                var inTheWay = piece.Mesh.Vertices.Select(vertex => Vector3.Transform(vertex.Position, piece.Transform.ToWorld)).Any(place => place is { X: > -3.2f and < 3.2f, Y: > 0 and < 4.4f, Z: > -4 and < 4.6f });
                Assert.False(inTheWay, $"{key}: {piece.Object.Path} stands where heroes dance or the monitor hangs");
            }
        }
    }

    /// <summary>The layer Effect is drawn over the heroes, the layer Stage below them.</summary>
    [Fact]
    public void Only_what_glows_is_drawn_over_faces()
    {
        string[] glowing = ["Spark", "ShowStarlet"];
        // The asset's name is the file name up to its first dot, so further extensions don't
        // matter.
        var effects = Directory.GetFiles(Path.Combine(Tempolane.Songs.Folders.Assets("templates"), "show")).Select(path => Assets.Get<SceneTemplate>(Path.GetFileName(path).Split('.')[0])!.Root);
        // A lookup gives an empty group for a layer without particles instead of throwing.
        // Inactive systems are included, so one that is switched on later is checked too.
        var materials = effects.SelectMany(effect => effect.GetAllInChildren<ParticleSystem>(includeInactive: true)).ToLookup(particles => particles.Object.Layer, particles => particles.SharedMaterial?.Name);
        // The first set is the permitted one: a material outside it fails, while a permitted one
        // may be absent. Systems without a material drop out through OfType.
        Assert.Subset(glowing.ToHashSet(), materials[Layers.Number("Effect")].OfType<string>().ToHashSet());
        Assert.Contains("ShowPaper", materials[Layers.Number("Stage")]);
    }

    [Theory]
    [InlineData("section intro\n  spin fast", "line 2")]
    [InlineData("section intro like outro", "outro")]
    [InlineData("section intro\n  dance Jump", "sections in their order")]
    [InlineData("film NoSuchFilm", "NoSuchFilm")]
    [InlineData("section intro\n  dance Groove Jmup", "line 2: \"Jmup\" cannot stand behind \"dance\"")]
    [InlineData("section intro\n\n  shots wide close:6", "line 3: \"close:6\"")]
    [InlineData("section intro\n  colors violet+glod", "line 2: \"violet+glod\"")]
    [InlineData("section intro\n  crowd Sawy", "line 2: \"Sawy\"")]
    [InlineData("section intro\n  sing 1 6", "line 2: \"6\"")]
    public void A_faulty_show_says_what_is_wrong(string text, string reason)
    {
        var path = Path.GetTempFileName();
        File.WriteAllText(path, text);
        // The score is a real song, which leaves the show text as the thing to complain about.
        // Throws accepts exactly FormatException, not a type derived from it.
        Assert.Contains(reason, Assert.Throws<FormatException>(() => ShowCommands.Read(ScoreReader.Read(Path.Combine(Tempolane.Songs.Folders.Songs, "100100.song")), path)).Message, StringComparison.Ordinal);
        File.Delete(path);
    }

    /// <summary>
    /// Each song stands before its versions, so its own show is tested as well as theirs.
    /// </summary>
    public static TheoryData<string> Shows() =>
        [.. ChartCommands.Songs.SelectMany(song => ScoreReader.VersionsOf(song).Select(version => version.Name).Prepend(song))];

    [Theory]
    [MemberData(nameof(Shows))]
    public void The_compiled_files_are_those_of_the_show_which_cuts_and_covers_nobody(string song)
    {
        var show = ShowCommands.Read(song);
        var camera = new CameraWriter(show);
        // Texts are compared whole, so a change to a show or a writer fails here until the files
        // are compiled again. The monitor belongs to the song: a version's name is cut at its
        // first underscore.
        Assert.All([.. ShowCommands.Write(show, camera), MonitorCommands.Write(song.Split('_')[0])], asset => Assert.Equal(asset.Text, File.ReadAllText(Assets.FindFile(asset.File)!)));
        // Asked of the same writer after Write has used it. Only faults that mention 16:9 fail the
        // test.
        Assert.DoesNotContain(camera.Faults(), fault => fault.Contains("16:9", StringComparison.Ordinal));

        // An idle crowd moves by the game's clock: it would miss the beat, and go on in a pause.
        var presets = Assets.Get<PenLightPresetDataAsset>("PenLightPresets")!;
        // A preset that doesn't mention _Idle fails as well, because one value must set it to 0
        // explicitly.
        Assert.All(show.Cues("crowd"), cue => Assert.Contains(presets.GetPresetValues("Mob_" + cue.Word)!, value => value is { paramName: "_Idle", value: 0 }));
        var penLights = Assets.Get<PenLightColorSetAsset>("PenLightColors")!;
        Assert.All(Assets.Get<PenLightAnimationDataAsset>($"Song_{song.Split('_')[0]}_PenLights")!.penLightColorDataList, slot => Assert.NotNull(penLights.GetColorData(slot.colorIndex)));
        foreach (var formation in show.Cues("formation"))
        {
            var places = Enumerable.Range(0, ShowText.Heroes).Select(hero => DanceWriter.PlaceOf(show, formation.Word, hero)).ToList();
            // Each place finds itself at distance 0, so exactly one match means no neighbour. Two
            // heroes 1 apart would find two and fail; at 1.2 they pass.
            Assert.All(places, place => Assert.Single(places, other => Vector2.Distance(place, other) < 1.2f));
        }
    }
}
