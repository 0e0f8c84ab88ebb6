/*
 * Checks where the lane runs and which dots, hold lines, squares and note objects appear on it.
 * Lane and Straight build a graph, Settings puts the ranges and intervals in place, and a drawer
 * then gets a time window. A local Shown runs the drawer once and writes down what is active under
 * _container, so an expectation reads as a list of seconds. Settings and config are reached
 * through static members, so a test sets what it relies on before it draws.
 */
using System.Globalization;
using System.Numerics;
using Tempolane.Engine;
using Tempolane.Songs;
using Tempolane.Songs.Score;
using Vay;
using Vay.Ingame;

namespace Tempolane.Tests.Live;

/// <summary>The lane and what stands on it, at a tempo of one beat a second.</summary>
public sealed class LaneTests : LiveFixture
{
    private static readonly Func<float, bool> InStage = _ => true;
    private readonly SceneObject _container;

    public LaneTests()
    {
        // The drawers work under this object, and Active looks for the results there. A note size
        // of 100 leaves the configured gap of a hold line as it is.
        _container = new SceneObject("Notes");
        (Config.NoteSize, Config.LaneDotSize) = (100, 100);
    }

    public static TheoryData<string> Songs => [.. ChartCommands.Songs];

    private static ConfigDataModel Config => Player.ConfigDataUseCase.Model!;

    [Fact]
    public void A_second_lies_where_the_lane_is_then()
    {
        // Each lane begins at its second and lasts until the next begins, so the last entry only
        // marks the end. The straight covers 10 units in 2 seconds. The arc of 90 degrees and
        // length pi/2 has radius 1; it sets off along -X and bends back to +Z, from (0, 0, 10) to
        // (-1, 0, 11). The preset covers 4 units in 8 seconds.
        var lane = Lane(
            new LaneData { second = 4, Length = 10 },
            new LaneData { second = 6, primitiveType = LaneData.PrimitiveType.Circle, CircleParams_FixesAngle = true, CircleParams_RadiusOrAngle = 90, Length = MathF.PI / 2, rotation = new Vector3(0, -90, 0) },
            new LaneData { second = 8, type = LaneData.Type.Preset, Length = 4, PresetParams_Scale = 1, PresetParams_PresetAsset = new LanePresetAsset { lanes = [new LaneData { Length = 1 }, new LaneData { Length = 3, rotation = new Vector3(0, 90, 0) }] } },
            new LaneData { second = 16 });

        // Before the first lane begins and after the last second there is no place to give, and
        // the origin comes back.
        Assert.Equal(default, lane.GetWorldPosition(3.9f));
        Near(new Vector3(0, 0, 5), lane.GetWorldPosition(5));
        Near(new Vector3(0, 0, 10), lane.GetWorldPosition(6));

        // A quarter turn to the left, then one ahead and three to the right.
        Near(new Vector3(-1, 0, 11), lane.GetWorldPosition(8));
        Near(new Vector3(-1, 0, 12), lane.GetWorldPosition(10));
        // Five seconds at half a unit a second are 2.5 units: one ahead, then 1.5 to the right
        // from x -1.
        Near(new Vector3(0.5f, 0, 12), lane.GetWorldPosition(13));
        Near(new Vector3(2, 0, 12), lane.GetWorldPosition(16));
        Assert.Equal(default, lane.GetWorldPosition(16.1f));
        Near(Vector3.UnitX, lane.GetDirection(16));

        // The line passes through the same places, and every point knows its second.
        Assert.Equal(1 + 9 + 2 + 1, lane.LineVertexes.Count);
        Assert.All(lane.LineVertexes, point => Near(lane.GetWorldPosition(point.second), point.position));
    }

    [Fact]
    public void A_preset_reaches_its_end_however_its_lengths_are_rounded() => Assert.All(Enumerable.Range(1, 20), tenths =>
    {
        List<LaneData> parts = [new LaneData { Length = tenths / 10f }, new LaneData { Length = 1.2f }];
        var preset = new LaneData { type = LaneData.Type.Preset, Length = 22.5f, PresetParams_PresetAsset = new LanePresetAsset { lanes = parts } };
        // The sum of floats can miss the exact value a little, yet second 7.5 must still find the
        // end. Parts of 0.3 and 1.2, for example, have to stretch fifteenfold to fill 22.5 units.
        preset.FitShape(parts.Sum(part => part.Length));
        Near(new Vector3(0, 0, 22.5f), Lane(preset, new LaneData { second = 7.5f }).GetWorldPosition(7.5f));
    });

