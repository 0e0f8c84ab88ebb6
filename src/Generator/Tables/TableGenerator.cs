using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Tempolane.Generator.Tables;

/// <summary>
/// A master class says where its table lies. This writes the address property and the asset class that holds the
/// rows. The names of both stand in the master's list of base classes, so only the syntax is read.
/// </summary>
[Generator]
public sealed class TableGenerator : IIncrementalGenerator
{
    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var sources = context.SyntaxProvider.ForAttributeWithMetadataName(
            "Vay.TableAttribute",
            (_, _) => true,
            (match, _) => (match.TargetSymbol.Name, Text: Write(match)));
        context.RegisterSourceOutput(sources, (output, source) => output.AddSource($"{source.Name}.g.cs", source.Text));
    }

    private static string Write(GeneratorAttributeSyntaxContext match)
    {
        var arguments = match.Attributes[0].ConstructorArguments;
        var bases = ((ClassDeclarationSyntax)match.TargetNode).BaseList!.Types[0].Type;
        var types = ((GenericNameSyntax)bases).TypeArgumentList.Arguments;
        var (asset, row) = (types[1].ToString(), types[2].ToString());
        var list = arguments[1].Value as string ?? asset.Substring(0, asset.Length - "EA".Length);
        return $$"""
            #nullable enable
            namespace ExcelAsset
            {
                /// <summary>The rows of one table.</summary>
                public sealed class {{asset}} : VayTableEABase<{{row}}>
                {
                    public global::System.Collections.Generic.List<{{row}}> {{list}} = [];
                    public override global::System.Collections.Generic.IReadOnlyList<{{row}}> Records => {{list}};
                    internal override string ListName => "{{list}}";
                    internal override void Replace(global::System.Collections.Generic.List<{{row}}> rows) => {{list}} = rows;
                }
            }
            namespace Vay
            {
                partial class {{match.TargetSymbol.Name}}
                {
                    public override string TableEAName => "{{arguments[0].Value}}";
                }
            }
            """;
    }
}
