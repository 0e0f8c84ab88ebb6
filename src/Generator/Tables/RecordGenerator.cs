/*
 * Writes one source for each class marked as a table record. Write gathers the columns from the
 * members and from the attributes for unread columns, then WriteRow produces the row class and
 * WriteRecord the other half of the partial record. Both work on the same list of columns. A
 * column's position in it is its number in the row class, where FindColumn turns a name into that
 * number, and IsDate and Set take it.
 */
using System.Text;
using Microsoft.CodeAnalysis;

namespace Tempolane.Generator.Tables;

/// <summary>
/// A record class lists the columns of its table once, as its members. From them this writes the row class,
/// which mirrors the stored table, with its reader, and the copying from row to record.
/// </summary>
[Generator]
public sealed class RecordGenerator : IIncrementalGenerator
{
    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        // Passes on a name and a finished text, which compare by value, so that an unchanged
        // record is not added anew.
        var sources = context.SyntaxProvider.ForAttributeWithMetadataName(
            "Vay.TableRecordAttribute",
            (_, _) => true,
            (match, _) => (((INamedTypeSymbol)match.TargetSymbol).Name, Text: Write((INamedTypeSymbol)match.TargetSymbol)));
        context.RegisterSourceOutput(sources, (output, source) => output.AddSource($"{source.Name}.g.cs", source.Text));
    }

    private static string Write(INamedTypeSymbol record)
    {
        // Without a name in the attribute, SongMasterRecord leads to SongTableRecord.
        var rowName = record.Mark("TableRecordAttribute")!.ConstructorArguments[0].Value as string
            ?? record.Name.Replace("MasterRecord", "TableRecord");
        var columns = record.GetMembers().Select(Column.From).OfType<Column>().ToList();
        // Unread columns come last, as ints with no member. The row still has a field for them, so
        // they are found and set like the others.
        columns.AddRange(Unread(record));

        var text = new StringBuilder("#nullable enable\n#pragma warning disable CS8981\n");
        WriteRow(text, rowName, columns);
        WriteRecord(text, record, rowName, columns);
        return text.ToString();
    }

    /// <summary>Columns that stand in the table but do not reach the record.</summary>
    private static IEnumerable<Column> Unread(INamedTypeSymbol record) => record.GetAttributes()
        .Where(a => a.AttributeClass?.Name == "UnreadColumnAttribute")
        .Select(a => new Column((string)a.ConstructorArguments[0].Value!, "int", "", null, KeyUse.None));

    private static void WriteRow(StringBuilder text, string name, List<Column> columns)
    {
        // Keys for the row alone count here too. Two int keys select the base class ending in 2
        // with the arguments int, int; the order of the members is the order of the keys.
        var keys = columns.Where(c => c.Key != KeyUse.None).ToList();
        text.Append($$"""
            namespace ExcelAsset
            {
                /// <summary>A row as its table stores it.</summary>
                public sealed partial class {{name}} : VayTableRecord_CompositePrimaryKey{{keys.Count}}<{{string.Join(", ", keys.Select(k => k.RowType))}}>
                {

            """);
        foreach (var column in columns)
        {
            // The row is compiled with nullable enabled, so a string starts as empty text; a cell
            // that is never set then leaves no null for the conversions.
            text.Append($"        public {column.RowType} {column.Field}{(column.RowType == "string" ? " = \"\"" : "")};\n");
        }

        // The key properties count from 1, the list from 0.
        for (var i = 0; i < keys.Count; i++)
        {
            text.Append($"        public override {keys[i].RowType} Key{i + 1} => {keys[i].Field};\n");
        }

        text.Append("        internal override int FindColumn(string name) => name switch\n        {\n");
        // These numbers have to match the cases of Set and the list in IsDate, so all three are
        // taken from the same unchanged list.
        for (var i = 0; i < columns.Count; i++)
        {
            text.Append($"            \"{columns[i].Field}\" => {i},\n");
        }

        text.Append("            _ => -1,\n        };\n");

        // Numbers the columns before filtering, so that they keep their place in the full list:
        // dates at 2 and 5 give the pattern 2 or 5.
        var dates = columns.Select((column, i) => (column, i)).Where(c => c.column.IsDate).Select(c => c.i).ToList();
        // With no dates the pattern would be empty and would not compile, so the override is left
        // out and the base class's answer stands.
        if (dates.Count > 0)
        {
            text.Append($"        internal override bool IsDate(int column) => column is {string.Join(" or ", dates)};\n");
        }

        text.Append("        internal override void Set(int column, global::Vay.Cell cell)\n        {\n            switch (column)\n            {\n");
        for (var i = 0; i < columns.Count; i++)
        {
            text.Append($"                case {i}: {columns[i].Field} = {columns[i].Read}; break;\n");
        }

        text.Append("            }\n        }\n    }\n}\n");
    }

    private static void WriteRecord(StringBuilder text, INamedTypeSymbol record, string rowName, List<Column> columns)
    {
        var name = record.Name;
        // Leaves out the keys that hold for the row alone, so the record's base class may have a
        // smaller number than the row's: one key of each sort gives 2 for the row and 1 for the
        // record.
        var keys = columns.Where(c => c.Key == KeyUse.Record).ToList();
        var row = $"global::ExcelAsset.{rowName}";
        text.Append($$"""
            namespace Vay
            {
                partial class {{name}} : MasterRecord_CompositePrimaryKey{{keys.Count}}<{{row}}, {{string.Join(", ", keys.Select(k => k.RowType))}}>
                {
                    /// <summary>Stands for a record that is not in the table.</summary>
                    public static {{name}} Empty { get; } = new();

            """);
        // A record may declare its own Empties, for example with another key type; a second one
        // would clash with it.
        if (record.GetMembers("Empties").IsEmpty)
        {
            text.Append($$"""
                        /// <summary>Stands for the records under a key that is not in the table.</summary>
                        public static global::System.Collections.Generic.IReadOnlyDictionary<int, {{name}}> Empties { get; }
                            = new global::System.Collections.Generic.Dictionary<int, {{name}}>();

                """);
        }

        text.Append($$"""
                    protected override void Translate({{row}} row)
                    {

            """);
        // An empty member marks an unread column, which has nothing to be copied to.
        foreach (var column in columns.Where(c => c.Member != ""))
        {
            // Without a conversion, the row's field already has the member's type and is assigned
            // directly.
            text.Append($"            {column.Member} = {column.Conversion ?? "row." + column.Field};\n");
        }

        text.Append("        }\n    }\n}\n");
    }
}
