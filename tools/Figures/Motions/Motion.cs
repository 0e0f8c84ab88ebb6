namespace Tempolane.Figures;

/// <summary>A pose as three numbers for each control; docs/heroes.md says what they mean.</summary>
internal sealed class KeyPose : Dictionary<string, Vector3>
{
    private static readonly string[] Centred = ["move", "spin", "hips", "pelvis", "chest", "head"];
    private static readonly string[] Paired = ["hand", "wrist", "foot", "toe"];

    /// <summary>Standing, with loose arms.</summary>
    public KeyPose()
    {
        foreach (var control in Centred.Concat(Paired.SelectMany(pair => new[] { pair + "L", pair + "R" })))
        {
            this[control] = default;
        }

        this["handL"] = this["handR"] = new Vector3(46, -108, 14);
    }

    public KeyPose(KeyPose other) : base(other)
    {
    }

    /// <summary>The controls that a word sets: one, both of a pair such as "hands", or none.</summary>
    public string[] ControlsOf(string word) => ContainsKey(word) ? [word]
        : Array.Find(Paired, pair => word == (pair == "foot" ? "feet" : pair + "s")) is { } both ? [both + "L", both + "R"] : [];

    public KeyPose Mirrored()
    {
        var mirrored = new KeyPose();
        foreach (var control in Centred)
        {
            mirrored[control] = this[control] * (control is "move" or "hips" ? new Vector3(-1, 1, 1) : new Vector3(1, -1, -1));
        }

        foreach (var pair in Paired)
        {
            (mirrored[pair + "L"], mirrored[pair + "R"]) = (this[pair + "R"], this[pair + "L"]);
        }

        return mirrored;
    }
}

/// <summary>Key poses in time, joined by curves that never overshoot.</summary>
internal sealed record Motion(string Name, float Length, bool Loops, List<(float Time, KeyPose Pose)> Keys)
{
    private const int SamplesPerUnit = 24;

    public float[] SampleTimes() => Steps(0, Length, (int)MathF.Ceiling(Length * SamplesPerUnit) + 1);

    public KeyPose At(float time)
    {
        var pose = new KeyPose();
        foreach (var control in Keys[0].Pose.Keys)
        {
            // Head and wrists follow the body a moment later, which takes the stiffness out.
            var lag = control is "head" or "wristL" or "wristR" ? 0.06f : control == "chest" ? 0.03f : 0;
            pose[control] = Value(control, Loops ? (time - lag + Length) % Length : Math.Max(0, time - lag * Smooth(Length, Length - 0.3f, time)));
        }

        return pose;
    }

    private Vector3 Value(string control, float time)
    {
        var at = Keys.FindLastIndex(key => key.Time <= time);
        if (at == Keys.Count - 1)
        {
            return Keys[at].Pose[control];
        }

        var (from, to, span) = (Keys[at].Pose[control], Keys[at + 1].Pose[control], Keys[at + 1].Time - Keys[at].Time);
        var t = (time - Keys[at].Time) / span;
        return Vector3.Lerp(from, to, Smooth(0, 1, t)) + span * t * (1 - t) * (Slope(control, at) * (1 - t) - Slope(control, at + 1) * t);
    }

    /// <summary>The harmonic mean of the slopes on both sides: 0 where a value turns or rests.</summary>
    private Vector3 Slope(string control, int key)
    {
        var last = Keys.Count - 1;
        if (!Loops && (key == 0 || key == last))
        {
            return default;
        }

        var (before, after) = (Rate(key == 0 ? last - 1 : key - 1), Rate(key == last ? 0 : key));
        return new Vector3(Mean(before.X, after.X), Mean(before.Y, after.Y), Mean(before.Z, after.Z));

        Vector3 Rate(int from) => (Keys[from + 1].Pose[control] - Keys[from].Pose[control]) / (Keys[from + 1].Time - Keys[from].Time);

        static float Mean(float a, float b) => a * b <= 0 ? 0 : 2 * a * b / (a + b);
    }
}
