/*
 * Drives the scene generator in two stages. For each class, struct or record declaration,
 * TypeWriter produces a TypeModel of plain texts, whose code is added as a source of its own and
 * whose problems become errors. Then all models are collected, checked for names used twice, here
 * or in referenced assemblies, and written into one registry class. That registry adds itself to
 * the engine from a module initializer, after the registries of referenced assemblies. Both stages
 * pass on strings rather than symbols, so that equal results let the later steps be skipped.
 */
using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Text;

namespace Tempolane.Generator.Scenes;

/// <summary>
/// Writes the registry of all components and data classes that scene files may name,
/// so that nothing is looked up by reflection when the game starts.
/// </summary>
[Generator]
public sealed class SceneTypeGenerator : IIncrementalGenerator
{
    /// <summary>
    /// The message is the whole text of the problem, which TypeWriter has already put into words.
    /// </summary>
    private static readonly DiagnosticDescriptor Unusable = new("TL0001", "Scene files cannot use this", "{0}", "Scenes", DiagnosticSeverity.Error, true);
    private static readonly DiagnosticDescriptor SameName = new("TL0002", "Two scene types of one name", "Scene files know classes by their short names, and there are two called {0}", "Scenes", DiagnosticSeverity.Error, true);

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        // A partial class matches once for each of its declarations. Just the first one is taken,
        // as otherwise the same class would be added several times under one file name, which
        // Roslyn rejects.
        var types = context.SyntaxProvider.CreateSyntaxProvider(
                static (node, _) => node is ClassDeclarationSyntax or StructDeclarationSyntax or RecordDeclarationSyntax,
                static (match, cancel) => match.SemanticModel.GetDeclaredSymbol((TypeDeclarationSyntax)match.Node, cancel) is INamedTypeSymbol type
                    && type.DeclaringSyntaxReferences[0].GetSyntax(cancel) == match.Node ? TypeWriter.Write(type) : null)
            .Where(static model => model != null);
        context.RegisterSourceOutput(types, static (output, model) =>
        {
            // A class that could not be described at all has no code, only problems.
            if (model!.Code.Length > 0)
            {
                output.AddSource(model.Class + ".g.cs", model.Code);
            }

            foreach (var problem in model.Problems.Split(['\n'], StringSplitOptions.RemoveEmptyEntries))
            {
                output.ReportDiagnostic(Diagnostic.Create(Unusable, Place(model), problem));
            }
        });

        // The compilation is a new object after each edit. Reducing it to two strings here lets
        // the registry step compare by value and rest while these and the models stay the same.
        var others = context.CompilationProvider.Select(static (compilation, _) => (Space: SceneSymbols.GeneratedSpace(compilation.AssemblyName), Known: Known(compilation)));
        context.RegisterSourceOutput(types.Collect().Combine(others), static (output, both) =>
        {
            // Generic classes and failed ones have an empty name and stay out of the registry. The
            // ordinal order makes the written text independent of the order in which the classes
            // were found.
            var named = both.Left.Where(model => model!.Name.Length > 0).OrderBy(model => model!.Name, StringComparer.Ordinal).ToList();
            // Starts with the names from referenced assemblies, without the plus entries, which
            // are registries. Add then returns false for a name taken there or by an earlier
            // model: of two classes called Door, the second is reported.
            var known = new HashSet<string>(both.Right.Known.Split([' '], StringSplitOptions.RemoveEmptyEntries).Where(name => !name.StartsWith("+", StringComparison.Ordinal)));
            foreach (var model in named.Where(model => !known.Add(model!.Name)))
            {
                output.ReportDiagnostic(Diagnostic.Create(SameName, Place(model!), model!.Name));
            }

            output.AddSource("SceneTypes.g.cs", Registry(both.Right.Space, named!, both.Right.Known));
        });
    }

    /// <summary>
    /// The model holds just a path and a zero-based line, so the location is rebuilt as an empty
    /// span at the start of that line.
    /// </summary>
    private static Location Place(TypeModel model)
    {
        var place = new LinePosition(model.Line, 0);
        return Location.Create(model.File, default, new LinePositionSpan(place, place));
    }

    // The names that referenced assemblies have registered, and with a plus the registries themselves.
    private static string Known(Compilation compilation) => string.Join(" ", compilation.SourceModule.ReferencedAssemblySymbols
        .SelectMany(assembly => assembly.GetAttributes().Where(mark => mark.AttributeClass?.Name == "SceneTypesAttribute")
            .Select(mark => "+" + SceneSymbols.GeneratedSpace(assembly.Name) + " " + mark.ConstructorArguments[0].Value)));

    private static string Registry(string space, IReadOnlyList<TypeModel> types, string known)
    {
        var names = string.Join(" ", types.Select(type => type.Name));

        // One switch over all names is so large that compiling it takes megabytes, which the runtime keeps.
        var (cases, finders) = (new StringBuilder(), new StringBuilder());
        // Door and Lamp both have four letters, so they share Find4, and Find calls it for a name
        // of length 4. A length that no class has ends in null.
        foreach (var group in types.GroupBy(type => type.Name.Length))
        {
            cases.Append($"        {group.Key} => Find{group.Key}(name),\n");
            finders.Append($"\n    private static global::Tempolane.Engine.SceneType Find{group.Key}(string name) => name switch\n    {{\n");
            foreach (var type in group)
            {
                finders.Append($"        \"{type.Name}\" => {type.Class}.Type,\n");
            }

            finders.Append("        _ => null,\n    };\n");
        }

        // Substring drops the plus and leaves the namespace of the other registry. Its Register is
        // called before this one is added; as each registry sets its flag first, a second call
        // through another assembly or the module initializer returns at once.
        var below = new StringBuilder();
        foreach (var registry in known.Split([' '], StringSplitOptions.RemoveEmptyEntries).Where(name => name.StartsWith("+", StringComparison.Ordinal)))
        {
            below.Append($"        global::{registry.Substring(1)}.SceneTypes.Register();\n");
        }

        // The inserted pieces bring their own indentation and final line break, which is why the
        // text after them starts in the same line.
        return $$"""
            #nullable disable
            #pragma warning disable
            [assembly: global::Tempolane.Engine.SceneTypes("{{names}}")]
            namespace {{space}};

            /// <summary>All components and data classes of this assembly that scene files may name.</summary>
            public sealed class SceneTypes : global::Tempolane.Engine.ISceneTypes
            {
                private static bool _isRegistered;

                public string Names => "{{names}}";

                [global::System.Runtime.CompilerServices.ModuleInitializer]
                public static void Register()
                {
                    if (_isRegistered)
                    {
                        return;
                    }

                    _isRegistered = true;
            {{below}}        global::Tempolane.Engine.TypeRegistry.Add(new SceneTypes());
                }

                public global::Tempolane.Engine.SceneType Find(string name) => name.Length switch
                {
            {{cases}}        _ => null,
                };
            {{finders}}}
            """;
    }
}
