/*
 * Renders a score into a finished mix. Play lets PlayLine make one dry sound for each line and
 * PlayDrums one for the drums, whose kick positions then duck the lines. Send adds each sound to
 * the mix and to the shared room and echo, which are worked out once for all and added back. The
 * master comes last, along one path for loops and another for songs, where the singer's stem
 * follows the gains of the mix. Play also appends to Balance, so it is meant to run once for each
 * mixer.
 */
using Tempolane.Songs.Score;
using Tempolane.Songs.Synth;

namespace Tempolane.Songs.Mix;

/// <summary>Plays a score: every line by itself, then all of them through room, echo and master.</summary>
public sealed class Mixer(SongScore score, Dictionary<string, Patch> patches)
{
    private const double TailSeconds = 2.6;

    // Players are never quite exact, and would sound like a machine if they were.
    private const double LooseSeconds = 0.003;
    private const float LooseForce = 0.07f;

    /// <summary>Who doubles a line is looser still, and a little out of tune; that is what makes two players of one.</summary>
    private const double DoubleSeconds = 0.011;
    private const double DoubleSemitones = 0.07;
    private const float DoubleGain = 0.28f;

    /// <summary>Below this force a drum is stroked, not struck.</summary>
    private const float SoftStroke = 0.5f;

    /// <summary>A riser may already run when the song starts.</summary>
    private const double SoftStartSeconds = 0.002;

    /// <summary>A last cymbal may ring longer than the song.</summary>
    private const double SoftEndSeconds = 0.5;

    /// <summary>The name of the line that carries the words; its stem becomes the song's lyric voice.</summary>
    public const string Singer = "sing";

    /// <summary>How loud every line is by itself before the master, for who cannot trust his ears.</summary>
    public List<(string Line, double Lufs)> Balance { get; } = [];

    /// <summary>
    /// The length the score asks for; the sounds themselves are longer by the tail, in which last
    /// notes and echoes ring out.
    /// </summary>
    public double Seconds => score.Tempo.Seconds(score.Beats);

    /// <summary>The whole song, and its singer alone at the level she has in it.</summary>
    public (Sound Mix, Sound? Singer) Play()
    {
        var length = Sound.Samples(Seconds + TailSeconds);
        var names = score.Lines.Keys.ToArray();
        // Looked up before the parallel loop, so that a missing patch surfaces as a plain
        // FormatException, which Commands.Render catches, and not wrapped in an
        // AggregateException.
        var instruments = Array.ConvertAll(names, name => InstrumentOf(score.Lines[name]));
        var dry = new Sound[names.Length];
        // Each line has its own sound, dice and seed and fills only its own slot, so what it draws
        // does not hang on the order of the threads.
        Parallel.For(0, names.Length, i => dry[i] = PlayLine(score.Lines[names[i]], instruments[i], length));
        var drums = PlayDrums(length, out var kicks);
        Thin(drums, score.Drums);
        Open(drums, score.Drums.Name);

        var mix = new Sound(length);
        var room = new Sound(length);
        var echo = new Sound(length);
        var singer = new Sound(length);
        Send(drums, score.Drums, mix, room, echo);
        Balance.Add(("drums", Loudness.Of(drums) + score.Drums.Decibels));
        for (var i = 0; i < names.Length; i++)
        {
            var line = score.Lines[names[i]];
            // Ducked before it is sent, so that its share of room and echo makes way for the kick
            // too.
            Ducking.Apply(dry[i], kicks, line.Duck);
            Send(dry[i], line, mix, room, echo);
            // Measured dry and after ducking, with the line's decibels added; pan, room and echo
            // do not count.
            Balance.Add((line.Name, Loudness.Of(dry[i]) + line.Decibels));
            if (names[i] == Singer)
            {
                Send(dry[i], line, singer, null, null);
            }
        }

        // Beats become seconds at the first tempo: 0.75 beats at 120 are 0.375 s. The delay stays
        // the same if the tempo changes later.
        var echoes = Echo.Run(echo, score.EchoBeats * 60 / score.Tempo.First, 0.42);
        // A quarter of the echoes goes into the room, so this has to come before the reverb runs.
        room.Add(echoes, 0, 0.25f);
        mix.Add(echoes);
        var wet = new Reverb(score.RoomSeconds, 0.38).Run(room);
        // Keeps the bass out of the reverb, where it would blur the low end.
        Filter.Apply(wet, FilterKind.High, 220);
        mix.Add(wet);
        Stereo.Widen(mix);

        if (score.Loops)
        {
            // A loop gets no fades, which would be heard as a gap at each turn, and no singer's
            // stem.
            return (MasterLoop(mix.Wrap(Sound.Samples(Seconds))), null);
        }

        mix.Fade(SoftStartSeconds, 0);
        // The master changes the mix in place. The fade at the end comes after it, so that the
        // compressor and limiter do not work against the fade.
        var gains = Master.Run(mix, score.Loudness);
        mix.Fade(0, SoftEndSeconds);
        if (!names.Contains(Singer))
        {
            return (mix, null);
        }

        for (var i = 0; i < Math.Min(singer.Length, gains.Length); i++)
        {
            singer.Left[i] *= gains[i];
            singer.Right[i] *= gains[i];
        }

        return (mix, singer);
    }

