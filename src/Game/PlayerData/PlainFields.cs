using System.Collections.Concurrent;
using System.Reflection;

namespace Vay;

/// <summary>Which fields of a type are kept, looked up once a type.</summary>
internal static class PlainFields
{
    private static readonly ConcurrentDictionary<Type, FieldInfo[]> Known = new();

    public static FieldInfo[] Of(Type type) => Known.GetOrAdd(type, Find);

    /// <summary>The type of the items of a list or an array, otherwise null.</summary>
    public static Type? ItemOf(Type type)
        => type.IsArray ? type.GetElementType()
            : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0]
            : null;

    private static FieldInfo[] Find(Type type)
    {
        const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly;
        var inherited = type.BaseType is { } parent && parent != typeof(object) ? Of(parent) : [];
        return [.. inherited, .. type.GetFields(own).Where(field => !field.IsInitOnly).OrderBy(field => field.MetadataToken)];
    }
}
