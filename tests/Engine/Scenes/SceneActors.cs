/*
 * Components and data classes that the tests name in their XML, built so that loading, binding and
 * copying can be observed. EveryKind and the cues receive values and references, and Holder binds
 * components through a generic base class. Lever raises events that files connect to methods of
 * LabelHolder, which notes each call in Heard.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Tempolane.Tests.Engine;

#pragma warning disable CA1051

public enum Mood { Calm, Wild }

/// <summary>Has a private field of every kind that files can hold.</summary>
public sealed class EveryKind : Component
{
    [FromScene] private bool _flag;
    [FromScene] private int _count = 7;
    [FromScene] private float _rate;
    [FromScene] private string _label;
    [FromScene] private Mood _mood;
    [FromScene] private Color _tint;
    [FromScene] private Vector3 _place;
    [FromScene] private int? _limit;
    [FromScene(Optional = true)] private Curve _curve;
    [FromScene(Optional = true)] private List<float> _steps;
    [FromScene(Optional = true)] private string[] _names;
    [FromScene(Optional = true)] private Dictionary<string, int> _prices;
    [FromScene(Optional = true)] private Cue _cue;
    [FromScene(Optional = true)] private List<Cue> _cues;
    [FromScene(Optional = true)] private SceneObject _thing;
    [FromScene(Optional = true)] private IReadOnlyList<Sticker> _labels;

    /// <summary>
    /// Picks the way to read a field by the type of its SceneField. Colours, lists and objects come
    /// out as text and a curve as its value at 0.5, which makes them easy to compare. A list or
    /// dictionary must be set before it is asked for, since joining null throws.
    /// </summary>
    public object? this[string field] => TypeRegistry.Of(typeof(EveryKind))!.Field(field) switch
    {
        SceneField<bool> f => f.Get(this),
        SceneField<int> f => f.Get(this),
        SceneField<float> f => f.Get(this),
        SceneField<string> f => f.Get(this),
        SceneField<Mood> f => f.Get(this),
        SceneField<Color> f => f.Get(this).ToHex(),
        SceneField<Vector3> f => f.Get(this),
        SceneField<int?> f => f.Get(this),
        SceneField<Curve> f => f.Get(this).Evaluate(0.5f),
        SceneField<List<float>> f => string.Join("|", f.Get(this)),
        SceneField<string[]> f => string.Join("|", f.Get(this)),
        SceneField<Dictionary<string, int>> f => string.Join("|", f.Get(this).Select(pair => $"{pair.Key}={pair.Value}")),
        SceneField<Cue> f => f.Get(this)?.ToString(),
        SceneField<List<Cue>> f => string.Join("|", f.Get(this)),
        SceneField<SceneObject> f => f.Get(this)?.Path,
        SceneField<IReadOnlyList<Sticker>> f => string.Join("|", f.Get(this).Select(label => label.Object.Path)),
        _ => throw new InvalidOperationException(),
    };

    public List<Cue> Cues => _cues;
}

/// <summary>
/// Files set the public fields without [FromScene]: name='bell' reaches Name.
/// </summary>
[SceneData]
public class Cue
{
    public string Name = "";
    public bool Streams;
    public Sticker? Sticker;

    public override string ToString() => $"{Name}{(Streams ? " streamed" : "")}{(Sticker == null ? "" : " for " + Sticker.Object.Path)}";
}

[SceneData]
public sealed class LoudCue : Cue
{
    /// <summary>
    /// Private, so it needs the attribute. A file with volume='0.5' gives "bell at 0.5"; without
    /// it, 1 stays.
    /// </summary>
    [FromScene] private readonly float _volume = 1;

    public override string ToString() => $"{base.ToString()} at {_volume}";
}

public class Sticker : Component
{
    [FromScene] public string Text { get; set; } = "";
}

/// <summary>Generic, so that its fields reach through a closed base class.</summary>
public abstract class Holder<T> : Component where T : Component
{
    /// <summary>
    /// Must be set by a file or found by name, or else the load is a fault; _spare may stay null.
    /// </summary>
    [FromScene] private T _held;
    [FromScene(Optional = true)] private T _spare;

    public T Held => _held;

    public T Spare => _spare;
}

public sealed class LabelHolder : Holder<Sticker>
{
    /// <summary>
    /// Keeps the calls in order. As long as it is empty, the component has not woken.
    /// </summary>
    public List<string> Heard { get; } = [];

    public void Hear() => Heard.Add("nothing");

    public void HearNumber(int number) => Heard.Add($"number {number}");

    public void HearMood(Mood mood) => Heard.Add($"mood {mood}");

    /// <summary>
    /// The default makes a call without a value visible as "value -1".
    /// </summary>
    public void HearValue(float value = -1) => Heard.Add($"value {value}");

    protected override void OnWake() => Heard.Add("wake");
}

public sealed class Lever : Component
{
    /// <summary>
    /// A file names the methods to call, if need be with a fixed argument, as in
    /// pulled='HearNumber(4)'.
    /// </summary>
    [FromScene] public ControlEvent Pulled { get; } = new();

    /// <summary>
    /// Passes its number on to HearValue, while HearMood(wild) gets the value written in the file.
    /// </summary>
    [FromScene] public ControlEvent<float> Moved { get; } = new();
}
