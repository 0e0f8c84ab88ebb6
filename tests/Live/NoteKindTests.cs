/*
 * Runs a row of calls that branch on the kind of a note over every value of NoteData.Type, then
 * over one value outside the enum. The known kinds must pass and the unknown one must raise
 * NotSupportedException, so a new enum member fails here until each listed call handles it. The
 * second test searches the game's source for the throw that refuses a kind, and demands that
 * docs/live.md names each file that holds it.
 */
using Tempolane.Engine;
using Vay;
using Vay.ChartBuilder;
using Vay.Ingame;
using Grade = Vay.Ingame.NoteControllerBase.Grade;

namespace Tempolane.Tests.Live;

/// <summary>A kind of note that one place knows and another does not would be waited for, and never hit.</summary>
public sealed class NoteKindTests : LiveFixture
{
    /// <summary>
    /// C# lets an int be cast to an enum without a check, so a kind that no branch handles can be
    /// made without adding a member.
    /// </summary>
    private const NoteData.Type New = (NoteData.Type)99;

    private static readonly Action<NoteData>[] Places =
    [
        note => _ = note.Played,
        note => _ = note.EndsWithFlick,
        note => PlayableNotes.CreateUpdater(note),
        note => new ExpectedJudgements().Count([note], Clock),
        note => ChartPlayer.GetBonusType(note),
        note => HitKind.EffectOf(Grade.Perfect, note, isEndPoint: true),
        note => LaneHoldLineDrawer.HasLine(note),
        note => new SceneObject("Colours").Add<ChartBuilderNoteTypeColorSet>().GetNoteTypeColor(note.type, isSkillJudgement: false, isAd_lib: false),
    ];

    [Fact]
    public void Every_place_knows_every_kind_and_refuses_a_new_one()
    {
        foreach (var kind in Enum.GetValues<NoteData.Type>())
        {
            var note = new NoteData { type = kind, beat = 1, second = 1, length = 1 };
            Assert.All(Places, place => place(note));
            var expected = new ExpectedJudgements();
            expected.Count([note], Clock);
            // A kind has an updater exactly when Count finds a judgement in it. The kind stands on
            // both sides so that a failure tells which one broke the rule.
            Assert.Equal((kind, PlayableNotes.CreateUpdater(note) != null), (kind, expected.Judgements.Count > 0));
        }

        Assert.All(Places, place => Assert.Throws<NotSupportedException>(() => place(new NoteData { type = New })));
    }

    [Fact]
    public void The_map_names_every_place_that_decides_by_kind()
    {
        var root = WhereTests.FindRoot();
        var map = File.ReadAllText(Path.Combine(root, "docs/live.md"));
        var places = Directory.GetFiles(Path.Combine(root, "src/Game"), "*.cs", SearchOption.AllDirectories).Where(file => File.ReadAllText(file).Contains("throw NoteData.Unknown(")).Select(file => Path.GetFileName(file)).ToList();
        // A search that finds nothing, say after the throw is reworded, would let the next check
        // pass with nothing compared.
        Assert.NotEmpty(places);
        Assert.Equal([], places.Where(place => !map.Contains($"`{place}`")));
    }
}
