/*
 * Builds two XML files from one list of faces: the animator with its body states and layers, and
 * the table of faces during which heroes do not blink. Write takes the reactions from the motions,
 * lets Body add their states and transitions, and lets Layer turn FaceStates and MouthStates into
 * clips of shape weights. Faces feeds both layers and BlinkTable, so a new face reaches all three.
 * The shape names must exist in Expressions.Shapes, and the clip names among the motions.
 */
using System.Globalization;
using System.Text;

namespace Tempolane.Figures;

/// <summary>Writes the animator that all heroes share, and the blink table that goes with its faces.</summary>
internal static class HeroAnimatorFile
{
    /// <summary>
    /// Clips are referred to as HeroMotions/name, so the motions have to be saved under this name.
    /// </summary>
    public const string MotionFile = "HeroMotions";

    /// <summary>The faces "fc_01" to "fc_30": an expression, or brows, eyes and mouth from three.</summary>
    private static readonly string[] Numbered =
    [
        "smile01", "embarrassed01", "embarrassed02", "smile02", "surprised01", "winkr", "angry01", "angry02", "sad01", "serious01",
        "serious02", "ask01", "winkl", "sad01 sad01 embarrassed01", "serious01 serious01 smile01", "sad01 smile01 smile01", "blink blink serious01", "angry01 blink angry01",
        "surprised01 surprised01 smile02", "sad01 surprised01 damage01", "sad01 unique05 damage02", "unique02 unique02 smile01", "ask01 ask01 serious02", "angry01 unique05 unique05",
        "smile01 smile01 serious02", "embarrassed01 surprised01 ask01", "serious02 serious02 smile02", "sad01 unique02 unique02", "unique04 unique04 embarrassed01", "unique07 unique07 unique03",
    ];

    /// <summary>The faces that have a mouth of their own, with the expressions of brows, eyes and mouth.</summary>
    private static IEnumerable<(string State, string[] Parts)> Faces =>
    [
        .. Expressions.All.Select(one => one.Name).Where(name => name[..^2] is "damage" or "smile" or "unique" || name == "serious01").Select(name => ($"fc_{name}", new[] { name, name, name })),
        .. Numbered.Select((face, i) => ($"fc_{i + 1:00}", face.Split(' ') is [_, _, _] parts ? parts : [face, face, face])),
    ];

    public static void Write(string folder, List<Motion> motions)
    {
        // The place in this list becomes the reaction number, so reordering the motions renumbers
        // them. Idle, Breath and the poses are written by fixed name and belong among the looping
        // motions; a pose that did not loop would get a second state of the same name.
        var reactions = motions.Where(motion => !motion.Loops).Select(motion => motion.Name).ToList();
        var text = new StringBuilder($"{HeroFiles.Notice}\n<AnimatorController>\n");
        text.Append(CultureInfo.InvariantCulture, $"  <Parameters><Parameter name=\"NumReactions\" value=\"{reactions.Count}\"/><Parameter name=\"BreathSpeed\" value=\"1\"/></Parameters>\n");
        Body(text, reactions);
        text.Append("  <Layers>\n");
        Layer(text, "face", FaceStates());
        Layer(text, "mouth", MouthStates());
        text.Append(CultureInfo.InvariantCulture, $"    <Layer name=\"AdditiveIdle\" additive=\"true\"><States><AnimatorState name=\"Breath\" clip=\"{MotionFile}/Breath\" speedParameter=\"BreathSpeed\"/></States></Layer>\n");
        File.WriteAllText(Path.Combine(folder, "HeroAnimator.xml"), text + "  </Layers>\n</AnimatorController>\n");
        File.WriteAllText(Path.Combine(folder, "HeroBlinkTable.xml"), BlinkTable());
    }

    private static void Body(StringBuilder text, List<string> reactions)
    {
        // Reactions and poses share this way back. A reaction also gets one without a condition,
        // while a pose has no other way to Idle and stays until ToIdle or a new reaction.
        const string Back = "<To to=\"Idle\" when=\"ToIdle\" fade=\"0.25\"/>";
        text.Append(CultureInfo.InvariantCulture, $"  <States>\n    <AnimatorState name=\"Idle\" clip=\"{MotionFile}/Idle\"/>\n");
        foreach (var name in reactions)
        {
            text.Append(CultureInfo.InvariantCulture, $"    <AnimatorState name=\"{name}\" clip=\"{MotionFile}/{name}\" endMethod=\"AnimEvent_ReactionEnded\"><Transitions>{Back}<To to=\"Idle\" fade=\"0.2\"/></Transitions></AnimatorState>\n");
        }

        foreach (var pose in (string[])["pose_1", "pose_2", "pose_3"])
        {
            text.Append(CultureInfo.InvariantCulture, $"    <AnimatorState name=\"{pose}\" clip=\"{MotionFile}/{pose}\"><Transitions>{Back}</Transitions></AnimatorState>\n");
        }

        text.Append("  </States>\n  <FromAny>\n");
        foreach (var (i, name) in reactions.Index())
        {
            // Index counts from 0 and reaction numbers from 1, so the third reaction answers to
            // ReactionNumber==3. The ampersand is escaped because the condition stands in an XML
            // attribute. With InstaReaction set both transitions below match, and the one without
            // a fade comes first.
            var when = $"ReactionTrigger &amp; ReactionNumber=={i + 1}";
            text.Append(CultureInfo.InvariantCulture, $"    <To to=\"{name}\" when=\"InstaReaction &amp; {when}\"/><To to=\"{name}\" when=\"{when}\" fade=\"0.15\"/>\n");
        }

        text.Append("  </FromAny>\n");
    }

