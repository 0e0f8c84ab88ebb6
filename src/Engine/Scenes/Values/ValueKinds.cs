/*
 * Offers one factory method per kind of value, and kinds nest: List(Nullable(Simple<int>())) reads
 * a list of optional numbers. Kinds without an inner item are mostly shared instances, while those
 * that wrap an item are created on each call. Any decides at run time: enumerations come first,
 * through reflection because its T lacks the constraints of EnumKind, then registered types that
 * are not components, and the rest go to Simple.
 */
namespace Tempolane.Engine;

/// <summary>The kinds of values that files can hold, as the generator puts them together for each field.</summary>
public static class ValueKinds
{
    public static ValueKind<T> Simple<T>() => SimpleKinds.Of<T>();

    public static ValueKind<T> Enum<T>() where T : struct, Enum => EnumKind<T>.Only;

    public static ValueKind<T?> Nullable<T>(ValueKind<T> item) where T : struct => new NullableKind<T>(item);

    /// <summary>
    /// The list goes into the field without another copy, which works because ListKind passes a
    /// fresh one each time.
    /// </summary>
    public static ValueKind<List<T>> List<T>(ValueKind<T> item) => new ListKind<List<T>, T>(item, static list => list);

    public static ValueKind<IReadOnlyList<T>> ReadOnlyList<T>(ValueKind<T> item) => new ListKind<IReadOnlyList<T>, T>(item, static list => list);

    public static ValueKind<T[]> Array<T>(ValueKind<T> item) => new ListKind<T[], T>(item, static list => [.. list]);

    public static ValueKind<Dictionary<string, T>> Dictionary<T>(ValueKind<T> item) => new DictionaryKind<T>(item);

    public static ValueKind<TParameter> Parameter<TParameter, T>(ValueKind<T> item) where TParameter : PostParameter<T>, new() => new ParameterKind<TParameter, T>(item);

    public static ValueKind<SceneObject> Object() => ObjectKind.Only;

    public static ValueKind<T> Component<T>() where T : class => ComponentKind<T>.Only;

    public static ValueKind<T> Asset<T>() where T : class => AssetKind<T>.Only;

    public static ValueKind<T> Record<T>() => RecordKind<T>.Only;

    /// <summary>For a field whose type is a type parameter: an enumeration, a data class or a plain value.</summary>
    public static ValueKind<T> Any<T>() =>
        typeof(T).IsEnum ? (ValueKind<T>)Activator.CreateInstance(typeof(EnumKind<>).MakeGenericType(typeof(T)))!
        : TypeRegistry.Of(typeof(T)) is { IsComponent: false } ? Record<T>()
        : Simple<T>();

    public static ValueKind<ControlEvent> Event() => EventKind.Only;

    public static ValueKind<ControlEvent<T>> Event<T>() => EventKind<T>.Only;
}
