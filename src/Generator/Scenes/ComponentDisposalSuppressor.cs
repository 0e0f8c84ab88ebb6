/*
 * Silences CA1001, the rule that a type owning disposable fields should be disposable, for engine
 * components. For each reported diagnostic it finds the declared type and climbs its base types;
 * reaching the component class suppresses the report, and other types keep theirs.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Tempolane.Generator.Scenes;

/// <summary>Components need not be disposable: they release what they own in OnDestroy.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class ComponentDisposalSuppressor : DiagnosticSuppressor
{
    private static readonly SuppressionDescriptor OwnsDisposable = new("TLSCA1001", "CA1001", "A component releases its fields when it is destroyed");

    public override ImmutableArray<SuppressionDescriptor> SupportedSuppressions => [OwnsDisposable];

    public override void ReportSuppressions(SuppressionAnalysisContext context)
    {
        foreach (var diagnostic in context.ReportedDiagnostics)
        {
            if (diagnostic.Location.SourceTree is not { } tree)
            {
                continue;
            }

            var node = tree.GetRoot(context.CancellationToken).FindNode(diagnostic.Location.SourceSpan);
            for (var type = context.GetSemanticModel(tree).GetDeclaredSymbol(node, context.CancellationToken) as INamedTypeSymbol; type != null; type = type.BaseType)
            {
                // The match is by full name as text, so moving or renaming the engine's class must
                // be repeated here. Indirect descendants match too, since the loop climbs one base
                // at a time.
                if (type.ToDisplayString() == "Tempolane.Engine.Component")
                {
                    context.ReportSuppression(Suppression.Create(OwnsDisposable, diagnostic));
                    break;
                }
            }
        }
    }
}
