/*
 * Turns the text of animator transitions into tests and checks them against an animator's current
 * parameter values. Both sides know a parameter only by Animator.Hash of its name, and each value
 * is a float, with 0 for false and 1 for a set bool or trigger. Animator declares its layers'
 * parameters, resets them to their defaults when it starts over, and changes them through Set.
 * Open then decides whether a transition may be taken.
 */
using System.Globalization;

namespace Tempolane.Engine;

/// <summary>One test of one parameter.</summary>
internal readonly record struct AnimatorCondition(int Parameter, string Test, float Value)
{
    /// <summary>
    /// Two-character tests come first: with "&gt;" ahead of "&gt;=", "Count&gt;=2" would be split
    /// before "=2", which is no number.
    /// </summary>
    private static readonly string[] Tests = ["==", "!=", ">=", "<=", ">", "<"];

    public static AnimatorCondition Parse(string text)
    {
        foreach (var test in Tests)
        {
            var at = text.IndexOf(test, StringComparison.Ordinal);
            // At 0 there would be no name before the test.
            if (at > 0)
            {
                return new AnimatorCondition(Animator.Hash(text[..at].Trim()), test, float.Parse(text[(at + test.Length)..], CultureInfo.InvariantCulture));
            }
        }

        return text.StartsWith('!') ? new AnimatorCondition(Animator.Hash(text[1..].Trim()), "==", 0) : new AnimatorCondition(Animator.Hash(text), "!=", 0);
    }

    public bool Holds(float value) => Test switch
    {
        "==" => value == Value,
        "!=" => value != Value,
        ">=" => value >= Value,
        "<=" => value <= Value,
        ">" => value > Value,
        _ => value < Value,
    };
}

/// <summary>The current values of an animator's parameters. A trigger is reset by the first transition that uses it.</summary>
internal sealed class AnimatorValues
{
    private readonly List<Entry> _entries = [];

    public float this[int name] => Find(name)?.Value ?? 0;

    /// <summary>False when nothing changed.</summary>
    public bool Set(int name, float value, bool isTrigger = false)
    {
        // An unknown name reads as 0, so setting it to 0 adds no entry.
        if (this[name] == value)
        {
            return false;
        }

        var entry = FindOrAdd(name);
        entry.Value = value;
        entry.IsTrigger = isTrigger;
        return true;
    }

    /// <summary>Makes room for the parameters that a layer's transitions test, so that playing allocates nothing.</summary>
    public void Declare(AnimatorLayer layer)
    {
        foreach (var way in layer.States.SelectMany(state => state.Transitions).Concat(layer.FromAny))
        {
            foreach (var condition in way.Conditions)
            {
                FindOrAdd(condition.Parameter);
            }
        }
    }

    public void Reset(List<AnimatorParameter>? defaults)
    {
        foreach (var entry in _entries)
        {
            entry.Value = 0;
            entry.IsTrigger = false;
        }

        // Null defaults give an empty span, leaving every value at 0.
        foreach (var parameter in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(defaults))
        {
            Set(Animator.Hash(parameter.Name), parameter.Value);
        }
    }

    /// <summary>
    /// Uses up triggers when it returns true, so ask only when the transition can be taken. Without
    /// conditions it is true at once.
    /// </summary>
    public bool Open(AnimatorTransition way)
    {
        foreach (var condition in way.Conditions)
        {
            if (!condition.Holds(this[condition.Parameter]))
            {
                return false;
            }
        }

        // A second pass, so that a failed test costs no trigger: "Jump & Count>2" with Count at 2
        // leaves Jump set.
        foreach (var condition in way.Conditions)
        {
            if (Find(condition.Parameter) is { IsTrigger: true } trigger)
            {
                trigger.Value = 0;
            }
        }

        return true;
    }

    private Entry FindOrAdd(int name)
    {
        if (Find(name) is not { } entry)
        {
            _entries.Add(entry = new Entry { Name = name });
        }

        return entry;
    }

    private Entry? Find(int name)
    {
        foreach (var entry in _entries)
        {
            if (entry.Name == name)
            {
                return entry;
            }
        }

        return null;
    }

    /// <summary>
    /// A class, so that changes made through Find reach the entry in the list.
    /// </summary>
    private sealed class Entry
    {
        public int Name;
        public float Value;
        public bool IsTrigger;
    }
}
