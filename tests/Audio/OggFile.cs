/*
 * Sums sine waves into a sound, gives both channels the same samples and writes it as a mono Ogg
 * file.
 */
using Tempolane.Songs.Synth;
using Writer = Tempolane.Songs.Output.OggFile;

namespace Tempolane.Tests.Audio;

/// <summary>Writes small sound files for tests.</summary>
internal static class OggFile
{
    public const int SampleRate = Sound.Rate;

    public static void WriteTones(string path, double seconds, float volume, params float[] frequencies)
    {
        var sound = new Sound((int)(seconds * SampleRate));
        for (var i = 0; i < sound.Length; i++)
        {
            // The volume applies to each tone, so three tones at 0.3 can reach 0.9.
            sound.Left[i] = volume * frequencies.Sum(frequency => (float)Math.Sin(2 * Math.PI * frequency * i / SampleRate));
        }

        sound.Left.CopyTo(sound.Right, 0);
        Writer.Write(path, sound, "tones", mono: true);
    }
}
