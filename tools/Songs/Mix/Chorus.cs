using Tempolane.Songs.Synth;

namespace Tempolane.Songs.Mix;

/// <summary>Adds a copy that drifts in time, differently left and right, which makes a sound wide and soft.</summary>
public static class Chorus
{
    public static void Apply(Sound sound, double amount)
    {
        Side(sound.Left, amount, 0);
        Side(sound.Right, amount, Math.PI / 2);
    }

    private static void Side(float[] samples, double amount, double turn)
    {
        var dry = (float[])samples.Clone();
        for (var i = 1200; i < samples.Length; i++)
        {
            var delay = Sound.Rate * (0.0125 + 0.0042 * Math.Sin(2 * Math.PI * 0.63 * i / Sound.Rate + turn));
            var at = i - delay;
            var index = (int)at;
            var share = (float)(at - index);
            var late = dry[index] * (1 - share) + dry[index + 1] * share;
            samples[i] = (dry[i] + late * (float)amount) / (1 + (float)amount * 0.5f);
        }
    }
}
