/*
 * Describes how one record member maps to a table column: the name and type of the row's field,
 * the expression that reads a cell into it, and the conversion on the way to the record. From
 * builds it out of a symbol, with Stored choosing types and conversions and KeyOf the part it
 * plays in the key. RecordGenerator then writes its code from these texts.
 */
using Microsoft.CodeAnalysis;

namespace Tempolane.Generator.Tables;

/// <summary>One member of a record, and how its table column is stored, read and converted.</summary>
internal sealed class Column(string stored, string rowType, string member, string? conversion, KeyUse key)
{
    public string Field => stored;
    public string RowType => rowType;
    public string Member => member;
    public string? Conversion => conversion;
    public KeyUse Key => key;
    /// <summary>
    /// Depends on the conversion that Stored writes for DateTimeOffset, so the two must change
    /// together.
    /// </summary>
    public bool IsDate => conversion?.StartsWith("ParseToDateTime", StringComparison.Ordinal) == true;

    /// <summary>
    /// Returns null for members that are no columns, which the caller filters out.
    /// </summary>
    public static Column? From(ISymbol member)
    {
        if (member.IsStatic || member.DeclaredAccessibility != Accessibility.Public || member.IsImplicitlyDeclared)
        {
            return null;
        }

        // A property counts if it has any setter, even a private one, because the copying is
        // written into the record class itself. Computed properties and constants drop out.
        var type = member switch
        {
            IPropertySymbol { SetMethod: not null } property => property.Type,
            IFieldSymbol { IsConst: false } field => field.Type,
            _ => null,
        };
        if (type is null)
        {
            return null;
        }

        // A name given in the attribute wins; otherwise HitCount is stored as hitCount.
        var name = member.Mark("ColumnAttribute")?.ConstructorArguments[0].Value as string ?? CamelCase(member.Name);
        var (rowType, conversion) = Stored(type, name);
        return new Column(name, rowType, member.Name, conversion, KeyOf(member));
    }

    /// <summary>What a cell of this column turns into.</summary>
    public string Read => RowType switch
    {
        "int" => "cell.ToInt()",
        "long" => "cell.ToLong()",
        "double" => "cell.ToDouble()",
        "bool" => "cell.ToBool()",
        "string" => "cell.ToText()",
        _ => $"cell.ToEnum<{RowType}>()",
    };

    private static (string RowType, string? Conversion) Stored(ITypeSymbol type, string field)
    {
        var name = type.ToDisplayString(SymbolDisplayFormat.FullyQualifiedFormat);
        // The row keeps a double, so the value is cast back when it is copied into the record.
        if (name == "float")
        {
            return ("double", $"(float)row.{field}");
        }

        if (name == "global::System.DateTimeOffset")
        {
            return ("string", $"ParseToDateTime(row.{field})");
        }

        // A list is stored as text in one cell. Items that are not enums are read by ParseInts,
        // whatever their type.
        if (type is INamedTypeSymbol { Name: "IReadOnlyList" } list)
        {
            var item = list.TypeArguments[0];
            return ("string", item.TypeKind == TypeKind.Enum ? $"ParseEnums<{item}>(row.{field})" : $"ParseInts(row.{field})");
        }

        return (name, null);
    }

    private static KeyUse KeyOf(ISymbol member)
    {
        if (member.Mark("KeyAttribute") is not { } key)
        {
            return KeyUse.None;
        }

        // Without OnlyRow = true, a key counts for both the row and the record.
        return key.NamedArguments.Any(a => a.Key == "OnlyRow" && a.Value.Value is true) ? KeyUse.Row : KeyUse.Record;
    }

    private static string CamelCase(string name) => char.ToLowerInvariant(name[0]) + name.Substring(1);
}

internal enum KeyUse
{
    None,

    /// <summary>Only the row is keyed by the column, the records are not.</summary>
    Row,
    /// <summary>
    /// Both the row and the record are keyed by the column.
    /// </summary>
    Record,
}
