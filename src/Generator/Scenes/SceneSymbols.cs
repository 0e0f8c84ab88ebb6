/*
 * Decides how the scene generator sees Roslyn symbols: which types count as components or data
 * classes, which members a scene file fills, and what generated code calls each type. The type
 * tests rest on Bases, which walks a class chain upwards, so a property of a base class holds for
 * its subclasses too. Attributes and engine types are matched by name, without loading the engine
 * itself. TypeWriter and ValueKinds ask the questions; SceneTypeGenerator shares the naming of
 * generated namespaces, so that a registry and the descriptions it points to agree.
 */
using Microsoft.CodeAnalysis;

namespace Tempolane.Generator.Scenes;

/// <summary>Which classes and members the scene files may name.</summary>
internal static class SceneSymbols
{
    public const string Engine = "Tempolane.Engine";

    public static bool IsEngine(this ITypeSymbol type, string name) => type.Name == name && type.ContainingNamespace?.ToDisplayString() == Engine;

    /// <summary>
    /// The engine's Component itself passes too, because the chain starts at the type. A type
    /// parameter has no such chain, so its constraints are asked instead, recursively: with T : U
    /// and U : Component, T passes.
    /// </summary>
    public static bool IsComponent(this ITypeSymbol type) => type.Bases().Any(at => at.IsEngine("Component"))
        || (type as ITypeParameterSymbol)?.ConstraintTypes.Any(IsComponent) == true;

    public static bool IsSceneData(this ITypeSymbol type) => type.Bases().Any(at => at.Has("SceneDataAttribute"));

    public static bool Has(this ISymbol symbol, string attribute) => symbol.GetAttributes().Any(mark => mark.AttributeClass?.Name == attribute);

    /// <summary>
    /// Yields the type itself first and ends after the topmost base. Interfaces are not part of the
    /// chain.
    /// </summary>
    public static IEnumerable<ITypeSymbol> Bases(this ITypeSymbol type)
    {
        for (ITypeSymbol? at = type; at != null; at = at.BaseType)
        {
            yield return at;
        }
    }

    /// <summary>Marked members, and in data classes also the public ones that can be set.</summary>
    public static bool IsFromScene(this ISymbol member)
    {
        if (member.IsStatic || member.IsImplicitlyDeclared || member is not (IFieldSymbol { IsConst: false } or IPropertySymbol { IsIndexer: false }))
        {
            return false;
        }

        return member.Has("FromSceneAttribute") || member.IsOpenData();
    }

    /// <summary>
    /// Marked members are kept out because the mark has its own rule for optional values, while
    /// open data is optional throughout. An override is skipped, since the base class's description
    /// already lists the property.
    /// </summary>
    public static bool IsOpenData(this ISymbol member) =>
        member.DeclaredAccessibility == Accessibility.Public && !member.Has("FromSceneAttribute") && member.ContainingType.IsSceneData()
        && member is IFieldSymbol { IsReadOnly: false } or IPropertySymbol { SetMethod.DeclaredAccessibility: Accessibility.Public, GetMethod: not null, IsOverride: false };

    /// <summary>Can be named from everywhere in its assembly.</summary>
    public static bool IsVisible(this ITypeSymbol type) => type switch
    {
        IArrayTypeSymbol array => array.ElementType.IsVisible(),
        ITypeParameterSymbol => true,
        INamedTypeSymbol named => named.DeclaredAccessibility is Accessibility.Public or Accessibility.Internal or Accessibility.ProtectedOrInternal
            && named.TypeArguments.All(IsVisible)
            && (named.ContainingType == null || named.ContainingType.IsVisible()),
        _ => false,
    };

    /// <summary>
    /// A public class nested in an internal one is not public, so the outer classes are asked as
    /// well.
    /// </summary>
    public static bool IsPublic(this ITypeSymbol type) =>
        type.DeclaredAccessibility == Accessibility.Public && (type.ContainingType == null || type.ContainingType.IsPublic());

    /// <summary>The name that files use: the short one, with the outer class for a nested class.</summary>
    public static string SceneName(this ITypeSymbol type) => type.ContainingType == null ? type.Name : type.ContainingType.SceneName() + "." + type.Name;

    public static string FullName(this ITypeSymbol type) => type.ToDisplayString(SymbolDisplayFormat.FullyQualifiedFormat);

    /// <summary>
    /// Each character that is no letter or digit becomes an underscore: My.Game-1 gives a namespace
    /// ending in My_Game_1.
    /// </summary>
    public static string GeneratedSpace(string? assembly) =>
        "Tempolane.Generated." + new string((assembly ?? "None").Select(letter => char.IsLetterOrDigit(letter) ? letter : '_').ToArray());

    /// <summary>The generated class that describes a type; for a generic one with its arguments.</summary>
    public static string Description(this INamedTypeSymbol type)
    {
        var arguments = type.IsGenericType ? "<" + string.Join(", ", type.TypeArguments.Select(FullName)) + ">" : "";
        return $"global::{GeneratedSpace(type.ContainingAssembly.Name)}.{type.DescriptionName()}{arguments}";
    }

    /// <summary>
    /// Outer.Inner gives Of_Outer_Inner, and Pair with two type arguments gives Of_Pair_2. The
    /// count keeps Pair and a generic Pair apart.
    /// </summary>
    public static string DescriptionName(this INamedTypeSymbol type) =>
        "Of_" + type.SceneName().Replace('.', '_') + (type.IsGenericType ? "_" + type.TypeArguments.Length : "");
}