    [Fact]
    public void A_curve_is_run_through_at_an_even_speed()
    {
        var curve = new LaneData { primitiveType = LaneData.PrimitiveType.BezierCurve, BezierCurveParams_Scale = 2 };
        // The handles are very uneven, 3 against 0.1, so equal steps of the curve's parameter
        // would cover unequal distances. The scale of 2 takes the end point (4, 0, 4) to (8, 0,
        // 8).
        curve.BezierCurveParams_Points.Add(new LaneData.BezierCurvePointData { outHandleLength = 3, outHandleRotation = default });
        curve.BezierCurveParams_Points.Add(new LaneData.BezierCurvePointData { point = new Vector3(4, 0, 4), inHandleLength = 0.1f, inHandleRotation = new Vector3(0, 270, 0) });
        var lanes = new CameraDataAsset { lanes = [curve, new LaneData { second = 10 }] };
        lanes.CacheBezierCurveAnalysisData();
        var lane = Lane([.. lanes.lanes]);

        Near(new Vector3(8, 0, 8), lane.GetWorldPosition(10));
        // These are straight distances, a little shorter than the curve where it bends, hence the
        // tolerance of a tenth.
        var steps = Enumerable.Range(0, 10).Select(i => Vector3.Distance(lane.GetWorldPosition(i), lane.GetWorldPosition(i + 1))).ToList();
        Assert.InRange(steps.Max() / steps.Min(), 1, 1.1f);
        Assert.All(lane.LineVertexes, point => Near(lane.GetWorldPosition(point.second), point.position));
    }

    [Fact]
    public void Dots_keep_their_places_while_the_window_moves()
    {
        var lane = Straight();
        var dots = new LaneDotDrawer();
        dots.Init(_container.Transform, Template<LaneDot>("LaneDot"), lane);

        Settings("laneDotInterval=\"0.5\" usesLaneDotIntervalAsSecond=\"true\"");
        Assert.Equal("1.5 2 2.5 3", Shown(1.2f, 3.1f));
        // Remembers the objects and not only their seconds: a window that still covers the same
        // four dots has to keep them.
        var before = Active<LaneDot>().ToHashSet();
        Assert.Equal("1.5 2 2.5 3", Shown(1.5f, 3.4f));
        Assert.True(before.SetEquals(Active<LaneDot>()));
        Assert.Equal("1 1.5 2", Shown(1, 2.2f));
        Assert.Equal("", Shown(3.1f, 3.2f));

        // On a grid of beats the present one is not shown.
        Settings("laneDotInterval=\"12\"");
        // An interval of 12 puts the dots a third of a beat apart here. The one at 2, where the
        // window begins, is left out, while the one at 3 on the far border stays.
        Assert.Equal("2.333 2.667 3", Shown(2, 3));
        Assert.Equal("2.667 3 3.333", Shown(2.5f, 3.5f));
        dots.ReturnAll();
        Assert.Equal("2.667 3 3.333", Shown(2.5f, 3.5f));

        string Shown(float from, float to)
        {
            dots.UpdateLaneDots(from, to, Clock, inFever: false, InStage);
            return string.Join(' ', Active<LaneDot>().Select(dot => Math.Round(dot.Second, 3)).Order());
        }
    }

