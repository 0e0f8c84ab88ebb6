/*
 * Runs a fixed chart of notes over three rows of figure groups, driven by one OnBeat call a beat.
 * Each call lets in the note of that beat, moves the notes under way by one step, darkens the step
 * they leave and lights the one they reach. A note that reaches EvaluateIndex is judged, unless it
 * is a Wave, and then removed. The movement counts calls, not the difference between beat numbers.
 */
using Tempolane.Engine;
using Vay;

namespace VAY;

/// <summary>Three rows of light figures. With each beat the notes of a fixed chart move one step along the row of their colour, and are judged at its end.</summary>
public sealed class LightarianGridController : Component
{
    private const int FirstBeat = 4;

    [FromScene(Optional = true)] public TeamColor posType;
    /// <summary>
    /// Steps 0 to EvaluateIndex - 1 light up. With 7, the pink note of beat 10 lights step 0 in
    /// that call and step 6 at beat 16; beat 17 judges and removes it.
    /// </summary>
    [FromScene(Optional = true)] public int EvaluateIndex = 7;

    [FromScene(Optional = true)] private List<LightarianGroup> _lightarianPinks = [];
    [FromScene(Optional = true)] private List<LightarianGroup> _lightarianBlues = [];
    [FromScene(Optional = true)] private List<LightarianGroup> _lightarianYellows = [];
    [FromScene(Optional = true)] private TimelinePlayer? _evaluationTimeline;

    /// <summary>
    /// In order of entry, which OnBeat relies on. A note is in here at most once, so the 71 of the
    /// chart fit without growth.
    /// </summary>
    private readonly List<Note> _notes = new(80);

    /// <summary>The note that enters at a beat, made beforehand: a song must not make garbage.</summary>
    private readonly Dictionary<int, Note> _chart = new[]
    {
        At(TeamColor.Pink, 10, 11, 34, 36, 42, 44, 63, 79, 89, 90, 91, 92, 98, 100, 109, 125, 141, 149, 153, 161, 274, 276, 282, 284),
        At(TeamColor.Blue, 6, 14, 22, 30, 32, 38, 40, 46, 48, 54, 56, 61, 69, 77, 85, 94, 96, 111, 119, 127, 135, 151, 278, 280),
        At(TeamColor.Yellow, 18, 26, 27, 50, 52, 71, 87, 117, 133, 137, 138, 139, 145, 157, 165),
        At(TeamColor.Wave, 105, 286, 288, 290, 292, 294, 296, 297),
    }.SelectMany(entries => entries).ToDictionary();

    public static LightarianGridController? instance { get; private set; }

    public TeamColor currentColor { get; set; }

    public static void SetColorToGroups(LightarianGroup? group, Color color, bool isOut)
    {
        group?.SetColor(isOut ? VAYColor.Defualt : color);
        if (isOut)
        {
            group?.OnBeatOut();
        }
        else
        {
            group?.OnBeatIn();
        }
    }

    public void OnBeat(int beat)
    {
        if (beat < FirstBeat)
        {
            return;
        }

        if (_chart.TryGetValue(beat, out var entering))
        {
            // After a jump back it may still be on its way.
            if (_notes.Remove(entering))
            {
                OnBeatOut(entering);
            }

            entering.Restart();
            _notes.Add(entering);
        }

        foreach (var note in _notes)
        {
            if (note.Index >= 0)
            {
                // The older note must go first. When the pink notes of beats 10 and 11 run one
                // behind the other, the front one leaves its step before the follower lights it;
                // the other way round it would darken the follower's new light.
                OnBeatOut(note);
            }

            note.Progress();
            if (note.Index < EvaluateIndex)
            {
                OnBeatIn(note);
            }
            else if (note.Team != TeamColor.Wave)
            {
                Judge(note);
            }
        }

        // A second pass, because a list must not change during foreach; backwards, so that a
        // removal does not shift entries still to be visited.
        for (var i = _notes.Count - 1; i >= 0; i--)
        {
            if (_notes[i].Index >= EvaluateIndex)
            {
                _notes.RemoveAt(i);
            }
        }
    }

    public void OnBeatIn(Note note) => SetColor(note, isOut: false);

    public void OnBeatOut(Note note) => SetColor(note, isOut: true);

    public void SetColor(Note note, bool isOut)
    {
        // Steps past the end of a row give null, which lights nothing and is no error.
        var (pink, blue, yellow) = (_lightarianPinks.ElementAtOrDefault(note.Index), _lightarianBlues.ElementAtOrDefault(note.Index), _lightarianYellows.ElementAtOrDefault(note.Index));
        switch (note.Team)
        {
            case TeamColor.Pink:
                SetColorToGroups(pink, VAYColor.Pink, isOut);
                break;
            case TeamColor.Blue:
                SetColorToGroups(blue, VAYColor.Blue, isOut);
                break;
            case TeamColor.Yellow:
                SetColorToGroups(yellow, VAYColor.Yellow, isOut);
                break;
            case TeamColor.Wave:
                foreach (var group in (ReadOnlySpan<LightarianGroup?>)[pink, blue, yellow])
                {
                    group?.SetColor(isOut ? VAYColor.Defualt : VAYColor.Wave);
                }

                break;
            default:
                Log.Error($"Unknown TeamColor: {note.Team}");
                break;
        }
    }

    protected override void OnWake()
    {
        // The first living grid keeps the place; a later one destroys its own object.
        if (instance.IsAlive())
        {
            Object.Destroy();
            return;
        }

        instance = this;
    }

    protected override void OnFirstFrame() => currentColor = TeamColor.Yellow;

    /// <summary>
    /// A beat may appear once in the whole chart, across the colours too, since ToDictionary throws
    /// on a repeated key.
    /// </summary>
    private static IEnumerable<(int Beat, Note Note)> At(TeamColor team, params int[] beats) => beats.Select(beat => (beat, new Note(team)));

    private void Judge(Note note)
    {
        // Both must match: with currentColor Yellow and posType Pink, every note fails.
        var isSuccess = note.Team == currentColor && note.Team == posType;
        Log.Info(isSuccess ? "Success" : "Failed");
        if (isSuccess)
        {
            _evaluationTimeline?.Play();
        }
    }
}
