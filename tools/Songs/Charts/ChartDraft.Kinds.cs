namespace Tempolane.Songs.Charts;

/// <summary>What the notes of a draft ask for.</summary>
public sealed partial class ChartDraft
{
    /// <summary>Every second drum roll is mashed; the others stay streams.</summary>
    private HashSet<int> AddMashes(char[] signs)
    {
        var mashed = new HashSet<int>();
        var count = 0;
        for (var place = 0; place < signs.Length; place += PerBeat)
        {
            if (!_accents.Rolls[place] || (place >= PerBeat && _accents.Rolls[place - PerBeat]) || count++ % 2 == 1)
            {
                continue;
            }

            // The roll's beat and the one before it, and a breath before what follows. Where the music is quick, it begins earlier.
            var end = place + PerBeat - PlacesOf(ChartCheck.MashEndSeconds, place);
            var from = Math.Max(Math.Min(place - PerBeat, end - PlacesOf(ChartCheck.ShortestMashSeconds, place)), 0);
            for (var i = from; i < place + PerBeat; i++)
            {
                signs[i] = i == from ? 'm' : i < end ? '-' : '.';
                mashed.Add(i);
            }
        }

        return mashed;
    }

    private void AddHolds(char[] signs, Style style, HashSet<int> mashed)
    {
        var holds = 0;
        for (var place = 0; place < signs.Length; place++)
        {
            if (signs[place] != 'x' || _accents.Melody[place] is not { } note || note.Length * PerBeat * PlaceSeconds((double)place / PerBeat) < style.HoldSeconds)
            {
                continue;
            }

            // The easier a chart, the longer the breath after a hold; and a hold never runs into a mash.
            var breath = Math.Max(Finest(style), PlacesOf(ChartCheck.ReleaseSeconds, place));
            var end = place + (int)(Math.Min(note.Length, 4) * PerBeat) - breath;
            end = Math.Min(end, Enumerable.Range(place + 1, signs.Length - place - 1).FirstOrDefault(mashed.Contains, signs.Length) - breath);
            if (end < place + PerBeat * 3 / 4)
            {
                continue;
            }

            for (var i = place + 1; i < Math.Min(end + breath, signs.Length); i++)
            {
                signs[i] = i < end ? '-' : '.';
            }

            if (style.Both && holds++ % 3 == 2)
            {
                signs[place] = 'h';
            }
        }
    }

    /// <summary>A flick takes the last note before a breath, once in two bars at most, or in four where they are still new.</summary>
    private void AddFlicks(char[] signs, Style style)
    {
        var last = -100;
        var bars = style.Both ? 2 : 4;
        for (var place = 0; place < signs.Length; place++)
        {
            var isHeld = place + 1 < signs.Length && signs[place + 1] == '-';
            if (signs[place] == 'x' && !isHeld && Next(signs, place) - place >= PerBeat * 1.5 / style.PerSecond * 2 && place - last >= bars * score.BeatsPerBar * PerBeat
                && place % (bars * score.BeatsPerBar * PerBeat) >= (bars - 1) * score.BeatsPerBar * PerBeat)
            {
                signs[place] = style.Sides ? '<' : '^';
                last = place;
            }
        }
    }

    /// <summary>Both hands fall on the crashes, and on every second bar of a full section.</summary>
    private void AddBoth(char[] signs)
    {
        for (var place = 0; place < signs.Length; place++)
        {
            var isHeld = place + 1 < signs.Length && signs[place + 1] == '-';
            var isStrong = _accents.Crash[place] || (place % (2 * score.BeatsPerBar * PerBeat) == 0 && _accents[place] > 7);
            if (signs[place] == 'x' && !isHeld && isStrong && Next(signs, place) - place >= 2 && (place < 2 || (signs[place - 1] is '.' && signs[place - 2] is '.' or 'x')))
            {
                signs[place] = 'X';
            }
        }
    }

    /// <summary>Taps that call a card's skill, until they are written.</summary>
    private static readonly Dictionary<char, char> SkillTaps = new() { ['x'] = 's', ['l'] = 'L', ['r'] = 'R', ['X'] = 'B' };

    /// <summary>Every card of the deck behind the leader is called once, if possible on the first beat of a bar.</summary>
    private void AddSkills(char[] signs)
    {
        double[] shares = [0.14, 0.33, 0.52, 0.7];
        foreach (var from in shares.Select(share => (int)(signs.Length * share)))
        {
            var taps = Enumerable.Range(0, signs.Length).Where(place => SkillTaps.ContainsKey(signs[place]) && signs.ElementAtOrDefault(place + 1) != '-');
            foreach (var place in taps.OrderBy(place => place < from).ThenBy(place => place % (score.BeatsPerBar * PerBeat) != 0).Take(1).ToList())
            {
                signs[place] = SkillTaps[signs[place]];
            }
        }
    }

    /// <summary>Who listens finds something more to tap where the others rest.</summary>
    private void AddExtras(char[] signs)
    {
        var apart = 6 * score.BeatsPerBar * PerBeat;
        for (int place = PerBeat * score.BeatsPerBar * 4, last = -apart; place < signs.Length; place += PerBeat / 2)
        {
            var clear = PlacesOf(ChartCheck.MashEndSeconds, place);
            var around = signs.AsSpan(Math.Max(place - clear, 0), Math.Min(2 * clear + 1, signs.Length - Math.Max(place - clear, 0)));
            if (place - last >= apart && _accents[place] > 1 && around.IndexOfAnyExcept('.') < 0)
            {
                (signs[place], last) = ('a', place);
            }
        }
    }

    /// <summary>The place of the next note.</summary>
    private static int Next(char[] signs, int place)
    {
        do
        {
            place++;
        }
        while (place < signs.Length && (signs[place] is '.' or '-'));

        return place;
    }
}
