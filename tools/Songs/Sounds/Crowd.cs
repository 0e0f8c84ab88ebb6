/*
 * Builds crowd noise by scattering many short sounds at random moments and places between left and
 * right. Cheer synthesises each call as a sung note, while Applaud takes its claps from a kit.
 * Both add to what the target already holds, and their dice start from the given seed, so changing
 * the number or order of throws changes the result for the same seed.
 */
using Tempolane.Songs.Synth;

namespace Tempolane.Songs.Sounds;

/// <summary>An audience: many voices that call for a moment, and many hands.</summary>
public static class Crowd
{
    private const int VoicesPerSecond = 26;
    private const int ClapsPerSecond = 75;

    private static readonly string[] Calls = ["e", "ya", "wo", "a", "o"];

    /// <summary>The sound rises and falls over its time, or stays even for a loop; force 1 is a full house.</summary>
    public static void Cheer(Sound into, double seconds, double force, bool even, uint seed)
    {
        var voice = new Patch
        {
            Name = "fan",
            Waves = { new WaveLayer(WaveKind.Saw, 0.5f, 0), new WaveLayer(WaveKind.Noise, 0.35f, 0) },
            Amp = new Envelope(0.12, 0.4, 0.8, 0.4),
            Sings = true,
            Glide = 0.3,
        };
        var dice = new Dice(seed);
        // Ten seconds at force 0.5 get 26 * 10 * 0.5 = 130 voices.
        for (var i = 0; i < VoicesPerSecond * seconds * force; i++)
        {
            var start = dice.Share() * (even ? seconds : seconds - 0.9);
            var pitch = 57 + 17 * dice.Share();
            var call = new Note(0, 0.25 + 0.55 * dice.Share(), pitch, 0.15f + 0.25f * dice.Share())
            {
                From = pitch - 5 * dice.Share(),
                Syllable = Calls[(int)(dice.Share() * 0.999f * Calls.Length)],
            };
            // One patch serves all voices and is changed just before each is played, so these
            // steps must stay in sequence.
            voice.Formant = 0.9 + 0.3 * dice.Share();
            var sound = new Sound(Sound.Samples(1.3));
            Player.Play(voice, call, seed + (uint)i, sound);
            // The swell begins at about 0.37, peaks at 38% of the time and reaches zero at 88%.
            // Without the clamp, later calls would get a negative volume.
            var swell = even ? 1 : Math.Sin(Math.PI * Math.Clamp(start / seconds + 0.12, 0, 1));
            into.AddAt(sound, Sound.Samples(start), (float)(0.3 * swell), dice.Next() * 0.9);
        }
    }

    public static void Applaud(Sound into, double seconds, Kit kit, uint seed)
    {
        var dice = new Dice(seed);
        for (var i = 0; i < ClapsPerSecond * seconds; i++)
        {
            var start = dice.Share() * (seconds - 0.4);
            // Here the peak comes at 40% of the time and silence at 90%.
            var swell = Math.Sin(Math.PI * Math.Clamp(start / seconds + 0.1, 0, 1));
            into.AddAt(kit.Hit("clap", i), Sound.Samples(start), (float)(swell * (0.03 + 0.09 * dice.Share())), dice.Next() * 0.9);
        }
    }
}
