using Vay.BeatSync;
using NoteCategory = Vay.Ingame.IngameScoreManager.NoteCategory;

namespace Vay.Ingame;

/// <summary>What a chart asks for: every judgement to come, and the combo of a player who misses nothing.</summary>
internal sealed class ExpectedJudgements
{
    private const float SixtiethOfSecond = 0.016666668f;

    private MusicTimeInfo? _clock;

    public List<ChartPlayer.NoteTypeData> Judgements { get; } = [];

    public int FullCombo { get; private set; }

    /// <summary>Counts anew, and gives each note its quarter beats and its place among the notes of skills.</summary>
    /// <param name="notes">In the order in which they are played.</param>
    /// <param name="clock">Knows the song's tempos; none leaves long notes without quarter beats.</param>
    public void Count(IEnumerable<NoteData> notes, MusicTimeInfo? clock)
    {
        _clock = clock;
        Judgements.Clear();
        FullCombo = 0;
        var skills = 0;
        foreach (var note in notes)
        {
            note.ClearEndSecondCache();
            switch (note.Played)
            {
                case NoteData.Play.Mashed:
                    CountTaps(note);
                    break;
                case NoteData.Play.Point or NoteData.Play.Held:
                    CountPoints(note);
                    break;
            }

            if (note.isSkillJudgement)
            {
                note.SkillJudgementIndex = skills++;
            }
        }
    }

    private void CountTaps(NoteData note)
    {
        var length = _clock?.BeatToSec(note.beat, note.length) ?? 0;
        var taps = RepeatedlyNoteController.GetCountThreshold_Perfect(length);
        for (var tap = 0; tap < taps; tap++)
        {
            Expect(note, note.second + (length / taps * tap), NoteCategory.RepeatedlyNoteByTap);
        }

        Expect(note, note.EndSecond, NoteCategory.RepeatedlyNoteJudgement);
        FullCombo += taps + 1;
    }

    private void CountPoints(NoteData note)
    {
        Expect(note, note.second, NoteCategory.Normal, note.isAd_lib);
        if (note.IsLongNote)
        {
            GetQuadrupleBeatNum(note);
            Expect(note, note.EndSecond, note.EndsWithFlick ? NoteCategory.Normal : NoteCategory.LongNoteAdditional);
        }

        if (!note.isAd_lib)
        {
            FullCombo += note.type switch
            {
                NoteData.Type.Tap or NoteData.Type.Flick => 1,
                NoteData.Type.Hold or NoteData.Type.HoldFlick => note.QuadrupleBeatSecondList!.Count + 2,
                NoteData.Type.Scratch => 0,
                _ => throw NoteData.Unknown(note.type),
            };
        }
    }

    /// <summary>
    /// Finds the quarter beats strictly inside a long note, by walking through it in sixtieths of a second:
    /// one that lies closer than that to the end is not taken.
    /// </summary>
    private void GetQuadrupleBeatNum(NoteData note)
    {
        var points = note.QuadrupleBeatSecondList = [];
        var (start, end) = (note.second, note.EndSecond);
        if (_clock is not { } clock || start > end)
        {
            return;
        }

        var quarter = QuarterOf(note.beat);
        for (var second = start; second <= end; second += SixtiethOfSecond)
        {
            var reached = QuarterOf(clock.SecToBeat(second));
            for (var next = quarter + 1; next <= reached; next++)
            {
                var point = clock.BeatToSec(next * 0.25f);
                if (point > start && !MathfUtils.Equal(point, start) && !MathfUtils.Equal(point, end))
                {
                    points.Add(point);
                    Expect(note, point, NoteCategory.LongNoteQuadrupleBeat);
                }
            }

            quarter = reached;
        }
    }

    private void Expect(NoteData note, float second, NoteCategory category, bool isAd_lib = false) =>
        Judgements.Add(new ChartPlayer.NoteTypeData(note.type, second, isAd_lib, category));

    private static int QuarterOf(float beat) => float.IsFinite(beat) ? (int)MathF.Floor(beat * 4) : int.MinValue;
}
