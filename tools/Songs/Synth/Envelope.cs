namespace Tempolane.Songs.Synth;

/// <summary>Attack, decay, sustain and release, with the curved falls of real instruments.</summary>
public readonly record struct Envelope(double Attack, double Decay, double Sustain, double Release)
{
    /// <summary>The level at a time after the start of a note that is held for a while.</summary>
    public double At(double time, double held) =>
        time < held ? Held(time) : Held(held) * Fall((time - held) / Math.Max(Release, 1e-4));

    private double Held(double time)
    {
        if (time < Attack)
        {
            return Math.Sin(time / Attack * Math.PI / 2);
        }

        return Decay <= 0 ? Sustain : Sustain + (1 - Sustain) * Math.Exp(-(time - Attack) / Decay * 3);
    }

    private static double Fall(double share) => share >= 1 ? 0 : (Math.Exp(-4.5 * share) - 0.0111) / 0.9889;
}
