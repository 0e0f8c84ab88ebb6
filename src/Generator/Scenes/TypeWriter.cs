/*
 * Turns one class symbol into the source of its static description class. The static Write sorts
 * out types that need none or cannot have one; for the rest, an instance collects text in its
 * builders while it walks the members, and then joins them in one template. Each field is reached
 * by the cheapest way that compiles: ordinary code, ordinary code nested in the class itself, or
 * an unsafe accessor. Methods are written for components alone, in the forms that take no value or
 * one. Problems gather beside the code, so that one bad field does not stop the others.
 */
using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Tempolane.Generator.Scenes;

/// <summary>Writes the class that describes one component or data class: its fields with their getters and setters, its methods, how to make one.</summary>
internal sealed class TypeWriter
{
    private readonly INamedTypeSymbol _type;
    private readonly string _name;
    /// <summary>
    /// Extern declarations for members that ordinary code cannot reach; they end up in the
    /// description class.
    /// </summary>
    private readonly StringBuilder _accessors = new();

    /// <summary>Accessors inside the class itself.</summary>
    private readonly StringBuilder _inside = new();
    private readonly bool _canWriteInside;
    private readonly StringBuilder _fields = new();
    private readonly StringBuilder _methods = new();
    private readonly List<string> _problems = [];

    private TypeWriter(INamedTypeSymbol type)
    {
        _type = type;
        _name = type.FullName();
        // Inside writes one namespace block with one plain partial class in it. A nested or
        // generic class, a struct, a record or a class without a namespace would not fit that
        // text. One part with the partial keyword is proof enough, because C# demands it on all
        // parts.
        _canWriteInside = type is { ContainingType: null, IsGenericType: false, IsValueType: false, IsRecord: false, ContainingNamespace.IsGlobalNamespace: false }
            && type.DeclaringSyntaxReferences.Any(part => part.GetSyntax() is TypeDeclarationSyntax declaration && declaration.Modifiers.Any(SyntaxKind.PartialKeyword));
    }

    public static TypeModel? Write(INamedTypeSymbol type)
    {
        // Tells a mistake from a class that is no concern of scenes: without any marked member,
        // the type is passed over silently.
        var marked = type.GetMembers().Any(member => member.Has("FromSceneAttribute"));
        if (!type.IsComponent() && !type.IsSceneData())
        {
            return marked ? Problem(type, $"{type.Name} has fields marked [FromScene], but is neither a component nor marked [SceneData]") : null;
        }

        if (!type.IsVisible())
        {
            return marked ? Problem(type, $"{type.Name} is private, so that no scene file can name it: make it internal") : null;
        }

        // Component passes the test above but is the root of the chain, so it gets no description,
        // and its direct subclasses get null as their base.
        return type.IsEngine("Component") ? null : new TypeWriter(type).Write();
    }

    /// <summary>
    /// The empty name keeps the model out of the registry, and the empty code keeps a source from
    /// being added.
    /// </summary>
    private static TypeModel Problem(INamedTypeSymbol type, string text) => At(type, "", "", text);

    private static TypeModel At(INamedTypeSymbol type, string name, string code, string problems)
    {
        var place = type.Locations[0].GetLineSpan();
        return new TypeModel(name, type.DescriptionName(), code, place.Path, place.StartLinePosition.Line, problems);
    }

