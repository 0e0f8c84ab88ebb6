/*
 * Parses motion text into clips whose keys each hold a whole pose. Read cuts comments off each
 * line and hands its words to ReadLine, which fills the pose table or the list of clips; Change
 * builds every new pose from an earlier one. Order in the text matters: a pose must stand above
 * the lines that name it, and a key joins the last clip begun above it.
 */
using System.Globalization;

namespace Tempolane.Figures;

/// <summary>Reads a file of named poses and of clips made of key poses; docs/heroes.md explains the notation.</summary>
internal sealed class MotionReader
{
    private readonly Dictionary<string, KeyPose> _poses = new() { ["stand"] = new KeyPose() };
    private readonly List<Motion> _motions = [];

    public static List<Motion> Read(string path)
    {
        var reader = new MotionReader();
        foreach (var (number, line) in File.ReadLines(path).Index())
        {
            try
            {
                reader.ReadLine(line.Split('#')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries));
            }
            catch (FormatException fault)
            {
                throw new FormatException($"{Path.GetFileName(path)}({number + 1}): {fault.Message}");
            }
        }

        foreach (var motion in reader._motions)
        {
            // Motion looks for the last key at or before a moment, so a clip without a key at 0
            // would have none at its start. A clip with no keys fails here too.
            if (motion.Keys is not [{ Time: 0 }, ..])
            {
                throw new FormatException($"{Path.GetFileName(path)}: the clip {motion.Name} needs a key at 0");
            }

            // Closes the loop with the first pose: keys at 0 and 1.5 in a clip of length 2 gain a
            // third at 2.
            if (motion.Loops && motion.Keys[^1].Time < motion.Length)
            {
                motion.Keys.Add((motion.Length, motion.Keys[0].Pose));
            }
        }

        return reader._motions;
    }

    private static float Number(string word) => float.Parse(word, CultureInfo.InvariantCulture);

    private void ReadLine(string[] words)
    {
        switch (words)
        {
            case []:
                break;
            case ["pose", var name, .. var rest]:
                _poses[name] = Change(_poses["stand"], rest);
                break;
            case ["clip", var name, var length, .. ([] or ["loop"]) and var rest]:
                _motions.Add(new Motion(name, Number(length), rest.Length > 0, []));
                break;
            case [var word, .. var rest] when float.TryParse(word, CultureInfo.InvariantCulture, out var time) && _motions is [.., var motion]:
                // Strictly rising times keep the span between two keys above zero; Motion divides
                // by it.
                if (time > motion.Length || (motion.Keys.Count > 0 && time <= motion.Keys[^1].Time))
                {
                    throw new FormatException("keys must rise and stay within the clip");
                }

                motion.Keys.Add((time, Change(motion.Keys.Count > 0 ? motion.Keys[^1].Pose : _poses["stand"], rest)));
                break;
            default:
                throw new FormatException("expected \"pose NAME ...\", \"clip NAME LENGTH [loop]\" or a key of a clip");
        }
    }

    /// <summary>
    /// Works on a copy, from left to right, so the earlier pose stays intact. A pose name discards
    /// what the words before it set: "handL 0 0 0 stand" gives plain "stand".
    /// </summary>
    private KeyPose Change(KeyPose before, string[] words)
    {
        var pose = new KeyPose(before);
        for (var i = 0; i < words.Length; i++)
        {
            if (words[i] == "mirror")
            {
                pose = pose.Mirrored();
            }
            else if (_poses.TryGetValue(words[i], out var named))
            {
                pose = new KeyPose(named);
            }
            else if (pose.ControlsOf(words[i]) is { Length: > 0 } controls && i + 3 < words.Length)
            {
                var value = new Vector3(Number(words[++i]), Number(words[++i]), Number(words[++i]));
                Array.ForEach(controls, control => pose[control] = value);
            }
            else
            {
                throw new FormatException($"\"{words[i]}\" is neither a pose nor a control with three numbers");
            }
        }

        return pose;
    }
}