    /// <summary>Whatever the tempo does, each beat of the score has its line and the quarters between have none.</summary>
    [Theory]
    [MemberData(nameof(Songs))]
    public void Every_beat_of_a_song_draws_its_line(string song)
    {
        var score = ScoreReader.Read(Path.Combine(Folders.Songs, song + ".song"));
        Load(int.Parse(song, CultureInfo.InvariantCulture), ChartPlayer.Difficulty.Easy);
        var dot = Assets.Get<SceneTemplate>("LaneDot")!.Instantiate().Get<LaneDot>()!;
        var lane = Lane(new LaneData { Length = 100 }, new LaneData { second = 1000 });
        // Quarters are exact in binary, so beat % 1 is exactly 0 on a whole beat. The query runs
        // only when Assert.Empty walks it, one beat after another, which lets a single dot serve
        // them all. It yields the beats that went wrong.
        var wrong = Enumerable.Range(0, (int)score.Beats * 4).Select(quarter => quarter / 4f).Where(beat =>
        {
            dot.InitWithBeat(beat, lane, Clock);
            return dot.Object.Find("Look/Beat")!.IsActive != (beat % 1 == 0) || Math.Abs(dot.Second - score.Tempo.Seconds(beat)) > 0.001;
        });
        Assert.Empty(wrong);
    }

    [Fact]
    public void A_line_shows_what_is_left_of_a_hold()
    {
        var lane = Straight();
        var lines = new LaneHoldLineDrawer();
        lines.Init(_container.Transform, Template<HoldLine>("HoldLine"), lane);
        Settings("defaultHoldLineInvisibleRange=\"0.2\" usesHoldLineInvisibleAsSecond=\"true\" defaultHoldLineWidth=\"0.1\"");
        // The Scratch lies on top of the Hold and adds no line of its own.
        List<NoteData> notes = [Note(NoteData.Type.Hold, 10, 2), Note(NoteData.Type.Scratch, 10, 2), .. Enumerable.Range(0, 4).Select(i => Note(NoteData.Type.HoldFlick, 15 + i, 3))];

        Assert.Equal("10.2-12", Shown(9, 13));
        // Before the head the line starts 0.2 after it, and once the hold is running, 0.2 ahead of
        // now. At 11.8 that reaches the end at 12 and nothing is left.
        Assert.Equal("11.2-12", Shown(11, 13));
        Assert.Equal("", Shown(11.8f, 14));
        // Lines are cut at the far border of the window. The note at 17 is missing because its
        // line would start at 17.2.
        Assert.Equal("15.2-17 16.2-17", Shown(14, 17));
        Assert.Equal("18.2-19 18.2-20 18.2-21", Shown(18, 22));

        // Small notes stand closer, large ones as close as ever.
        Config.NoteSize = 80;
        // The gap shrinks with the size: 0.2 * 80 / 100 = 0.16.
        Assert.Equal("10.16-12", Shown(9, 13));
        Config.NoteSize = 120;
        Assert.Equal("10.2-12", Shown(9, 13));

        string Shown(float now, float to)
        {
            Clock.ApplySecond(now);
            lines.UpdateHoldLines(now, to, Clock, notes, InStage);
            return string.Join(' ', Active<HoldLine>().Select(line => line.Object.Get<LineRenderer>()!).Select(line => $"{Math.Round(line.GetPoint(0).Z, 2)}-{Math.Round(line.GetPoint(line.PointCount - 1).Z, 2)}").Order());
        }
    }

    [Fact]
    public void Squares_stand_along_a_note_of_many_taps()
    {
        var lane = Straight();
        var squares = new LaneSquareDrawer();
        squares.Init(_container.Transform, Template<LaneSquare>("LaneSquare"), lane);
        Settings("defaultLaneSquareInterval=\"0.3\" defaultLaneSquareInvisibleRange=\"0.2\"");
        // A length of 1 is no multiple of 0.3, so four steps of 0.25 are taken and the last square
        // lands on the end. The head itself gets none. The note of length 0 lies beyond the
        // windows used here.
        List<NoteData> notes = [Note(NoteData.Type.Repeatedly, 10, 1), Note(NoteData.Type.Repeatedly, 20, 1), Note(NoteData.Type.Repeatedly, 30, 0)];

        Assert.Equal("10.25 10.5", Shown(9, 10.6f));
        Assert.Equal("10.25 10.5 10.75 11!", Shown(9.5f, 12));
        // At 10.4 the invisible range reaches 10.6 and swallows the square at 10.5. The end point
        // is exempt: at 10.9 it is still shown.
        Assert.Equal("10.75 11!", Shown(10.4f, 12));
        Assert.Equal("11!", Shown(10.9f, 12));

        Shown(9.5f, 21.5f);
        // Only the note named last keeps its light: the squares of the first end at 0, those of
        // the second at 0.7.
        squares.UpdateSuqareColor(0.5f, notes[0]);
        squares.UpdateSuqareColor(0.7f, notes[1]);
        Shown(9.5f, 21.5f);
        Assert.Equal([0, 0.7f], Active<LaneSquare>().GroupBy(square => square.Second > 15).OrderBy(group => group.Key)
            .Select(group => Assert.Single(group.Select(square => square.Object.GetInChildren<LaneGlyph>()!.Light).Distinct())));

        string Shown(float from, float to)
        {
            squares.UpdateSquares(from, to, Clock, notes, InStage);
            return string.Join(' ', Active<LaneSquare>().OrderBy(square => square.Second).Select(square => Math.Round(square.Second, 2) + (square.IsEndPoint ? "!" : "")));
        }
    }

