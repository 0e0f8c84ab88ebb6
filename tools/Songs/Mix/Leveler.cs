using Tempolane.Songs.Synth;

namespace Tempolane.Songs.Mix;

/// <summary>Keeps a singer at one distance: vowels and high notes differ in loudness by far more than a mix can bear.</summary>
public static class Leveler
{
    private const double Target = 0.16;

    /// <summary>How much of the difference is taken away.</summary>
    private const double Strength = 0.75;

    public static void Apply(Sound sound)
    {
        const double quietest = 0.008;
        var rise = 1 - Math.Exp(-1 / (0.012 * Sound.Rate));
        var fall = 1 - Math.Exp(-1 / (0.15 * Sound.Rate));
        double level = Target * Target;
        for (var i = 0; i < sound.Length; i++)
        {
            var now = 0.5 * (sound.Left[i] * sound.Left[i] + sound.Right[i] * sound.Right[i]);
            level += (now - level) * (now > level ? rise * 0.5 : fall);
            var gain = (float)Math.Pow(Target / Math.Max(Math.Sqrt(level), quietest), Strength);
            sound.Left[i] *= gain;
            sound.Right[i] *= gain;
        }
    }
}
