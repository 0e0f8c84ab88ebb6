/*
 * Checks that writing a table and parsing it again gives back the same columns, rows and, for the
 * shipped tables, the very same text.
 */
using Tempolane.Engine;

namespace Tempolane.Tests.Engine;

public sealed class CsvTableTests
{
    [Theory]
    [InlineData("plain")]
    [InlineData("")]
    [InlineData("Rain, Rain")]
    [InlineData("\"Rain\" again")]
    [InlineData("one\ntwo\r\nthree")]
    [InlineData(" spaces ")]
    public void What_is_written_is_read_again(string cell)
    {
        var table = new CsvTable("id", "text, with a comma", "last");
        // The cell stands in the middle and at the end, so it is followed once by a comma and once
        // by a line end.
        table.Add("1", cell, cell);
        table.Add("2");
        var read = CsvTable.Parse(table.ToString());
        Assert.Equal(table.Columns, read.Columns);
        Assert.Equal(table.Rows, read.Rows);
    }

    /// <summary>Whoever changes one row leaves no trace in the others.</summary>
    [Fact]
    public void Every_shipped_table_is_written_as_it_is()
    {
        var files = Directory.EnumerateFiles(Path.Combine(AssetFolder.Find(), "tables")).Select(File.ReadAllText).ToList();
        // Whole texts are compared, so a shipped table with needless quotes or other line ends
        // fails too.
        Assert.Equal(files, files.Select(file => CsvTable.Parse(file).ToString()));
    }
}
