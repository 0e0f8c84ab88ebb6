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

    /// <summary>A riser may already run when the song starts.</summary>
    private const double SoftStartSeconds = 0.002;

    /// <summary>The name of the line that carries the words; its stem becomes the song's lyric voice.</summary>
    public const string Singer = "sing";

    /// <summary>How loud every line is by itself before the master, for who cannot trust his ears.</summary>
    public List<(string Line, double Lufs)> Balance { get; } = [];

    public double Seconds => score.Tempo.Seconds(score.Beats);

    /// <summary>The whole song, and its singer alone at the level she has in it.</summary>
    public (Sound Mix, Sound? Singer) Play()
    {
        var length = Sound.Samples(Seconds + TailSeconds);
        var names = score.Lines.Keys.ToArray();
        var dry = new Sound[names.Length];
        Parallel.For(0, names.Length, i => dry[i] = PlayLine(score.Lines[names[i]], length));
        var drums = PlayDrums(length, out var kicks);
        Thin(drums, score.Drums);

        var mix = new Sound(length);
        var room = new Sound(length);
        var echo = new Sound(length);
        var singer = new Sound(length);
        Send(drums, score.Drums, mix, room, echo);
        Balance.Add(("drums", Loudness.Of(drums) + score.Drums.Decibels));
        for (var i = 0; i < names.Length; i++)
        {
            var line = score.Lines[names[i]];
            Duck(dry[i], kicks, line.Duck);
            Send(dry[i], line, mix, room, echo);
            Balance.Add((line.Name, Loudness.Of(dry[i]) + line.Decibels));
            if (names[i] == Singer)
            {
                Send(dry[i], line, singer, null, null);
            }
        }

        var echoes = Echo.Run(echo, score.EchoBeats * 60 / score.Tempo.First, 0.42);
        room.Add(echoes, 0, 0.25f);
        mix.Add(echoes);
        var wet = new Reverb(score.RoomSeconds, 0.38).Run(room);
        Filter.Apply(wet, FilterKind.High, 220);
        mix.Add(wet);

        if (score.Loops)
        {
            return (MasterLoop(mix.Wrap(Sound.Samples(Seconds))), null);
        }

        mix.Fade(SoftStartSeconds, 0);
        var gains = Master.Run(mix, score.Loudness);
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

    private Sound PlayLine(Line line, int length)
    {
        var sound = new Sound(length);
        var patch = patches.GetValueOrDefault(line.Patch) ?? throw new FormatException($"{score.Name}: there is no patch \"{line.Patch}\"");
        var seed = Dice.Seed(line.Name);
        var hand = new Dice(seed);
        var before = 0.0;
        foreach (var section in score.Sections)
        {
            foreach (var note in section.Notes.GetValueOrDefault(line.Name) ?? [])
            {
                var beat = section.StartBeat + note.Beat;
                var start = score.Tempo.Seconds(score.Swung(beat)) + hand.Next() * LooseSeconds;
                var end = score.Tempo.Seconds(score.Swung(beat + note.Length));
                foreach (var pitch in note.Pitches)
                {
                    var played = new Note(Inside(start), (end - start) * line.Gate, pitch, note.Velocity * (1 + hand.Next() * LooseForce))
                    {
                        From = note.Tied && patch.Glide > 0 ? before : pitch,
                        Syllable = note.Syllable,
                    };
                    Player.Play(patch, played, seed++, sound);
                    before = pitch;
                }
            }
        }

        if (patch.Sings)
        {
            Leveler.Apply(sound);
        }

        if (line.Chorus > 0)
        {
            Chorus.Apply(sound, line.Chorus);
        }

        Thin(sound, line);
        return sound;
    }

    private static void Thin(Sound sound, Line line)
    {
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
        foreach (var section in score.Sections)
        {
            foreach (var hit in section.Drums)
            {
                var seconds = score.Tempo.Seconds(score.Swung(section.StartBeat + hit.Beat));
                var at = Sound.Samples(hit.Drum == "riser" ? seconds - Kit.RiserSeconds : seconds);
                at += at < 0 && score.Loops ? Sound.Samples(Seconds) : 0;
                sound.AddAt(kit.Hit(hit.Drum, take++), at, hit.Velocity, Kit.Place(hit.Drum));
                if (hit.Drum == "kick")
                {
                    kicks.Add(at);
                }
            }
        }

        return sound;
    }

    /// <summary>The line makes room for the kick, which is what lets a full mix breathe.</summary>
    private static void Duck(Sound sound, List<int> kicks, double amount)
    {
        if (amount <= 0)
        {
            return;
        }

        var fall = Sound.Rate * 0.012;
        var rise = Sound.Rate * 0.2;
        kicks.Sort();
        var next = 0;
        var since = double.MaxValue;
        for (var i = 0; i < sound.Length; i++, since++)
        {
            if (next < kicks.Count && i >= kicks[next])
            {
                since = 0;
                next++;
            }

            if (since < rise)
            {
                var share = since < fall ? since / fall : 1 - (since - fall) / (rise - fall);
                var gain = (float)(1 - amount * share * share * (3 - 2 * share));
                sound.Left[i] *= gain;
                sound.Right[i] *= gain;
            }
        }
    }

    private static void Send(Sound dry, Line line, Sound mix, Sound? room, Sound? echo)
    {
        var left = (float)Math.Cos((line.Pan + 1) * Math.PI / 4) * 1.414f * line.Gain;
        var right = (float)Math.Sin((line.Pan + 1) * Math.PI / 4) * 1.414f * line.Gain;
        var (toRoom, toEcho) = ((float)line.Room, (float)line.Echo);
        for (var i = 0; i < dry.Length; i++)
        {
            var (l, r) = (dry.Left[i] * left, dry.Right[i] * right);
            mix.Left[i] += l;
            mix.Right[i] += r;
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
