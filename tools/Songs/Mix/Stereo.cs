using Tempolane.Songs.Synth;

namespace Tempolane.Songs.Mix;

/// <summary>How wide a mix stands.</summary>
public static class Stereo
{
    /// <summary>Below this bass and kick stay in the middle.</summary>
    private const double LowestHertz = 300;
    private const float Amount = 0.4f;

    /// <summary>Raises what differs between the sides; whoever sings in the middle stays there.</summary>
    public static void Widen(Sound mix)
    {
        var above = new Filter();
        above.Set(LowestHertz, 0.6);
        for (var i = 0; i < mix.Length; i++)
        {
            var side = above.Run((mix.Left[i] - mix.Right[i]) * 0.5f, FilterKind.High) * Amount;
            mix.Left[i] += side;
            mix.Right[i] -= side;
        }
    }
}
