using System.Xml.Linq;
using Tempolane.Songs.Synth;

namespace Tempolane.Songs.Output;

/// <summary>
/// The coder bends the sound a little at the ends of a file. A loop's file therefore goes on with the beginning, and the
/// player jumps back in the middle of it. So the file's own beginning is heard only once.
/// </summary>
public static class LoopFile
{
    /// <summary>Where a loop's second round begins in its file.</summary>
    private const double SeamSeconds = 0.25;

    /// <summary>A loop begins in the echoes of its own end. Out of silence that would click.</summary>
    private const double Rise = 0.004;

    public static Sound Of(Sound loop)
    {
        var file = new Sound(loop.Length + Sound.Samples(2 * SeamSeconds));
        for (var at = 0; at < file.Length; at += loop.Length)
        {
            file.Add(loop, at);
        }

        file.Fade(Rise, 0);
        return file;
    }

    /// <summary>Tells the player where to jump.</summary>
    public static void Mark(XElement cue, double loopSeconds) =>
        cue.Add(new XAttribute("loopStart", SeamSeconds), new XAttribute("loopEnd", Math.Round(loopSeconds + SeamSeconds, 6)));
}
