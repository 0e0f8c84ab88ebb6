/*
 * Chooses a note clip's colour from its type and flags, through one shared component. The first
 * component to wake becomes the Instance, and a later one destroys its own object. The static
 * reference is cleared on a Statics reset.
 */
using Tempolane.Engine;

namespace Vay.ChartBuilder;

/// <summary>The colours of note clips.</summary>
public sealed class ChartBuilderNoteTypeColorSet : Component
{
    private static ChartBuilderNoteTypeColorSet? _instance;

    [FromScene] private Color _tapNoteColor = new(1, 0.7f, 0.7f, 1);
    [FromScene] private Color _holdNoteColor = new(0, 1, 0, 1);
    [FromScene] private Color _flickNoteColor = new(0, 0, 1, 1);
    [FromScene] private Color _repeatedlyNoteColor = new(0, 1, 1, 1);
    [FromScene] private Color _holdFlickNoteColor = new(0, 0, 0, 1);
    [FromScene] private Color _scratchNoteColor = new(1, 0, 0, 1);
    [FromScene] private Color _skillJudgementNoteColor = new(0.25f, 1, 0, 1);
    [FromScene] private Color _ad_libNoteColor = new(0, 0.6f, 0.6f, 1);

    static ChartBuilderNoteTypeColorSet() => Statics.OnReset(() => _instance = null);

    public static ChartBuilderNoteTypeColorSet? Instance => _instance.Alive();

    /// <summary>
    /// The flags are tested before the type, skill first: a flick with both flags gets the skill
    /// colour. Only an unflagged note of an unknown type reaches the throw.
    /// </summary>
    public Color GetNoteTypeColor(NoteData.Type noteType, bool isSkillJudgement, bool isAd_lib) => noteType switch
    {
        _ when isSkillJudgement => _skillJudgementNoteColor,
        _ when isAd_lib => _ad_libNoteColor,
        NoteData.Type.Tap => _tapNoteColor,
        NoteData.Type.Hold => _holdNoteColor,
        NoteData.Type.Flick => _flickNoteColor,
        NoteData.Type.Repeatedly => _repeatedlyNoteColor,
        NoteData.Type.HoldFlick => _holdFlickNoteColor,
        NoteData.Type.Scratch => _scratchNoteColor,
        NoteData.Type.Meteor or NoteData.Type.Trace or NoteData.Type.Mark or NoteData.Type.LyricsOnly => Color.Black,
        _ => throw NoteData.Unknown(noteType),
    };

    protected override void OnWake()
    {
        // Tests Instance and not the field, so a destroyed holder does not block its successor.
        // Returning early keeps the existing reference.
        if (Instance != null)
        {
            Object.Destroy();
            return;
        }

        _instance = this;
    }
}
