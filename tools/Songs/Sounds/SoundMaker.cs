/*
 * Renders a recipe into a finished sound. Make lays the parts over each other in one long buffer,
 * by way of Play and, for notes, PlayNote; then it adds the room, trims the length and sets the
 * level. The order matters: the room's tail must be there before LastHeard looks for the end, and
 * the level is measured on what is left.
 */
using System.Globalization;
using Tempolane.Songs.Mix;
using Tempolane.Songs.Score;
using Tempolane.Songs.Synth;
using static Tempolane.Songs.Score.TextBlocks;

namespace Tempolane.Songs.Sounds;

/// <summary>Plays the parts of a short sound.</summary>
public sealed class SoundMaker(Dictionary<string, Patch> patches)
{
    private const double RoomSeconds = 0.9;
    private const double LongestSeconds = 16;
    private const double Peak = 0.8;

    /// <summary>What is softer than this at the end is cut off.</summary>
    private const float Silence = 0.0012f;

    private readonly Kit _kit = Kit.Named("festival");

    public Sound Make(SoundRecipe recipe)
    {
        var sound = new Sound(Sound.Samples(LongestSeconds));
        var end = 0.0;
        // The seed comes from the name and goes up by one for each part, so parts differ in their
        // noise but a recipe gets the same seeds on every run.
        var seed = Dice.Seed(recipe.Name);
        foreach (var part in recipe.Parts)
        {
            try
            {
                end = Math.Max(end, Play(part, recipe.Loops, seed++, sound));
            }
            catch (Exception fault) when (fault is FormatException or IndexOutOfRangeException)
            {
                throw new FormatException($"{recipe.Name}, \"{string.Join(' ', part)}\": {(fault is FormatException ? fault.Message : "a word or a number is missing")}", fault);
            }
        }

        if (recipe.Room > 0)
        {
            var wet = new Reverb(RoomSeconds, 0.3).Run(sound);
            sound.Add(wet, 0, (float)recipe.Room);
        }

        // A loop is as long as its parts say, while a single sound may ring on beyond them. A
        // pause at 1 for 0.5 makes no sound, but moves the end to 1.5.
        sound = recipe.Loops ? sound.Wrap(Sound.Samples(end)) : sound.Cut(0, Math.Max(LastHeard(sound), Sound.Samples(end)));
        var peak = Math.Max(sound.Left.Max(Math.Abs), sound.Right.Max(Math.Abs));
        // A peak of 0.4 is doubled to reach 0.8. The floor of 1e-6 keeps a silent sound from
        // dividing by zero.
        sound.Scale((float)(Peak / Math.Max(peak, 1e-6)));
        if (!recipe.Loops)
        {
            sound.Fade(0, 0.004);
        }

        return sound;
    }

    /// <summary>Gives the second at which the part has done its work.</summary>
    private double Play(string[] part, bool loops, uint seed, Sound into)
    {
        if (part[0] == "crowd")
        {
            Crowd.Cheer(into, Number(part[1]), Number(part[2]), even: loops, seed);
            return Number(part[1]);
        }

        if (part[0] == "applause")
        {
            Crowd.Applaud(into, Number(part[1]), _kit, seed);
            return Number(part[1]);
        }

        var start = Number(part[0]);
        switch (part[1])
        {
            case "pause":
                return start + Number(part[2]);
            case "drum":
                // Hit looks at the two lowest bits of the seed, so neighbouring drum parts get
                // different takes.
                into.Add(_kit.Hit(part[2], (int)seed), Sound.Samples(start), Sound.FromDecibels(Number(part[3])));
                return start + 0.1;
            default:
                PlayNote(part, start, seed, into);
                return start + Number(part[3]);
        }
    }

    private void PlayNote(string[] part, double start, uint seed, Sound into)
    {
        var patch = patches.Named(part[1]);
        var pitch = Pitch(part[2]);
        var pan = 0.0;
        // The note starts at 0 because it is played into a buffer of its own, which AddAt then
        // lays at the part's start.
        var note = new Note(0, Number(part[3]), pitch, 1);
        for (var i = 5; i + 1 < part.Length; i += 2)
        {
            switch (part[i])
            {
                case "from": note = note with { From = Pitch(part[i + 1]) }; break;
                case "say": note = note with { Syllable = part[i + 1] }; break;
                case "pan": pan = Number(part[i + 1]) / 100; break;
                default: throw new FormatException($"\"{part[i]}\" is nothing that a part has");
            }
        }

        // The Amp envelope is zero once the release is over: a note of 0.5 with a release of 0.15
        // gets 0.66 seconds.
        var sound = new Sound(Sound.Samples(note.Length + patch.Amp.Release + 0.01));
        Player.Play(patch, note, seed, sound);
        into.AddAt(sound, Sound.Samples(start), Sound.FromDecibels(Number(part[4])), pan);
    }

    private static int LastHeard(Sound sound)
    {
        var last = sound.Length - 1;
        while (last > 0 && Math.Abs(sound.Left[last]) < Silence && Math.Abs(sound.Right[last]) < Silence)
        {
            last--;
        }

        return last + 1;
    }

    /// <summary>"F#5" as a number of semitones, as a keyboard counts them.</summary>
    public static double Pitch(string name)
    {
        // With A as 9, "A4" gives 12 * (4 + 1) + 9 = 69, which Note.Hertz turns into 440. Without
        // an octave int.Parse throws a FormatException, which Make reports with the part.
        var note = Key.NoteName(name, out var length);
        return 12 * (int.Parse(name[length..], CultureInfo.InvariantCulture) + 1) + note;
    }
}
