/*
 * Looks up an attribute on a symbol by the simple name of its class; the namespace is not
 * compared.
 */
using Microsoft.CodeAnalysis;

namespace Tempolane.Generator.Tables;

internal static class Symbols
{
    public static AttributeData? Mark(this ISymbol symbol, string attribute)
        => symbol.GetAttributes().FirstOrDefault(a => a.AttributeClass?.Name == attribute);

    public static bool HasMark(this ISymbol symbol, string attribute) => symbol.Mark(attribute) is not null;
}
