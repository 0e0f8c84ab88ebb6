using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>
/// Hits that are certain before their moment. Their sounds are queued, so that they stand in the music to the sample; a sound that
/// is only started when its note is judged comes as late as the sound card is slow.
/// </summary>
public sealed partial class NoteSEController
{
    /// <summary>More than a slow frame lasts. The song may still be paused, so it is no more than needed.</summary>
    private const double SecondsAhead = 0.2;

    private readonly List<Ahead> _ahead = new(SoundsAtOnce);
    private (Playback Playback, double Second)? _place;

    /// <summary>
    /// Says that the sounds which are asked for next belong to a certain hit. They begin at its second of the song.
    /// </summary>
    /// <returns>False when it is too early for them, or when they are queued already.</returns>
    public bool BeginAhead(NoteData note, NotePart part, float second)
    {
        if (BeatSyncManager.Instance.Alive()?.Song is not { Status: PlaybackStatus.Playing, TakenTime: >= 0 and var taken } song || second > taken + SecondsAhead)
        {
            return false;
        }

        foreach (var queued in _ahead)
        {
            if (queued.Note == note && queued.Part == part && queued.Second == second)
            {
                return false;
            }
        }

        _ahead.Add(new Ahead(note, part, second));

        // What the card has passed sounds at once, like any late hit.
        _place = second > taken ? (song, second) : null;
        return true;
    }

    public void EndAhead() => _place = null;

    /// <summary>A part of a note was judged.</summary>
    /// <returns>Whether its sounds were queued before.</returns>
    public bool TakeAhead(NoteData note, NotePart part)
    {
        for (var i = 0; i < _ahead.Count; i++)
        {
            if (_ahead[i].Note == note && _ahead[i].Part == part)
            {
                _ahead.RemoveAt(i);
                return true;
            }
        }

        return false;
    }

    /// <summary>The song halts: what has not begun to sound is queued anew when it goes on.</summary>
    public void ForgetAhead()
    {
        foreach (var context in _players)
        {
            if (context.AudioPlayer!.Latest is { IsWaiting: true } waiting)
            {
                _ahead.RemoveAll(queued => queued.Second == context.AudioPlayer.StartWith?.Second);
                waiting.Stop(atOnce: true);
            }
        }
    }

    /// <summary>Notes of both hands at one second ask for one sound.</summary>
    private bool IsFirstAhead(string cue)
    {
        foreach (var context in _players)
        {
            if (context.AudioPlayer is { Latest: { } playback, StartWith: { } place } && playback.Cue.Name == cue && place.Second == _place!.Value.Second)
            {
                return false;
            }
        }

        return true;
    }

    private readonly record struct Ahead(NoteData Note, NotePart Part, float Second);
}
