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

    public void Write(Mixer mixer)
    {
        var (mix, singer) = mixer.Play();
        OggFile.Write(PathOf(""), score.Loops ? LoopFile.Of(mix) : mix, score.Title);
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

    private string PathOf(string kind) => Path.Combine(folder, (score.Bank == null ? "Song_" : "") + score.Name + kind + ".ogg");
}