    private TypeModel Write()
    {
        // GetMembers returns what this class declares itself. Inherited members are found through
        // the description of the base class, so they are not repeated here.
        foreach (var member in _type.GetMembers().Where(SceneSymbols.IsFromScene))
        {
            WriteField(member);
        }

        if (_type.IsComponent())
        {
            foreach (var method in _type.GetMembers().OfType<IMethodSymbol>())
            {
                WriteMethod(method);
            }
        }

        // The base is given as a lambda, so that its description is not touched while this one is
        // being created. For a generic base the name includes the arguments in use here.
        var @base = _type.BaseType is { } above && (above.IsComponent() || above.IsSceneData()) && !above.IsEngine("Component") && above.IsVisible()
            ? $"() => {above.Description()}.Type"
            : "null";
        var parameters = _type.IsGenericType ? "<" + string.Join(", ", _type.TypeParameters.Select(parameter => parameter.Name)) + ">" : "";
        // Fields and Methods are handed over as delegates, not as finished arrays. The description
        // is public only if the class is public all the way out, since a public member may not
        // expose a less visible type.
        var code = $$"""
            #nullable disable
            #pragma warning disable
            using System.Runtime.CompilerServices;
            namespace {{SceneSymbols.GeneratedSpace(_type.ContainingAssembly.Name)}}
            {
            {{(_type.IsPublic() ? "public" : "internal")}} static class {{_type.DescriptionName()}}{{parameters}} {{string.Join(" ", _type.TypeParameters.Select(Constraint))}}
            {
                [global::System.ComponentModel.EditorBrowsable(global::System.ComponentModel.EditorBrowsableState.Never)]
                public static global::Tempolane.Engine.SceneType Type { get; } = new("{{_type.SceneName()}}", typeof({{_name}}), {{@base}}, {{Maker()}}, Fields, Methods);

                private static global::Tempolane.Engine.SceneField[] Fields() =>
                [
            {{_fields}}    ];

                private static global::Tempolane.Engine.SceneMethod[] Methods(string name) => name switch
                {
            {{_methods}}        _ => null,
                };

            {{_accessors}}}
            }
            {{Inside()}}
            """;
        // A name in a scene file has no type arguments, so a generic class goes without one. Its
        // code is still written, because a subclass refers to this description as its base.
        return At(_type, _type.IsGenericType ? "" : _type.SceneName(), code, string.Join("\n", _problems));
    }

    /// <summary>
    /// A class nested in the user's own class may use its private members, which is what makes
    /// ordinary code possible for them. Nothing is written when no member needed it.
    /// </summary>
    private string Inside() => _inside.Length == 0 ? "" : $$"""
        namespace {{_type.ContainingNamespace.ToDisplayString()}}
        {
            partial class {{_type.Name}}
            {
                [global::System.ComponentModel.EditorBrowsable(global::System.ComponentModel.EditorBrowsableState.Never)]
                internal static class SceneAccess
                {
        {{_inside}}        }
            }
        }
        """;

    private string Maker()
    {
        // A struct can be made with new in any case. A class needs a parameterless constructor
        // that generated code in the same assembly may call.
        var hasPlainConstructor = _type.IsValueType || _type.InstanceConstructors.Any(constructor => constructor.Parameters.Length == 0
            && constructor.DeclaredAccessibility is Accessibility.Public or Accessibility.Internal or Accessibility.ProtectedOrInternal);
        // Required members, inherited ones too, forbid a bare new().
        var isRequiring = _type.Bases().SelectMany(at => at.GetMembers()).Any(member => member is IFieldSymbol { IsRequired: true } or IPropertySymbol { IsRequired: true });
        // The text null stands wherever the expression would not compile, so the description says
        // that the type cannot be made this way.
        return _type.IsAbstract || !hasPlainConstructor || isRequiring ? "null" : $"static () => new {_name}()";
    }