    /// <summary>The master's filters and gains remember what came before, so the loop runs through them twice and its second round is kept.</summary>
    private Sound MasterLoop(Sound loop)
    {
        // The second beyond two rounds holds the start of a third, so the limiter, which looks
        // ahead, meets at the end of the second round what a listener will hear next.
        var rounds = new Sound(2 * loop.Length + Sound.Rate);
        for (var at = 0; at < rounds.Length; at += loop.Length)
        {
            rounds.Add(loop, at);
        }

        Master.Run(rounds, score.Loudness);
        return rounds.Cut(loop.Length, loop.Length);
    }

    /// <summary>What would begin before the song does comes at its end in a loop, and at its first moment otherwise.</summary>
    private double Inside(double start) => start >= 0 ? start : score.Loops ? start + Seconds : 0;

    private Patch InstrumentOf(Line line) => patches.GetValueOrDefault(line.Patch) ?? throw new FormatException($"{line.Place}: there is no patch \"{line.Patch}\"");

    private Sound PlayLine(Line line, Patch patch, int length)
    {
        var sound = new Sound(length);
        // The seed counts up with each call of Player.Play, so no two notes or doubles of a line
        // share one.
        var seed = Dice.Seed(line.Name);
        var hand = new Dice(seed);
        var before = 0.0;
        // The two doubles exist only if some section wants the line wide; otherwise the empty
        // array lets the loops over the sides do nothing.
        Sound[] sides = score.Sections.Exists(section => section.Wide.Contains(line.Name)) ? [new(length), new(length)] : [];
        foreach (var section in score.Sections)
        {
            var isWide = section.Wide.Contains(line.Name);
            var notes = section.Notes.GetValueOrDefault(line.Name) ?? [];
            for (var i = 0; i < notes.Count; i++)
            {
                var note = notes[i];
                // Ties matter only to a patch that glides. The look at the next note stays within
                // the section, so a tie over its border does not make the last note go on.
                var follows = patch.Glide > 0 && note.Tied;
                var goesOn = patch.Glide > 0 && i + 1 < notes.Count && notes[i + 1].Tied;
                var beat = section.StartBeat + note.Beat;
                // Drawn once for each note, so the pitches of a chord start together. The end is
                // not shifted, so a late start shortens the note.
                var start = score.Tempo.Seconds(score.Swung(beat)) + hand.Next() * LooseSeconds;
                var end = score.Tempo.Seconds(score.Swung(beat + note.Length));
                foreach (var pitch in note.Pitches)
                {
                    // The length comes from the start before Inside moves it: in a loop of 60 s a
                    // note at -0.002 s starts at 59.998 s and keeps its length. A note that goes
                    // on ignores the gate, as a gap would break the tie.
                    var played = new Note(Inside(start), (end - start) * (goesOn ? 1 : line.Gate), pitch, note.Velocity * (1 + hand.Next() * LooseForce))
                    {
                        From = follows ? before : pitch,
                        Follows = follows,
                        GoesOn = goesOn,
                        Syllable = note.Syllable,
                    };
                    Player.Play(patch, played, seed++, sound);
                    for (var side = 0; isWide && side < sides.Length; side++)
                    {
                        // With a draw of 0 both doubles come 0.011 s late, one 0.0525 semitones
                        // flat and the other as much sharp.
                        var (late, off) = (DoubleSeconds * (1 + hand.Next()), DoubleSemitones * (side - 0.5) * (1.5 + 0.5 * hand.Next()));
                        Player.Play(patch, played with { Start = played.Start + late, Pitch = pitch + off, From = played.From + off }, seed++, sides[side]);
                    }

                    // Kept across notes and sections, as a tied note glides from the pitch played
                    // last.
                    before = pitch;
                }
            }
        }

        if (patch.Sings)
        {
            // Runs before the doubles are added, so each voice is levelled by its own loudness and
            // not by the sum.
            Leveler.Apply(sound);
            Array.ForEach(sides, Leveler.Apply);
        }

        for (var side = 0; side < sides.Length; side++)
        {
            AddSide(sides[side], side == 0 ? sound.Left : sound.Right);
        }

        if (line.Chorus > 0)
        {
            Chorus.Apply(sound, line.Chorus);
        }

        Thin(sound, line);
        Open(sound, line.Name);
        return sound;
    }

