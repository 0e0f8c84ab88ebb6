namespace Vay;

/// <summary>A value that one part of the game sets and another takes exactly once.</summary>
public interface IVolatilityProperty<T>
{
    /// <summary>Looks at the value without taking it.</summary>
    T Value { get; set; }

    /// <summary>Takes the value; what remains is the value of the beginning.</summary>
    T Get();
}

public sealed class VolatilityProperty<T>(T defaultValue = default!) : IVolatilityProperty<T>
{
    public T DefaultValue { get; set; } = defaultValue;

    public T Value { get; set; } = defaultValue;

    public T Get()
    {
        var value = Value;
        Value = DefaultValue;
        return value;
    }
}

/// <summary>Starts over with a new object each time, so that what was taken is never shared.</summary>
public sealed class AutoCreateVolatilityProperty<T> : IVolatilityProperty<T>
    where T : new()
{
    public T Value { get; set; } = new();

    public T Get()
    {
        var value = Value;
        Value = new T();
        return value;
    }
}