    private void WriteField(ISymbol member)
    {
        // IsFromScene lets through only fields and properties, so the cast holds.
        var type = (member as IFieldSymbol)?.Type ?? ((IPropertySymbol)member).Type;
        var isOpenData = member.IsOpenData();
        if (!type.IsVisible())
        {
            _problems.Add($"The type of {_type.Name}.{member.Name} is private, so that no scene file can fill it: make it internal");
            return;
        }

        // Nobody asked for an unmarked public member by name, so one without a kind is left out
        // quietly. A marked one was asked for, so it is an error.
        if (ValueKinds.Of(type) is not { } kind)
        {
            if (!isOpenData)
            {
                _problems.Add($"No file can hold a value for {_type.Name}.{member.Name}, which is a {type.ToDisplayString()}");
            }

            return;
        }

        // A data class's public members and value types have their defaults; so does what the code itself calls nullable.
        var mark = member.GetAttributes().FirstOrDefault(attribute => attribute.AttributeClass?.Name == "FromSceneAttribute");
        var isOptional = isOpenData || type.IsValueType || type.NullableAnnotation == NullableAnnotation.Annotated
            || mark?.NamedArguments.Any(argument => argument is { Key: "Optional", Value.Value: true }) == true;
        // An unfinished constructor call: each branch below adds the accessors and the closing
        // bracket. The branches are tried in order, ordinary code first, then the getter and
        // setter, then the stored field.
        var start = $"        new global::Tempolane.Engine.SceneField<{type.FullName()}>(\"{member.Name}\", {(isOptional ? "true" : "false")}, {kind}, ";

        if (WritePlain(member, type.FullName(), start))
        {
            return;
        }

        // The compiler links the hidden field of an automatic property to that property. Without
        // such a field, the property runs code of its own, and only its two methods can be used.
        if (member is IPropertySymbol property && property.ContainingType.GetMembers().OfType<IFieldSymbol>().All(field => !SymbolEqualityComparer.Default.Equals(field.AssociatedSymbol, property)))
        {
            // Reached by marked properties only, since open data has both methods by definition.
            if (property.GetMethod == null || property.SetMethod == null)
            {
                _problems.Add($"{_type.Name}.{member.Name} needs a getter and a setter, or no [FromScene]");
                return;
            }

            _fields.Append($"{start}static o => {Call("get_", "")}, static (o, v) => {Call("set_", ", v")}),\n");
            Accessor($"UnsafeAccessorKind.Method, Name = \"get_{member.Name}\"", type.FullName(), "get_" + member.Name, "");
            Accessor($"UnsafeAccessorKind.Method, Name = \"set_{member.Name}\"", "void", "set_" + member.Name, $", {type.FullName()} value");
            return;
        }

        // The compiler names the hidden field of Speed <Speed>k__BackingField. Writing to it also
        // fills automatic properties that have no setter or only an init one.
        var stored = member is IPropertySymbol ? $"<{member.Name}>k__BackingField" : member.Name;
        _fields.Append($"{start}static o => ref {Call("ref_", "")}),\n");
        Accessor($"UnsafeAccessorKind.Field, Name = \"{stored}\"", "ref " + type.FullName(), "ref_" + member.Name, "");

        // A struct arrives boxed, and Unbox gives a reference into the box, so that a write
        // changes that very value and not a copy. Unsafe.As does not check the type: the object
        // passed in must really be of this class.
        string Call(string prefix, string value) => $"{prefix}{member.Name}({(_type.IsValueType ? "ref Unsafe.Unbox" : "Unsafe.As")}<{_name}>(o){value})";
    }

    /// <summary>
    /// Reaches the member by ordinary code, which is compiled ahead of time; an unsafe accessor is compiled at its first use.
    /// Private members need a partial class for that.
    /// </summary>
    private bool WritePlain(ISymbol member, string type, string start)
    {
        var property = member as IPropertySymbol;
        // A boxed struct does not fit the cast used below, a readonly field gives no writable
        // reference, and an init-only or missing setter cannot be called. A virtual property might
        // land in a subclass's override. For all of these, false sends WriteField on to the unsafe
        // accessors.
        if (_type.IsValueType || (property == null
            ? ((IFieldSymbol)member).IsReadOnly
            : property is not { IsVirtual: false, IsAbstract: false, IsOverride: false, GetMethod: not null, SetMethod.IsInitOnly: false }))
        {
            return false;
        }

        var owner = $"Unsafe.As<{_name}>(o)";
        // The accessors are checked as well as the property: a public property with a private
        // setter is not open. The @ in the written code allows members named like a keyword.
        if (IsOpen(member) && (property == null || (IsOpen(property.GetMethod!) && IsOpen(property.SetMethod!))))
        {
            _fields.Append(start + (property == null
                ? $"static o => ref {owner}.@{member.Name}),\n"
                : $"static o => {owner}.@{member.Name}, static (o, v) => {owner}.@{member.Name} = v),\n"));
            return true;
        }

        if (!_canWriteInside)
        {
            return false;
        }

        // A private field _speed gets a method ref_speed-style helper in SceneAccess, named ref_
        // plus the member's name, and the description calls it with the object already cast.
        var access = $"{_name}.SceneAccess";
        if (property == null)
        {
            _fields.Append($"{start}static o => ref {access}.ref_{member.Name}({owner})),\n");
            _inside.Append($"            public static ref {type} ref_{member.Name}({_name} o) => ref o.@{member.Name};\n");
        }
        else
        {
            _fields.Append($"{start}static o => {access}.get_{member.Name}({owner}), static (o, v) => {access}.set_{member.Name}({owner}, v)),\n");
            _inside.Append($"            public static {type} get_{member.Name}({_name} o) => o.@{member.Name};\n");
            _inside.Append($"            public static void set_{member.Name}({_name} o, {type} value) => o.@{member.Name} = value;\n");
        }

        return true;

        static bool IsOpen(ISymbol symbol) => symbol.DeclaredAccessibility is Accessibility.Public or Accessibility.Internal or Accessibility.ProtectedOrInternal;
    }

