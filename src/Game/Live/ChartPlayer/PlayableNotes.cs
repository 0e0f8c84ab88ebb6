using Vay.BeatSync;

namespace Vay.Ingame;

/// <summary>Makes a chart's notes ready to be played.</summary>
internal static class PlayableNotes
{
    /// <summary>Copies the notes as this song and difficulty play them, in the order in which they come.</summary>
    public static List<NoteData> Copy(IEnumerable<TrackData> tracks, SongChartMasterRecord chart, int modulation, bool hasSkills)
    {
        var notes = new List<NoteData>();
        foreach (var note in tracks.SelectMany(track => track.notes).Select(note => note.CopyStored()))
        {
            note.ValidInputLR = chart.Difficulty.HasSides();
            note.isSkillJudgement &= hasSkills;
            if (modulation != 0)
            {
                note.ModulateAll(modulation);
            }

            notes.Add(note);
        }

        return [.. notes.OrderBy(note => note.beat).ThenBy(note => note.type)];
    }

    /// <summary>Puts the notes on the lane, as far as it reaches.</summary>
    public static void Place(List<NoteData> notes, List<LaneData>? lanes, LaneGraph graph, MusicTimeInfo? clock)
    {
        if (lanes is not { Count: > 0 })
        {
            return;
        }

        foreach (var note in notes.Where(note => lanes[0].second <= note.second && note.second <= lanes[^1].second))
        {
            note.Position3D = graph.GetWorldPosition(note.second);
            if (note.IsRangeNote)
            {
                note.LongNoteEndPosition = graph.GetWorldPosition(clock?.BeatToSec(note.EndBeat) ?? 0);
            }
        }
    }

    /// <returns>The judge of a note; none for a mark.</returns>
    public static NoteControllerBase? CreateUpdater(NoteData note)
    {
        NoteControllerBase? controller = note.type switch
        {
            NoteData.Type.Tap => new TapNoteController(),
            NoteData.Type.Hold => new HoldNoteController(),
            NoteData.Type.Flick => new FlickNoteController(),
            NoteData.Type.Repeatedly => new RepeatedlyNoteController(),
            NoteData.Type.HoldFlick => new HoldFlickNoteController(),
            NoteData.Type.Scratch => new ScratchNoteController(),
            _ when note.Played == NoteData.Play.Mark => null,
            _ => throw NoteData.Unknown(note.type),
        };
        controller?.Prepare(note);
        return controller;
    }
}
