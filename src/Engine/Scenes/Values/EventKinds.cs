/*
 * Turns handler text from files into calls on components, and carries those calls along when
 * objects are copied. Reading splits the text, finds a target and a method form for each piece,
 * and wraps the calls in a new event, from which Merge moves them into the event that the control
 * already holds. CallReader does the parsing and lookup for both kinds, which differ in whether
 * they hand it the type of a control's value. Targets are found while reading, so a SceneCall
 * later goes straight to its component.
 */
using System.Text.RegularExpressions;

namespace Tempolane.Engine;

/// <summary>A control's event handlers, such as clicked="OpenMenu". The control keeps its own event object and its listeners.</summary>
internal sealed class EventKind : ValueKind<ControlEvent>
{
    public static readonly EventKind Only = new();

    internal override bool Merges => true;

    internal override ControlEvent Read(FileReading at, string text) => new() { FileCalls = CallReader.Read(at, text, null) };

    internal override ControlEvent Copy(ControlEvent value) => new() { FileCalls = CallReader.Copy(value?.FileCalls) };

    internal override ControlEvent Merge(ControlEvent? old, ControlEvent value)
    {
        // Calls are replaced, not appended, so "none" clears those set before. A control without
        // an event object takes the new one whole.
        old ??= value;
        old.FileCalls = value.FileCalls;
        return old;
    }
}

/// <summary>As <see cref="EventKind"/>, for controls that have a value to give.</summary>
internal sealed class EventKind<T> : ValueKind<ControlEvent<T>>
{
    public static readonly EventKind<T> Only = new();

    internal override bool Merges => true;

    internal override ControlEvent<T> Read(FileReading at, string text) => new() { FileCalls = CallReader.Read(at, text, typeof(T)) };

    internal override ControlEvent<T> Copy(ControlEvent<T> value) => new() { FileCalls = CallReader.Copy(value?.FileCalls) };

    internal override ControlEvent<T> Merge(ControlEvent<T>? old, ControlEvent<T> value)
    {
        old ??= value;
        old.FileCalls = value.FileCalls;
        return old;
    }
}

/// <summary>
/// Reads "Method", "Method(5)", "Target.Method" and several of them with semicolons.
/// Without a target, the nearest component that has the method is meant: on the same object first, then upwards.
/// </summary>
internal static partial class CallReader
{
    /// <summary>
    /// Its one argument is a bool, so a control that gives a bool can pass it on, and
    /// "Panel.SetActive(false)" works too.
    /// </summary>
    private static readonly SceneMethod SwitchObject = new(SimpleKinds.Of<bool>(), static (target, on) => ((Component)target).Object.SetActive((bool)on!));

    public static SceneCall[] Read(FileReading at, string text, Type? value) => text == "none" ? []
        : [.. text.Split(';', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries).Select(call => ReadOne(at, call, value))];

    /// <summary>
    /// Must run while SceneCopy has CopiedTo set: a target inside the copied tree becomes its copy,
    /// one outside stays shared.
    /// </summary>
    public static SceneCall[] Copy(SceneCall[]? calls) => calls is { Length: > 0 } ? Array.ConvertAll(calls, call => call.Copy()) : [];

    private static SceneCall ReadOne(FileReading at, string text, Type? value)
    {
        var match = Form().Match(text);
        if (!match.Success)
        {
            throw SimpleKinds.No(text, "a call such as Method, Target.Method or Target.Method(5)");
        }

        var name = match.Groups["method"].Value;
        var constant = match.Groups["constant"];
        var (target, methods) = Find(at, match.Groups["target"].Value, name);
        // Empty parentheses count as no constant, so "Close()" is read like "Close".
        if (constant.Success && constant.Value.Length > 0)
        {
            var method = Array.Find(methods, form => form.Argument != null) ?? throw new FormatException($"{target.GetType().Name}.{name} takes no value");
            return new SceneCall(target, method, method.Argument!.ReadBoxed(at, constant.Value.Trim().Trim('\'')), false);
        }

        // The form that takes the control's value wins over the plain one, which serves only when
        // no form fits.
        if (value != null && Array.Find(methods, form => form.Argument != null && Takes(form.Argument.Type, value)) is { } passing)
        {
            return new SceneCall(target, passing, null, true);
        }

        var plain = Array.Find(methods, form => form.Argument == null)
            ?? throw new FormatException($"{target.GetType().Name}.{name} wants a {methods[0].Argument!.Type.Name}; write {name}(value)");
        return new SceneCall(target, plain, null, false);
    }

    private static (Component Target, SceneMethod[] Methods) Find(FileReading at, string target, string name)
    {
        if (target.Length == 0)
        {
            // The owner itself is skipped, so a control's event cannot land on its own method of
            // that name unless a target is written.
            for (var above = at.Owner?.Transform; above != null; above = above.Parent)
            {
                if (On(above.Object, name, but: at.Owner) is { } found)
                {
                    return found;
                }
            }

            throw new FormatException($"no component here or above has a public method {name} that takes nothing or one plain value");
        }

        var targetObject = at.Find(target, _ => true);
        // A component's own SetActive comes first. The Transform stands in for the object because
        // a call needs a component as target.
        return On(targetObject, name, but: null) ?? (name == nameof(SceneObject.SetActive) ? (targetObject.Transform, [SwitchObject])
            : throw new FormatException($"{targetObject.Path} has no public method {name} that takes nothing or one plain value"));
    }

    private static (Component, SceneMethod[])? On(SceneObject sceneObject, string name, Component? but)
    {
        foreach (var component in sceneObject.Components)
        {
            // The first component with the name decides, even if a later one has a better fitting
            // form.
            if (component != but && component.SceneType?.Methods(name) is { } methods)
            {
                return (component, methods);
            }
        }

        return null;
    }

    /// <summary>
    /// Unequal types pass here because SceneCall converts on each run: a float 2.6 reaches an int
    /// method as 3.
    /// </summary>
    private static bool Takes(Type wanted, Type value) => wanted == value
        || (wanted.IsPrimitive && value.IsPrimitive && wanted != typeof(bool) && value != typeof(bool)) || (wanted.IsEnum && value == typeof(int));

    /// <summary>
    /// The target runs to the last dot before the method, so "Body/Label.Show(1.5)" gives
    /// "Body/Label", "Show" and "1.5".
    /// </summary>
    [GeneratedRegex(@"^(?:(?<target>[^()]+)\.)?(?<method>\w+)\s*(?:\((?<constant>.*)\))?$")]
    private static partial Regex Form();
}
