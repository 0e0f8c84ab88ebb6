namespace Tempolane.Tests;

public static class TableEdit
{
    /// <summary>Changes a table's record, which the game can only read. The next start of the game loads the tables anew.</summary>
    public static void Edit(this object record, string property, object? value) => record.GetType().GetProperty(property)!.SetValue(record, value);
}
