namespace Tempolane.Engine;

/// <summary>One way to call a method from a file: with nothing, or with one value.</summary>
public sealed class SceneMethod(ValueKind? argument, Action<object, object?> call)
{
    internal ValueKind? Argument { get; } = argument;

    internal void Call(object target, object? value) => call(target, value);
}
