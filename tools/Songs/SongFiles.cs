using Tempolane.Songs.Mix;
using Tempolane.Songs.Output;
using Tempolane.Songs.Score;
using Tempolane.Songs.Synth;

namespace Tempolane.Songs;

/// <summary>The files that a score becomes: the song, its singer alone, and the preview of song select.</summary>
public sealed class SongFiles(SongScore score, string folder)
{
    /// <summary>The singer alone is only a guide, so a smaller file does.</summary>
    private const float StemQuality = 0.1f;

    /// <summary>In LUFS. Who browses the songs must not reach for the volume.</summary>
    private const double PreviewLoudness = -13.5;

    /// <summary>Where a loop's second round begins in its file.</summary>
    public const double SeamSeconds = 0.25;

    /// <summary>A loop begins in the echoes of its own end. Out of silence that would click.</summary>
    private const double LoopRise = 0.004;

    public void Write(Mixer mixer)
    {
        var (mix, singer) = mixer.Play();
        OggFile.Write(PathOf(""), score.Loops ? WithSeam(mix) : mix, score.Title);
        if (singer != null)
        {
            OggFile.Write(PathOf("_Voice"), singer, score.Title + " (voice)", StemQuality, mono: true);
        }

        if (score.PreviewSection.Length > 0)
        {
            var start = score.Tempo.Seconds(score.Section(score.PreviewSection).StartBeat);
            var preview = mix.Cut(Sound.Samples(start - 0.3), Sound.Samples(score.PreviewSeconds));
            preview.Fade(0.3, 2);
            preview.Scale(Math.Min(Sound.FromDecibels(PreviewLoudness - Loudness.Of(preview)), (float)Master.Ceiling / preview.Left.Concat(preview.Right).Max(Math.Abs)));
            OggFile.Write(PathOf("_Preview"), preview, score.Title + " (preview)");
        }
    }

    /// <summary>
    /// The coder bends the sound a little at the ends of a file. A loop's file therefore goes on with the beginning, and the
    /// player jumps back in the middle of it. So the file's own beginning is heard only once.
    /// </summary>
    private static Sound WithSeam(Sound loop)
    {
        var file = new Sound(loop.Length + Sound.Samples(2 * SeamSeconds));
        file.Add(loop);
        file.Add(loop, loop.Length);
        file.Fade(LoopRise, 0);
        return file;
    }

    private string PathOf(string kind) => Path.Combine(folder, (score.Bank == null ? "Song_" : "") + score.Name + kind + ".ogg");
}
