/*
 * Builds one Section from its gathered lines, with times in beats from the section's start. Build
 * settles shift, level and chords first, because the rest leans on them: the chords fix the
 * length, and the level becomes the force that scales strokes and notes. Each remaining line then
 * becomes drum hits, a figure or a melody. Sequence repeats beats and figures until the section is
 * full, and what runs over is cut; a melody is played once. Reading follows the line at work, so
 * that the caller can tell where a fault stands.
 */
using Tempolane.Songs.Synth;

namespace Tempolane.Songs.Score;

/// <summary>Turns the written lines of a section into notes.</summary>
internal sealed class SectionBuilder(
    SongScore score,
    string name,
    Dictionary<string, string> lines,
    Dictionary<string, string>? following,
    Dictionary<string, string> figures,
    Dictionary<string, Dictionary<string, string>> beats)
{
    private readonly Section _section = new() { Name = name };

    /// <summary>How hard the section is played.</summary>
    private float _force = 1;

    /// <summary>The line that is being read.</summary>
    public string Reading { get; private set; } = "";

    public Section Build()
    {
        // Set by hand, because ShiftOf also serves the next section's lines and so does not go
        // through Find.
        Reading = "shift";
        _section.Shift = ShiftOf(lines);

        if (Find("tempo") is { } tempo)
        {
            _section.Tempo = TextBlocks.Number(tempo);
        }

        if (Find("level") is { } level)
        {
            _force = Sound.FromDecibels(TextBlocks.Number(level));
        }

        _section.Wide = Voices("wide", 0);
        if (Find("opens") is { } opens)
        {
            var hertz = opens.Split(' ');
            // "opens 200 8000 pad" gives the two numbers and, from the third word on, the voices.
            _section.Opening = (TextBlocks.Number(hertz[0]), TextBlocks.Number(hertz[1]), Voices("opens", 2));
        }

        // Has to come before any notes: it sets Beats, where they are cut, and the chords that
        // figures play.
        ReadChords(Find("chords") ?? throw new FormatException("it has no chords"));
        // Lets a section drop a voice whose line it takes over from the section it is like. Silent
        // lines are passed over without being read.
        var silent = lines.GetValueOrDefault("silent", "").Split(' ');
        foreach (var (key, text) in lines)
        {
            if (key is "shift" or "tempo" or "level" or "chords" or "silent" or "wide" or "opens" || key.StartsWith("words ", StringComparison.Ordinal) || silent.Contains(key))
            {
                continue;
            }

            Reading = key;
            if (key == "drums")
            {
                ReadDrums(text);
            }
            else if (score.Lines.TryGetValue(key, out var line))
            {
                // Only a melody gets words; a figure's notes carry no syllables.
                _section.Notes[key] = IsFigure(text) ? Figure(text, line) : Melody(text, line, lines.GetValueOrDefault("words " + key, ""));
            }
            else
            {
                throw new FormatException($"there is no voice \"{key}\"");
            }
        }

        return _section;
    }

    /// <summary>
    /// Notes the key before looking it up, so that a fault about a missing line names it too.
    /// </summary>
    private string? Find(string key)
    {
        Reading = key;
        return lines.GetValueOrDefault(key);
    }

    /// <summary>
    /// Adds the song's transposition to the section's own shift: 2 and -5 give -3.
    /// </summary>
    private int ShiftOf(Dictionary<string, string> section) => score.Transposed + TextBlocks.WholeNumber(section.GetValueOrDefault("shift", "0"));

    /// <summary>The voices that a line names from a word on.</summary>
    private string[] Voices(string key, int from)
    {
        // Skips the words before the names, such as the two numbers of "opens". "drums" is let
        // through by name because the kit's line is not in score.Lines.
        var names = (Find(key) ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries).Skip(from).ToArray();
        return Array.Find(names, name => name != "drums" && !score.Lines.ContainsKey(name)) is { } unknown
            ? throw new FormatException($"there is no voice \"{unknown}\"")
            : names;
    }

    private void ReadChords(string text)
    {
        // Empty pieces are dropped, so a bar line may also stand at the start or the end, and "||"
        // adds no bar.
        var bars = text.Split('|', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        for (var bar = 0; bar < bars.Length; bar++)
        {
            var names = bars[bar].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            for (var i = 0; i < names.Length; i++)
            {
                // The chords of a bar share it equally: with 4 beats, "C Am | F" puts them at 0, 2
                // and 4. Three in a bar fall on thirds, which is one reason why beats are compared
                // with a tolerance. They are added in rising order, which the searches in Figure
                // need.
                var beat = (bar + (double)i / names.Length) * score.BeatsPerBar;
                _section.Chords.Add((beat, Chord.Parse(names[i]).Shifted(_section.Shift)));
            }
        }

        _section.Beats = bars.Length * score.BeatsPerBar;
    }

    private void ReadDrums(string text)
    {
        // Sequence has measured each part before the first is played, so an unknown beat has been
        // refused and the lookup below finds its pattern.
        foreach (var (start, pattern, _) in Sequence(text, part => DrumBeats(part)))
        {
            foreach (var (drum, strokes) in beats[pattern])
            {
                foreach (var sign in Notation.Read(strokes, score.BeatsPerBar, out _))
                {
                    var strength = sign.Letter switch { 'X' => 1f, 'x' => 0.8f, 'o' => 0.42f, '-' => 0, _ => throw new FormatException($"drums know X, x and o, not {sign.Letter}") };
                    // The last round may reach past the section; strokes there are left out, as
                    // are rests, whose strength is 0.
                    if (start + sign.Beat < _section.Beats && strength > 0)
                    {
                        _section.Drums.Add(new Hit(start + sign.Beat, drum, strength * _force));
                    }
                }
            }
        }
    }

    /// <summary>
    /// The longest drum line gives the length: with 4 beats for one drum and 8 for another it is 8,
    /// and the shorter line is silent for the rest.
    /// </summary>
    private double DrumBeats(string pattern)
    {
        var length = 0.0;
        foreach (var strokes in (beats.GetValueOrDefault(pattern) ?? throw new FormatException($"there is no beat \"{pattern}\"")).Values)
        {
            Notation.Read(strokes, score.BeatsPerBar, out var beats);
            length = Math.Max(length, beats);
        }

        return length;
    }

    /// <summary>Two letters in a row are a name: a melody has digits, and "b" before them.</summary>
    private bool IsFigure(string text)
    {
        // Only the first word decides, without its repeats: "groove*3 fill" is looked up as
        // "groove".
        var word = text.Split(' ')[0].Split('*')[0];
        return figures.ContainsKey(word) || (word.Length > 1 && char.IsLetter(word[0]) && char.IsLetter(word[1]) ? throw new FormatException($"there is no figure \"{word}\"") : false);
    }

    /// <summary>
    /// Lays the signs of a figure over the chords: a digit is a tone of the chord that sounds at
    /// that moment, x its voicing, and n a note that leads to the next chord.
    /// </summary>
    private List<ScoreNote> Figure(string text, Line line)
    {
        var notes = new List<ScoreNote>();
        double[]? voicing = null;
        Chord? voiced = null;
        foreach (var (start, figure, _) in Sequence(text, FigureBeats))
        {
            foreach (var sign in Notation.Read(figures[figure], score.BeatsPerBar, out _).Where(sign => sign.Letter != '-'))
            {
                var beat = start + sign.Beat;
                var end = Math.Min(beat + sign.Length, _section.Beats);
                // Takes one turn for each chord under the sign. A sign from beat 2 to 6 with a new
                // chord at 4 gives two notes of 2 beats. The tolerance keeps rounding from leaving
                // a sliver of a note at the end.
                while (beat < end - 1e-6)
                {
                    var chord = _section.Chords.FindLast(change => change.Beat <= beat + 1e-6).Chord;
                    // A chord that goes on keeps its voicing from sign to sign; only a change asks
                    // for a new one and hands over the last.
                    if (chord != voiced)
                    {
                        (voicing, voiced) = (chord.Voicing(voicing, 62 + 12 * line.Octave), chord);
                    }

                    // A new chord in the middle of a bar is only heard as one when its bass comes with it.
                    var turns = beat % score.BeatsPerBar > 1e-6 && _section.Chords.Exists(at => Math.Abs(at.Beat - beat) < 1e-6);
                    // With no change left, Find gives an empty pair whose Chord is null. An n then
                    // looks to the first chord of the next section or, without one, to its own
                    // chord.
                    var change = _section.Chords.Find(next => next.Beat > beat + 1e-6);
                    // On such a turn 3, 5, 7 and n become 1, while the other signs stay. x and n
                    // must be matched before the range test, because letters lie above '9' and
                    // would be refused.
                    double[] pitches = (turns && sign.Letter is '3' or '5' or '7' or 'n' ? '1' : sign.Letter) switch
                    {
                        'x' => voicing!,
                        'n' => [Leading(chord, change.Chord ?? FollowingChord() ?? chord, 36 + 12 * line.Octave)],
                        < '1' or > '9' => throw new FormatException($"the figure {figure} has the tones 1 to 9, n and x, not {sign.Letter}"),
                        var tone => [chord.Tone(tone - '0', 36 + 12 * line.Octave) + 12 * sign.Octave],
                    };

                    // What is held moves on with the chord, or it would rub against the next one.
                    var until = change.Chord != null && change.Beat < end - 1e-6 ? change.Beat : end;
                    // The pieces of a held sign share one strength, taken from the place where the
                    // sign begins.
                    notes.Add(new ScoreNote(beat, until - beat, pitches, Strength(sign), "", false));
                    beat = until;
                }
            }
        }

        return notes;
    }

    /// <summary>The note that leads a bass into its next chord: from below when the line rises, from above when it falls.</summary>
    private double Leading(Chord chord, Chord next, int low)
    {
        var (here, there) = (chord.Tone(1, low), next.Tone(1, low));
        // First tones two semitones or less apart leave little to lead through, so the chord's
        // third is played. This also covers a next chord with the same first tone.
        if (Math.Abs(there - here) <= 2)
        {
            return chord.Tone(3, low);
        }

        var way = there > here ? -1 : 1;
        // Tries the semitone beside the goal, then the whole tone, and takes the semitone if
        // neither fits. From 36 to 41 that is 40, then 39, then 40 after all.
        return Fits(there + way) || !Fits(there + 2 * way) ? there + way : there + 2 * way;

        // The chord comes before the key: it may have raised the very note that leads on.
        bool Fits(double pitch) => chord.Steps.Any(step => (chord.Root + step - pitch) % 12 == 0)
            || Enumerable.Range(1, 7).Any(degree => (score.Key.Pitch(degree) + _section.Shift - pitch) % 12 == 0);
    }

    /// <summary>
    /// Parsed from the text, as the next section has no notes yet, and moved by that section's own
    /// shift. Null when there is no next section or it has no chords.
    /// </summary>
    private Chord? FollowingChord() => following?.GetValueOrDefault("chords") is { } chords
        ? Chord.Parse(chords.Split([' ', '|'], StringSplitOptions.RemoveEmptyEntries)[0]).Shifted(ShiftOf(following))
        : null;

    private double FigureBeats(string figure)
    {
        // Reads only for the length, and refuses an unknown name before Figure looks it up.
        Notation.Read(figures.GetValueOrDefault(figure) ?? throw new FormatException($"there is no figure \"{figure}\""), score.BeatsPerBar, out var length);
        return length;
    }

    private List<ScoreNote> Melody(string text, Line line, string words)
    {
        var syllables = words.Split([' ', '|'], StringSplitOptions.RemoveEmptyEntries);
        if (Array.Find(syllables, syllable => !Throat.CanSing(syllable)) is { } unsung)
        {
            // Moves Reading from the notes to the words, so that the fault points at the line with
            // the syllable.
            Reading = "words " + line.Name;
            throw new FormatException($"nobody can sing \"{unsung}\": a syllable has small letters and a vowel");
        }

        var notes = new List<ScoreNote>();
        foreach (var sign in Notation.Read(text, score.BeatsPerBar, out var length))
        {
            // The length covers the whole text, rests included, and is known before the first sign
            // is looked at.
            if (length > _section.Beats)
            {
                throw new FormatException($"{line.Name} plays {length} beats in a section of {_section.Beats}");
            }

            if (sign.Letter == '-')
            {
                continue;
            }

            if (sign.Letter is < '1' or > '7')
            {
                throw new FormatException($"{line.Name}: a melody has the degrees 1 to 7, not {sign.Letter}");
            }

            // The key itself is unshifted, so the section's shift is added here. A sign one octave
            // up on a line one octave down comes out where it began.
            var pitch = score.Key.Pitch(sign.Letter - '0') + sign.Accidental + 12 * (sign.Octave + line.Octave) + _section.Shift;
            // A rest adds no note, so the last note then ends before this one begins and nothing
            // is tied.
            var tied = notes.Count > 0 && Math.Abs(notes[^1].Beat + notes[^1].Length - sign.Beat) < 1e-6;
            // Counts sounded notes, so rests use up no syllable. When the syllables run out they
            // start over: with three, the fourth note sings the first.
            var syllable = syllables.Length > 0 ? syllables[notes.Count % syllables.Length] : "";
            notes.Add(new ScoreNote(sign.Beat, sign.Length, [pitch], Strength(sign), syllable, tied));
        }

        // Players give more where a tune climbs, and less where it sinks.
        var middle = notes.Select(note => note.Pitches[0]).DefaultIfEmpty().Average();
        // A note 4 semitones above the mean pitch gets 6 % more; from 8 semitones on, the change
        // stays at 12 %.
        return notes.ConvertAll(note => note with { Velocity = note.Velocity * (1 + (float)Math.Clamp((note.Pitches[0] - middle) * 0.015, -0.12, 0.12)) });
    }

    /// <summary>The first beat of a bar is felt most, the places between the beats least.</summary>
    private float Strength(Notation.Sign sign)
    {
        // Beats count from the start of the figure or melody. In 4/4, beat 4 gives 0.92, beat 5
        // gives 0.85, 5.5 gives 0.8 and 5.25 gives 0.74; an accent gives 1 anywhere.
        var inBar = sign.Beat % score.BeatsPerBar;
        var strength = inBar < 1e-6 ? 0.92f : inBar % 1 < 1e-6 ? 0.85f : inBar % 0.5 < 1e-6 ? 0.8f : 0.74f;
        return (sign.Accent ? 1 : strength) * _force;
    }

    /// <summary>Lays parts like "groove*3 fill" one after the other, again and again until the section is full.</summary>
    private List<(double Start, string Part, double Beats)> Sequence(string text, Func<string, double> beatsOf)
    {
        var parts = new List<string>();
        foreach (var word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            var split = word.Split('*');
            // "groove*3 fill" becomes four parts: groove three times, then fill.
            parts.AddRange(Enumerable.Repeat(split[0], split.Length > 1 ? TextBlocks.WholeNumber(split[1]) : 1));
        }

        var sequence = new List<(double, string, double)>();
        // Four parts of 4 beats go round twice in 32 beats. The last part may run over the end,
        // which the callers cut. Only the length moves the loop on, so it must be above zero.
        for (double at = 0, index = 0; at < _section.Beats; index++)
        {
            var part = parts[(int)index % parts.Count];
            var length = beatsOf(part);
            sequence.Add((at, part, length));
            at += length;
        }

        return sequence;
    }
}