    /// <summary>
    /// Each state becomes a clip with a single key at time 0 for each shape, which makes it a fixed
    /// face rather than a movement. A state without shapes gets no tracks. Names are written
    /// unescaped, so they must not contain XML special characters.
    /// </summary>
    private static void Layer(StringBuilder text, string name, IEnumerable<(string State, (string Shape, int Weight)[] Shapes)> states)
    {
        text.Append(CultureInfo.InvariantCulture, $"    <Layer name=\"{name}\" resetsToRest=\"true\"><States>\n");
        foreach (var (state, shapes) in states)
        {
            var tracks = shapes.Select(shape => $"<CurveTrack target=\"Face\" value=\"Shape.{shape.Shape}\" keys=\"0:{shape.Weight}\"/>");
            text.Append(CultureInfo.InvariantCulture, $"      <State name=\"{state}\"><Clip name=\"{state}\"><Tracks>{string.Concat(tracks)}</Tracks></Clip></State>\n");
        }

        text.Append("    </States></Layer>\n");
    }

    /// <summary>
    /// Takes the first two parts of a face and leaves the third to MouthStates: fc_14 has the brows
    /// and eyes of sad01 here and the mouth of embarrassed01 there. fc_halfeye_serious is spelled
    /// out because Eyes gives brows and eyes the same weight, and this state needs 100 and 50.
    /// </summary>
    private static IEnumerable<(string, (string, int)[])> FaceStates() =>
    [
        ("fc_default", []),
        ("fc_halfeye", Eyes("blink", "blink", 50)),
        ("fc_blink", Eyes("blink", "blink")),
        ("fc_halfeye_serious", [("blend.fc_serious01_Eyebrow", 100), ("blend.fc_blink_Eye", 50)]),
        ("fc_blink_serious_VAY", Eyes("serious02", "blink")),
        ("fc_blink_serious", Eyes("serious01", "blink")),
        .. Faces.Select(face => (face.State, Eyes(face.Parts[0], face.Parts[1]))),
    ];

    /// <summary>
    /// The suffix _mouth pairs a state with the face of the same name in the other layer. An
    /// expression's mouth gives six tracks, its own and five vowels at 0. A vowel's shape is
    /// already among the five, so Distinct leaves five tracks: fc_voice_A_VAY has A at 75 and the
    /// others at 0.
    /// </summary>
    private static IEnumerable<(string, (string, int)[])> MouthStates() =>
    [
        ("fc_default_mouth", Mouth(null)),
        .. Faces.Select(face => (face.State + "_mouth", Mouth(Expressions.ShapeOf(face.Parts[2], "Mouth")))),
        .. "AIUEO".Select(vowel => ($"fc_voice_{vowel}", Mouth($"blend.fc_voice_{vowel}"))),
        .. "AIU".Select(vowel => ($"fc_voice_{vowel}_VAY", Mouth($"blend.fc_voice_{vowel}", 75))),
        .. "AIU".Select(vowel => ($"fc_voice_{vowel}_VAYb", Mouth($"blend.fc_voice_{vowel}", 50))),
    ];

    private static (string, int)[] Eyes(string brows, string eyes, int weight = 100) => [(Expressions.ShapeOf(brows, "Eyebrow"), weight), (Expressions.ShapeOf(eyes, "Eye"), weight)];

    // Every mouth holds the vowels at 0. Lip sync writes over that each frame, so the mouth closes by itself when a voice stops.
    private static (string, int)[] Mouth(string? shape, int weight = 100) =>
        [.. "AIUEO".Select(vowel => $"blend.fc_voice_{vowel}").Append(shape).OfType<string>().Distinct().Select(name => (name, name == shape ? weight : 0))];

    private static string BlinkTable()
    {
        // The second part of a face names its eyes, so fc_18 counts as closed through blink
        // although its brows and mouth are angry01. Single throws when that name is unknown or
        // listed twice.
        var closed = Faces.Where(face => Expressions.All.Single(one => one.Name == face.Parts[1]).ClosesAnEye).Select(face => face.State);
        // The second argument of Range is a count: this gives 1 to 33 without 24, 29 and 30, then
        // 1001 to 1008. Hero 34 has a row of its own below.
        var heroes = Enumerable.Range(1, 33).Except([24, 29, 30]).Concat(Enumerable.Range(1001, 8));
        // The five states typed out in the row come from FaceStates and are not in Faces, so the
        // closed list cannot supply them.
        return $"""
            {HeroFiles.Notice}
            <HeroBlinkTable>
              <Rows>
                <Row heroes="{string.Join(", ", heroes)}" except="fc_halfeye, fc_blink, fc_halfeye_serious, fc_blink_serious_VAY, fc_blink_serious, {string.Join(", ", closed)}"/>
                <Row heroes="34" blinks="false"/>
              </Rows>
            </HeroBlinkTable>

            """;
    }
}
