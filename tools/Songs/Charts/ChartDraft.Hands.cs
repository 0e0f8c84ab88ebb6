using Tempolane.Songs.Score;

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
            var isQuick = place - before <= 2;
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

    /// <summary>Takes away what the first press after a rest would reach too early.</summary>
    private static void ThinAfterRests(SongScore score, char[] signs)
    {
        var last = -100.0;
        for (var place = 0; place < signs.Length; place++)
        {
            if (signs[place] is '.' or '-')
            {
                continue;
            }

            var end = place + 1;
            while (end < signs.Length && signs[end] == '-')
            {
                end++;
            }

            var endsWithPress = signs[place] == 'h' && Seconds(end) - Seconds(place) >= ChartCheck.RestSeconds;
            if (endsWithPress || Seconds(place) - last >= ChartCheck.RestSeconds)
            {
                var press = endsWithPress ? end : place;
                for (var next = press + 1; next < signs.Length && Seconds(next) - Seconds(press) < ChartCheck.ReachSeconds; next++)
                {
                    signs[next] = signs[next] == '-' ? '-' : '.';
                }
            }

            last = Seconds(signs[place] == 'm' || endsWithPress ? end : place);
        }

        double Seconds(int place) => score.Tempo.Seconds(score.Swung((double)place / PerBeat));
    }
}
