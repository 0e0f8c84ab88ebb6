/*
 * Maps a type to the C# expression for its value kind, or to null if a file cannot hold it. Of
 * tests from the specific to the general, and the order matters, since several tests overlap and
 * the last one takes nearly any class of the project as an asset. Containers call Of again for
 * their items, so kinds nest, and a null from within makes the whole null. TypeWriter puts the
 * result into its fields and methods, and uses IsPlain to choose which parameters a method may
 * have.
 */
using Microsoft.CodeAnalysis;

namespace Tempolane.Generator.Scenes;

/// <summary>Writes the expression that tells the engine how a type's values are read from a file.</summary>
internal static class ValueKinds
{
    private const string Values = "global::Tempolane.Engine.ValueKinds.";

    private static readonly HashSet<string> Simple =
    [
        "Tempolane.Engine.Color", "Tempolane.Engine.Area", "Tempolane.Engine.Curve", "Tempolane.Engine.Gradient",
        "System.Numerics.Vector2", "System.Numerics.Vector3", "System.Numerics.Vector4", "System.Numerics.Quaternion", "System.TimeSpan",
    ];

    /// <summary>None when no file can hold such a value.</summary>
    public static string? Of(ITypeSymbol type)
    {
        // Arrays of more dimensions match nothing below, as they are no named types, and end in
        // null.
        if (type is IArrayTypeSymbol { Rank: 1 } array)
        {
            return Around("Array", array.ElementType);
        }

        if (type.TypeKind == TypeKind.Enum)
        {
            return $"{Values}Enum<{type.FullName()}>()";
        }

        if (IsPlain(type))
        {
            return $"{Values}Simple<{type.FullName()}>()";
        }

        // An interface of the project is read like a reference to a component. The list interfaces
        // are excepted so that they reach the generic cases below. A type parameter bound to
        // components also stops here, before the general case for type parameters.
        if (type.IsComponent() || type.TypeKind == TypeKind.Interface && type is INamedTypeSymbol { Name: not ("IReadOnlyList" or "IEnumerable" or "IList") } && !IsForeign(type))
        {
            return $"{Values}Component<{type.FullName()}>()";
        }

        if (type is ITypeParameterSymbol)
        {
            return $"{Values}Any<{type.Name}>()";
        }

        if (type is not INamedTypeSymbol named)
        {
            return null;
        }

        // Looks up the chain, so that a subclass of PostParameter<float> is found; its kind then
        // wraps the one for float.
        if (type.Bases().OfType<INamedTypeSymbol>().FirstOrDefault(at => at.IsGenericType && at.IsEngine("PostParameter")) is { } parameter)
        {
            var value = parameter.TypeArguments[0];
            return Of(value) is { } kind ? $"{Values}Parameter<{type.FullName()}, {value.FullName()}>({kind})" : null;
        }

        if (named.IsGenericType)
        {
            // The last argument is the item in each case: T of a list, TValue of a dictionary.
            var item = named.TypeArguments[named.TypeArguments.Length - 1];
            switch (named.OriginalDefinition.ToDisplayString())
            {
                case "System.Collections.Generic.List<T>": return Around("List", item);
                case "System.Collections.Generic.IReadOnlyList<T>": return Around("ReadOnlyList", item);
                case "System.Collections.Generic.Dictionary<TKey, TValue>" when named.TypeArguments[0].SpecialType == SpecialType.System_String: return Around("Dictionary", item);
                // Roslyn displays the definition of Nullable as T?, hence the second pattern.
                case "System.Nullable<T>" or "T?": return Around("Nullable", item);
                case "Tempolane.Engine.ControlEvent<T>": return $"{Values}Event<{item.FullName()}>()";
            }
        }

        if (type.IsEngine("SceneObject"))
        {
            return Values + "Object()";
        }

        if (type.IsEngine("ControlEvent"))
        {
            return Values + "Event()";
        }

        // Has to come before the asset test, which a data class would pass too.
        if (type.IsSceneData())
        {
            return $"{Values}Record<{type.FullName()}>()";
        }

        return type.TypeKind == TypeKind.Class && type.SpecialType == SpecialType.None && !IsForeign(type) ? $"{Values}Asset<{type.FullName()}>()" : null;
    }

    /// <summary>
    /// The range relies on the order of the SpecialType enum and covers the eight integer types
    /// from sbyte to ulong; char and decimal lie outside. The annotation is removed so that Curve?
    /// is found as Curve.
    /// </summary>
    public static bool IsPlain(ITypeSymbol type) =>
        type.SpecialType is SpecialType.System_Boolean or SpecialType.System_String or (>= SpecialType.System_SByte and <= SpecialType.System_UInt64)
            or SpecialType.System_Single or SpecialType.System_Double
        || Simple.Contains(type.WithNullableAnnotation(NullableAnnotation.None).ToDisplayString());

    /// <summary>
    /// For a list of int lists, the inner call gives the kind of the int list, which becomes the
    /// argument of the outer one.
    /// </summary>
    private static string? Around(string kind, ITypeSymbol item) => Of(item) is { } inner ? $"{Values}{kind}<{item.FullName()}>({inner})" : null;

    // Types of the platform and of libraries are no assets of ours.
    private static bool IsForeign(ITypeSymbol type)
    {
        // Climbs to the outermost namespace, so System.Collections.Generic is judged as System. A
        // type outside any namespace has an empty name here and does not count as foreign.
        var root = type.ContainingNamespace;
        while (root is { IsGlobalNamespace: false, ContainingNamespace.IsGlobalNamespace: false })
        {
            root = root.ContainingNamespace;
        }

        return root?.Name is "System" or "R3" or "Google" or "SkiaSharp" or "Microsoft" or "SDL";
    }
}
