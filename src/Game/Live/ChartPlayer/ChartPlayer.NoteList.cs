using NoteCategory = Vay.Ingame.IngameScoreManager.NoteCategory;

namespace Vay.Ingame;

/// <summary>Gets the chart's notes ready, with all that judging them needs.</summary>
public sealed partial class ChartPlayer
{
    private const float SixtiethOfSecond = 0.016666668f;

    private readonly List<NoteData> _judgementNoteList = [];

    /// <summary>The judge of each note of the list; none for notes that are only marks.</summary>
    private NoteControllerBase?[] _controllers = [];

    /// <summary>Every judgement that the chart expects.</summary>
    public List<NoteTypeData> NoteTypeDataList { get; } = [];

    /// <summary>The combo of a player who misses nothing.</summary>
    public int SpecifiedNoteCombos { get; private set; }

    private void SetupNoteList()
    {
        CopyNotes();
        PlaceNotes();
        CountJudgements();
        _controllers = [.. _judgementNoteList.Select(CreateUpdater)];
        _isHandled = new bool[_judgementNoteList.Count];
        ScoreManager.CalculateBeforStart(NoteTypeDataList, _songChartMasterRecord.ScoreRankBorderId, FeverStartTime, CurrentNoteBorder.Good);
        if (!PlaysRecord)
        {
            _replayManager?.MakeRoom(_judgementNoteList, NoteTypeDataList.Count, _judgementNoteList.Count > 0 ? _judgementNoteList.Max(note => note.EndSecond) : 0);
        }
    }

    private void CopyNotes()
    {
        _judgementNoteList.Clear();
        var honoursSides = _songChartMasterRecord.Difficulty is Difficulty.VeryHardPlus or Difficulty.ExtraPlus;
        var hasSkills = !VolatileContext.Instance.IsScoreRankingMode;
        foreach (var note in (TrackData ?? []).SelectMany(track => track.notes).Select(note => note.CopyStored()))
        {
            note.ValidInputLR = honoursSides;
            note.isSkillJudgement &= hasSkills;
            if (_songSoundMasterRecord.Modulation != 0)
            {
                note.ModulateAll(_songSoundMasterRecord.Modulation);
            }

            _judgementNoteList.Add(note);
        }

        var sorted = _judgementNoteList.OrderBy(note => note.beat).ThenBy(note => note.type).ToList();
        _judgementNoteList.Clear();
        _judgementNoteList.AddRange(sorted);
    }

    private void PlaceNotes()
    {
        if (Lanes is not { Count: > 0 } lanes)
        {
            return;
        }

        foreach (var note in _judgementNoteList.Where(note => lanes[0].second <= note.second && note.second <= lanes[^1].second))
        {
            note.Position3D = _laneGraph.GetWorldPosition(note.second);
            if (note.IsRangeNote)
            {
                note.LongNoteEndPosition = _laneGraph.GetWorldPosition(Clock?.BeatToSec(note.EndBeat) ?? 0);
            }
        }
    }

    private void CountJudgements()
    {
        NoteTypeDataList.Clear();
        SpecifiedNoteCombos = 0;
        var skills = 0;
        foreach (var note in _judgementNoteList)
        {
            note.ClearEndSecondCache();
            if (note.type == NoteData.Type.Repeatedly)
            {
                CountTaps(note);
            }
            else
            {
                CountPoints(note);
            }

            if (note.isSkillJudgement)
            {
                note.SkillJudgementIndex = skills++;
            }
        }
    }

    private void CountTaps(NoteData note)
    {
        var length = Clock?.BeatToSec(note.beat, note.length) ?? 0;
        var taps = RepeatedlyNoteController.GetCountThreshold_Perfect(length);
        for (var tap = 0; tap < taps; tap++)
        {
            Expect(note, note.second + (length / taps * tap), NoteCategory.RepeatedlyNoteByTap);
        }

        Expect(note, note.EndSecond, NoteCategory.RepeatedlyNoteJudgement);
        SpecifiedNoteCombos += taps + 1;
    }

    private void CountPoints(NoteData note)
    {
        Expect(note, note.second, NoteCategory.Normal, note.isAd_lib);
        if (note.IsLongNote)
        {
            GetQuadrupleBeatNum(note);
            Expect(note, note.EndSecond, note.type == NoteData.Type.HoldFlick ? NoteCategory.Normal : NoteCategory.LongNoteAdditional);
        }

        if (!note.isAd_lib)
        {
            SpecifiedNoteCombos += note.type switch
            {
                NoteData.Type.Tap or NoteData.Type.Flick => 1,
                NoteData.Type.Hold or NoteData.Type.HoldFlick => note.QuadrupleBeatSecondList!.Count + 2,
                _ => 0,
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
        if (Clock is not { } clock || start > end)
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
        NoteTypeDataList.Add(new NoteTypeData(note.type, second, isAd_lib, category));

    private static int QuarterOf(float beat) => float.IsFinite(beat) ? (int)MathF.Floor(beat * 4) : int.MinValue;

    private static NoteControllerBase? CreateUpdater(NoteData note)
    {
        NoteControllerBase? controller = note.type switch
        {
            NoteData.Type.Tap => new TapNoteController(),
            NoteData.Type.Hold => new HoldNoteController(),
            NoteData.Type.Flick => new FlickNoteController(),
            NoteData.Type.Repeatedly => new RepeatedlyNoteController(),
            NoteData.Type.HoldFlick => new HoldFlickNoteController(),
            NoteData.Type.Scratch => new ScratchNoteController(),
            _ => null,
        };
        controller?.Prepare(note);
        return controller;
    }
}
