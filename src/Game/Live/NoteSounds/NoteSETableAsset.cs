/*
 * Maps a kind of note sound, an input type and a grade to a cue id through three nested lists of
 * records. FindSECueId walks them level by level and yields an empty id when any level has no
 * match. SetDefault replaces the records with those built by the selectors. The asset also holds
 * the names that pitched and controlled sounds need for playback.
 */
using Tempolane.Engine;
using Grade = Vay.Ingame.NoteControllerBase.Grade;

namespace Vay.Ingame.SE;

/// <summary>Which cue a note plays, by its kind, the hand and the grade.</summary>
[SceneData]
public sealed partial class NoteSETableAsset
{
    [FromScene(Optional = true)] private string _pitchSelectorName = "JudgementByPitch";
    [FromScene(Optional = true)] private string _noteJudgementByPitchCueId = "SE_Notes_JudgementByPitch";
    [FromScene(Optional = true)] private string _longNoteMiddleAndEndPitchCueId = "SE_Notes_NodeByPitch";
    [FromScene(Optional = true)] private string _repeatedlyNoteByTapAisacControlName = "PitchControl";
    [FromScene(Optional = true)] private List<NoteSETypeRecord> _noteTypeRecords = [];

    /// <summary>The selector of the pitched cues; its labels are the names of the pitches.</summary>
    public string PitchSelectorName => _pitchSelectorName;

    public string NoteJudgementByPitchCueId => _noteJudgementByPitchCueId;
    public string LongNoteMiddleAndEndPitchCueId => _longNoteMiddleAndEndPitchCueId;

    /// <summary>The control that rises with the taps on a note.</summary>
    public string RepeatedlyNoteByTapAisacControlName => _repeatedlyNoteByTapAisacControlName;

    /// <summary>Empty for silence.</summary>
    public string FindSECueId(NoteSEType type, InputType inputType, Grade grade)
    {
        // A linear search in which the first record of a type wins; a later duplicate is never
        // reached.
        foreach (var kind in _noteTypeRecords)
        {
            if (kind.noteSEType == type)
            {
                // There is no fallback between hands or grades: if the record lacks
                // InputType.Left, a left note is silent even when Either has a cue.
                return kind.Find(inputType)?.Find(grade)?.cueId ?? "";
            }
        }

        return "";
    }

    /// <summary>For authors: fills the table with the usual cues.</summary>
    public void SetDefault()
    {
        // Cleared first, since old records would stand before the new ones and win the search.
        _noteTypeRecords.Clear();
        _noteTypeRecords.AddRange(NoteSESelectorBase.All.Select(selector => selector.GetDefault()));
    }
}

[SceneData]
public sealed partial class NoteSETypeRecord
{
    public NoteSEType noteSEType;
    public List<NoteSEInputTypeRecord> inputTypeRecords = [];

    /// <summary>
    /// Null when this kind has no record for the input type, which FindSECueId turns into an empty
    /// id.
    /// </summary>
    public NoteSEInputTypeRecord? Find(InputType inputType)
    {
        foreach (var record in inputTypeRecords)
        {
            if (record.inputType == inputType)
            {
                return record;
            }
        }

        return null;
    }
}

[SceneData]
public sealed partial class NoteSEInputTypeRecord
{
    public InputType inputType;
    public List<NoteSEGradeRecord> gradeRecords = [];

    /// <summary>
    /// Compares for equality only, so a missing grade gives null and not the nearest one.
    /// </summary>
    public NoteSEGradeRecord? Find(Grade grade)
    {
        foreach (var record in gradeRecords)
        {
            if (record.grade == grade)
            {
                return record;
            }
        }

        return null;
    }
}

[SceneData]
public sealed partial class NoteSEGradeRecord
{
    public Grade grade;
    public string cueId = "";
}
