using Tempolane.Songs.Synth;

namespace Tempolane.Songs.Mix;

/// <summary>Keeps a singer at one distance: vowels and high notes differ in loudness by far more than a mix can bear.</summary>
public static class Leveler
{
    private const double Target = 0.16;

    /// <summary>How much of the difference is taken away.</summary>
    private const double Strength = 0.75;

    /// <summary>Rests leave the level where it is; turned up in them, the next phrase would begin with a shout.</summary>
    private const double Rest = 0.015;

    /// <summary>How far it listens ahead, to be there when a note begins.</summary>
    private const double AheadSeconds = 0.02;

    public static void Apply(Sound sound)
    {
        var near = Share(0.006);
        var rise = Share(0.012);
        var fall = Share(0.15);
        var ahead = Sound.Samples(AheadSeconds);
        double level = Target * Target, power = 0;
        for (var i = -ahead; i < sound.Length; i++)
        {
            var heard = Math.Min(i + ahead, sound.Length - 1);
            power += (0.5 * (sound.Left[heard] * sound.Left[heard] + sound.Right[heard] * sound.Right[heard]) - power) * near;
            if (power > Rest * Rest)
            {
                level += (power - level) * (power > level ? rise : fall);
            }

            if (i >= 0)
            {
                var gain = (float)Math.Pow(Target / Math.Sqrt(level), Strength);
                sound.Left[i] *= gain;
                sound.Right[i] *= gain;
            }
        }
    }

    private static double Share(double seconds) => 1 - Math.Exp(-1 / (seconds * Sound.Rate));
}
