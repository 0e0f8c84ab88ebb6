using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Tempolane.Generator.Scenes;

/// <summary>Silences what the compiler says about fields that it sees no code set: scene files set them.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class SceneFieldSuppressor : DiagnosticSuppressor
{
    private static readonly ImmutableDictionary<string, SuppressionDescriptor> Silenced = new[] { "CS0649", "CS0169", "CS0414", "CS8618", "IDE0044", "IDE0051", "IDE0052" }
        .ToImmutableDictionary(id => id, id => new SuppressionDescriptor("TLS" + id, id, "A scene file sets this field"));

    public override ImmutableArray<SuppressionDescriptor> SupportedSuppressions => [.. Silenced.Values];

    public override void ReportSuppressions(SuppressionAnalysisContext context)
    {
        foreach (var diagnostic in context.ReportedDiagnostics)
        {
            // A constructor that leaves a field unset is blamed itself; the field then stands in the additional places.
            if (diagnostic.AdditionalLocations.Prepend(diagnostic.Location).Any(place => IsFromScene(context, place)))
            {
                context.ReportSuppression(Suppression.Create(Silenced[diagnostic.Id], diagnostic));
            }
        }
    }

    private static bool IsFromScene(SuppressionAnalysisContext context, Location place)
    {
        if (place.SourceTree is not { } tree)
        {
            return false;
        }

        var model = context.GetSemanticModel(tree);
        for (var node = tree.GetRoot(context.CancellationToken).FindNode(place.SourceSpan); node != null; node = node.Parent)
        {
            if (model.GetDeclaredSymbol(node, context.CancellationToken) is { } symbol)
            {
                return symbol.IsFromScene();
            }
        }

        return false;
    }
}
