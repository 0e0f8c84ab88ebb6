/*
 * Builds the default cue records for each kind of note sound. A derived class supplies its
 * NoteSEType and cue arrays, and GetDefault turns them into one record with four input types of
 * four grades each. NoteSETableAsset.SetDefault walks All and stores the results as its table.
 */
using Grade = Vay.Ingame.NoteControllerBase.Grade;

namespace Vay.Ingame.SE;

/// <summary>The usual cues of one kind of note sound. The lists go from the best grade to the worst.</summary>
public abstract class NoteSESelectorBase
{
    /// <summary>
    /// A new selector must be added here to reach the default table. Each type should occur once,
    /// since the table's lookup stops at the first record of a type.
    /// </summary>
    public static IReadOnlyList<NoteSESelectorBase> All { get; } =
    [
        new TapSESelector(), new FlickSESelector(),
        new HoldStartSESelector(), new HoldMiddleSESelector(), new HoldEndSESelector(), new HoldKeepSESelector(),
        new HoldFlickStartSESelector(), new HoldFlickMiddleSESelector(), new HoldFlickEndSESelector(), new HoldFlickKeepSESelector(),
        new RepeatedlyByTapSESelector(), new RepeatedlyJudgementSESelector(), new SkillSESelector(), new SecretSESelector(),
    ];

    public abstract NoteSEType NoteSEType { get; }
    public abstract string[] DefaultInputEitherCueIdList { get; }
    /// <summary>
    /// Left, Right and Both fall back to the Either array, so a kind with a single sound overrides
    /// only that one.
    /// </summary>
    public virtual string[] DefaultInputLeftCueIdList => DefaultInputEitherCueIdList;
    public virtual string[] DefaultInputRightCueIdList => DefaultInputEitherCueIdList;
    public virtual string[] DefaultInputBothCueIdList => DefaultInputEitherCueIdList;

    public NoteSETypeRecord GetDefault() => new() { noteSEType = NoteSEType, inputTypeRecords = CreateDefaultInputTypeRecords() };

    private List<NoteSEInputTypeRecord> CreateDefaultInputTypeRecords() =>
    [
        CreateDefaultInputTypeRecord(InputType.Either, DefaultInputEitherCueIdList),
        CreateDefaultInputTypeRecord(InputType.Left, DefaultInputLeftCueIdList),
        CreateDefaultInputTypeRecord(InputType.Right, DefaultInputRightCueIdList),
        CreateDefaultInputTypeRecord(InputType.Both, DefaultInputBothCueIdList),
    ];

    private static NoteSEInputTypeRecord CreateDefaultInputTypeRecord(InputType inputType, string[] cues) =>
        new() { inputType = inputType, gradeRecords = CreateDefaultGradeRecords(cues) };

    /// <summary>Hits sound like the best one unless they have a cue of their own; a miss is silent.</summary>
    private static List<NoteSEGradeRecord> CreateDefaultGradeRecords(string[] cues)
    {
        // With one cue "A", Perfect, Great and Good all get "A" and Miss gets an empty id, which
        // the table treats as silence. An empty array gives four empty ids.
        var best = cues.ElementAtOrDefault(0) ?? "";
        return
        [
            new() { grade = Grade.Perfect, cueId = best },
            new() { grade = Grade.Great, cueId = cues.ElementAtOrDefault(1) ?? best },
            new() { grade = Grade.Good, cueId = cues.ElementAtOrDefault(2) ?? best },
            new() { grade = Grade.Miss, cueId = cues.ElementAtOrDefault(3) ?? "" },
        ];
    }
}