    [Theory]
    [InlineData(NoteData.Type.Tap, 0, typeof(TapNoteAsset))]
    [InlineData(NoteData.Type.Tap, 10, typeof(SkillTapNoteAsset))]
    [InlineData(NoteData.Type.Tap, 20, typeof(AdlibTapNoteAsset))]
    [InlineData(NoteData.Type.Hold, 10, typeof(HoldNoteAsset))]
    [InlineData(NoteData.Type.Flick, 20, typeof(FlickNoteAsset))]
    [InlineData(NoteData.Type.Scratch, 0, null)]
    public void Every_note_gets_an_object_that_fits(NoteData.Type type, int variant, Type? kind)
    {
        var pooler = Assets.Get<SceneTemplate>("LiveLane")!.Instantiate().Get<NotesPooler>()!;
        pooler.Initialize();
        // GetType compares the exact class, so a plain tap cannot pass for a skill tap. A Scratch
        // gets no object at all.
        Assert.Equal(kind, pooler.GetNoteObject(type, variant)?.GetType());
    }

    [Fact]
    public void Notes_that_are_made_in_a_crowded_song_have_the_chosen_look_too()
    {
        Config.NoteShapePattern = 1;
        var pooler = Assets.Get<SceneTemplate>("LiveLane")!.Instantiate().Get<NotesPooler>()!;
        pooler.Initialize();
        // Nothing is handed back, so 25 notes of each kind are out at once and none can be used
        // again.
        for (var note = 0; note < 25; note++)
        {
            pooler.GetNoteObject(NoteData.Type.Tap, 0);
            pooler.GetNoteObject(NoteData.Type.Hold, 0);
        }

        var looks = pooler.Note3DContainer!.Object.GetAllInChildren<LaneGlyph>(includeInactive: true).Select(glyph => glyph.SharedMaterial!.Name).Distinct();
        Assert.Equal(["LaneGlyphsRings", "NoteRing"], looks.Order(StringComparer.Ordinal));
    }

    private static void Near(Vector3 expected, Vector3 actual) => Assert.True(Vector3.Distance(expected, actual) < 0.01f, $"{actual} instead of {expected}");

    private static LaneGraph Lane(params LaneData[] lanes)
    {
        var graph = new LaneGraph();
        graph.Init(new LaneSetting(), lanes, null, 0);
        return graph;
    }

    /// <summary>A unit a second, along Z.</summary>
    private static LaneGraph Straight() => Lane(new LaneData { Length = 100 }, new LaneData { second = 100 });

    /// <summary>
    /// At one beat a second the same number serves as second and as beat.
    /// </summary>
    private static NoteData Note(NoteData.Type type, float second, float length) => new() { type = type, second = second, beat = second, length = length };

    private static T Template<T>(string key) where T : Component => Assets.Get<SceneTemplate>(key)!.Root.Get<T>()!;

    /// <summary>
    /// Replaces the whole asset, so an attribute set by an earlier call does not linger.
    /// </summary>
    private static void Settings(string attributes) =>
        IngameSettingsAsset.UseAsset = (IngameSettingsAsset)DataFile.Make(Engine.SceneText.Parse($"<IngameSettingsAsset {attributes}/>"));

    /// <summary>
    /// Inactive objects are left out, so what a drawer has switched off does not count as shown.
    /// </summary>
    private IEnumerable<T> Active<T>() where T : Component => _container.GetAllInChildren<T>();
}