    /// <summary>
    /// The runtime finds the target by the type of the first parameter, and for a struct that
    /// parameter has to be a reference.
    /// </summary>
    private void Accessor(string target, string type, string name, string value) =>
        _accessors.Append($"    [UnsafeAccessor({target})] private static extern {type} {name}({(_type.IsValueType ? "ref " : "")}{_name} o{value});\n");

    private void WriteMethod(IMethodSymbol method)
    {
        // Only the first overload passes, and it writes for all of them. If each wrote its own,
        // the switch would get two arms with the same name, which does not compile.
        if (method is not { MethodKind: MethodKind.Ordinary, DeclaredAccessibility: Accessibility.Public, IsStatic: false, IsGenericMethod: false, IsOverride: false }
            || method.GetMembersOfSameName().FirstOrDefault() is not { } first || !SymbolEqualityComparer.Default.Equals(first, method))
        {
            return;
        }

        // For Play() and Play(int) this gives one arm with two forms. Overloads that cannot be
        // called with at most one value add nothing.
        var forms = method.GetMembersOfSameName().SelectMany(Forms).ToList();
        if (forms.Count > 0)
        {
            _methods.Append($"        \"{method.Name}\" => [{string.Join(", ", forms)}],\n");
        }
    }

    // A method can be called with nothing, or with one value, when its other parameters have defaults.
    private IEnumerable<string> Forms(IMethodSymbol method)
    {
        // Open(string name, bool fast = false) needs one value and qualifies; Move(int x, int y)
        // needs two and does not.
        var needed = method.Parameters.Count(parameter => !parameter.IsOptional);
        if (needed > 1 || method.Parameters.Any(parameter => parameter.RefKind != RefKind.None || parameter.IsParams))
        {
            yield break;
        }

        // Matching the start covers Task with and without a result. Such a call is wrapped in
        // Wait.Forget along with the class and method name, as the written delegate does not await
        // it.
        var forget = method.ReturnType.ToDisplayString().StartsWith("System.Threading.Tasks.Task", StringComparison.Ordinal)
            ? $"global::Tempolane.Engine.Wait.Forget(" : "";
        var end = forget.Length > 0 ? $", \"{_type.Name}.{method.Name}\")" : "";
        if (needed == 0)
        {
            yield return $"new(null, static (o, v) => {forget}Unsafe.As<{_name}>(o).{method.Name}(){end})";
        }

        // The value goes to the first parameter, which must be the needed one if there is one.
        // Play(int volume = 5) yields both forms, with and without a value. The kind written here
        // is never null, because plain types and enums always have one.
        if (method.Parameters.Length > 0 && method.Parameters[0].Type is var type && (needed == 0 || !method.Parameters[0].IsOptional)
            && (ValueKinds.IsPlain(type) || type.TypeKind == TypeKind.Enum) && type.IsVisible())
        {
            yield return $"new({ValueKinds.Of(type)}, static (o, v) => {forget}Unsafe.As<{_name}>(o).{method.Name}(({type.FullName()})v){end})";
        }
    }

    /// <summary>
    /// The description repeats the constraints of the class, as otherwise naming the class with the
    /// same type parameters would not compile. C# fixes the order: class or struct first, then
    /// types, then new().
    /// </summary>
    private static string Constraint(ITypeParameterSymbol parameter)
    {
        var parts = parameter.ConstraintTypes.Select(type => type.FullName()).ToList();
        if (parameter.HasReferenceTypeConstraint)
        {
            parts.Insert(0, "class");
        }
        else if (parameter.HasValueTypeConstraint)
        {
            parts.Insert(0, "struct");
        }

        // A struct constraint already implies new(), and C# forbids writing both.
        if (parameter is { HasConstructorConstraint: true, HasValueTypeConstraint: false })
        {
            parts.Add("new()");
        }

        return parts.Count == 0 ? "" : $"where {parameter.Name} : {string.Join(", ", parts)}";
    }
}

internal static class Overloads
{
    /// <summary>
    /// The filter matches the one in WriteMethod, so the method asked about is found among the
    /// results there and can be compared with the first.
    /// </summary>
    public static IEnumerable<IMethodSymbol> GetMembersOfSameName(this IMethodSymbol method) =>
        method.ContainingType.GetMembers(method.Name).OfType<IMethodSymbol>()
            .Where(other => other is { MethodKind: MethodKind.Ordinary, DeclaredAccessibility: Accessibility.Public, IsStatic: false, IsGenericMethod: false, IsOverride: false });
}