    private static void AddSide(Sound player, float[] side)
    {
        for (var i = 0; i < side.Length; i++)
        {
            // Both channels of the double go to one side, the first double left and the second
            // right.
            side[i] += (player.Left[i] + player.Right[i]) * DoubleGain;
        }
    }

    /// <summary>Moves the filter of each section that opens one.</summary>
    private void Open(Sound sound, string line)
    {
        foreach (var section in score.Sections.Where(section => section.Opening?.Lines.Contains(line) == true))
        {
            var (from, to, _) = section.Opening!.Value;
            var start = Sound.Samples(score.Tempo.Seconds(section.StartBeat));
            var end = Sound.Samples(score.Tempo.Seconds(section.StartBeat + section.Beats));
            // The section's end is held within the sound.
            Filter.Sweep(sound, start, Math.Min(end, sound.Length), from, to);
        }
    }

    private static void Thin(Sound sound, Line line)
    {
        // Zero means that the line has no such limit, and the filter is left out.
        if (line.Above > 0)
        {
            Filter.Apply(sound, FilterKind.High, line.Above);
        }

        if (line.Below > 0)
        {
            Filter.Apply(sound, FilterKind.Low, line.Below);
        }
    }

    private Sound PlayDrums(int length, out List<int> kicks)
    {
        var sound = new Sound(length);
        var kit = Kit.Named(score.Kit);
        kicks = [];
        var take = 0;
        var hand = new Dice(Dice.Seed(score.Kit));
        foreach (var section in score.Sections)
        {
            foreach (var hit in section.Drums)
            {
                var seconds = score.Tempo.Seconds(score.Swung(section.StartBeat + hit.Beat));
                // A riser starts early by its own length, so that it arrives on its beat.
                var at = Sound.Samples(hit.Drum == "riser" ? seconds - Kit.RiserSeconds : seconds);
                // A start before the song moves to the loop's end; outside a loop it stays
                // negative.
                at += at < 0 && score.Loops ? Sound.Samples(Seconds) : 0;
                sound.AddAt(kit.Hit(hit.Drum, take++, hit.Velocity < SoftStroke), at, hit.Velocity * (1 + hand.Next() * LooseForce), Kit.Place(hit.Drum));
                if (hit.Drum == "kick")
                {
                    kicks.Add(at);
                }
            }
        }

        return sound;
    }

    private static void Send(Sound dry, Line line, Sound mix, Sound? room, Sound? echo)
    {
        // Keeps the power equal across the stage: a pan of 0 gives about 1 on both sides, -1 gives
        // 1.414 left and 0 right.
        var left = (float)Math.Cos((line.Pan + 1) * Math.PI / 4) * 1.414f * line.Gain;
        var right = (float)Math.Sin((line.Pan + 1) * Math.PI / 4) * 1.414f * line.Gain;
        var (toRoom, toEcho) = ((float)line.Room, (float)line.Echo);
        for (var i = 0; i < dry.Length; i++)
        {
            var (l, r) = (dry.Left[i] * left, dry.Right[i] * right);
            mix.Left[i] += l;
            mix.Right[i] += r;
            // Room and echo are fed after pan and gain, so they follow the line's place and level.
            // The singer's stem passes null for both and stays dry.
            if (room != null && echo != null)
            {
                room.Left[i] += l * toRoom;
                room.Right[i] += r * toRoom;
                echo.Left[i] += l * toEcho;
                echo.Right[i] += r * toEcho;
            }
        }
    }
}
