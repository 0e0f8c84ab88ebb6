using Tempolane.Songs.Synth;

namespace Tempolane.Songs.Mix;

/// <summary>Repeats a sound in time with the song, from one side to the other and softer each time.</summary>
public static class Echo
{
    public static Sound Run(Sound dry, double seconds, double feedback)
    {
        var wet = new Sound(dry.Length);
        var delay = Math.Max(Sound.Samples(seconds), 1);
        var (left, right) = (new Filter(), new Filter());
        left.Set(3400, 0.6);
        right.Set(3400, 0.6);
        var keep = (float)feedback;
        for (var i = delay; i < dry.Length; i++)
        {
            var middle = (dry.Left[i - delay] + dry.Right[i - delay]) * 0.5f;
            wet.Left[i] = left.Run(middle + wet.Right[i - delay] * keep, FilterKind.Low);
            wet.Right[i] = right.Run(wet.Left[i - delay] * keep * 1.2f, FilterKind.Low);
        }

        return wet;
    }
}
