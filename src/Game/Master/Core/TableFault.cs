namespace Vay;

/// <summary>The form in which everything that is wrong with a table is told, by the log and by the tests.</summary>
internal static class TableFault
{
    public static string Of(string table, int line, string column, string what) => $"{table}.csv, line {line}, {column}: {what}";
}
