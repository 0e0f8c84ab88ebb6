using Vay;

namespace Tempolane.Songs.Charts;

/// <summary>Which hand plays, and when it must be free.</summary>
public sealed partial class ChartDraft
{
    /// <summary>Quick notes go from hand to hand; slow ones follow the melody, high to the right.</summary>
    private void AddSides(char[] signs)
    {
        var hand = 'r';
        var before = -100;
        var pitch = 0.0;
        for (var place = 0; place < signs.Length; place++)
        {
            if (signs[place] is '.' or '-')
            {
                before = signs[place] == '-' ? place : before;
                continue;
            }

            var sung = _accents.Melody[place]?.Pitches[0] ?? pitch;
            var isQuick = place - before <= PerBeat / 2;
            hand = isQuick || sung == pitch ? (hand == 'r' ? 'l' : 'r') : sung > pitch ? 'r' : 'l';
            if (signs[place] == 'x')
            {
                signs[place] = hand;
            }
            else if (signs[place] is '<' or '>')
            {
                signs[place] = hand == 'l' ? '<' : '>';
            }

            (before, pitch) = (place, sung);
        }
    }

    /// <summary>Takes away what hands cannot play, until the check has nothing left to refuse, and then what is felt least, until the chart is easier than the one above.</summary>
    /// <returns>The level of what is left.</returns>
    private double Thin(Style style, char[] signs, double above)
    {
        var check = new ChartCheck(score);
        while (true)
        {
            var notes = NotesOf(style, signs);
            if (check.Find(notes).Find(fault => fault.Note != null).Note is { } refused)
            {
                TakeAway(refused, signs);
                continue;
            }

            var level = Math.Round(ChartLevel.Count(notes.Notes, beat => score.Tempo.Seconds(score.Swung(beat))));
            if (level < above || notes.Notes.Count < DeckDataEntity.DeckSize)
            {
                return level;
            }

            TakeAway(notes.Notes.MinBy(note => _accents[Place(note)])!, signs);
        }
    }

    private int Place(ChartNote note) => (int)Math.Round(note.Beat * PerBeat);

    private void TakeAway(ChartNote note, char[] signs)
    {
        var place = Place(note);
        do
        {
            signs[place++] = '.';
        }
        while (place < signs.Length && signs[place] == '-');
    }
}
