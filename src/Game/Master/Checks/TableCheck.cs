using System.Collections;
using System.Text.RegularExpressions;
using Tempolane.Engine;

namespace Vay;

/// <summary>
/// Walks through all tables that ship with the game and names what a row refers to and does not exist. The game tells its log
/// some seconds after its start, and a test fails with the same words.
/// </summary>
internal sealed partial class TableCheck
{
    /// <summary>What the game asks for by a fixed number.</summary>
    private static readonly (string Table, int Key)[] FixedRows = [("IngameConfigTable", 1), ("DatetimeInfoTable", DatetimeInfoMaster.Id_Infinity), ("DatetimeInfoTable", DatetimeInfoMaster.Id_PurchaseStop)];

    private readonly Dictionary<string, TableSheet> _sheets;
    private readonly Dictionary<string, string> _texts = [];
    private readonly bool _hasAllTexts;
    private readonly List<string> _faults = [];

    private TableCheck(IEnumerable<IMaster> masters)
    {
        _sheets = masters.Select(TableSheet.Read).ToDictionary(sheet => sheet.Name);
        _hasAllTexts = _sheets.Values.All(static sheet => sheet.Columns.Length > 0 || !sheet.Name.StartsWith("Text", StringComparison.Ordinal));
        foreach (var sheet in _sheets.Values.Where(sheet => sheet.Columns.Contains("textJa")))
        {
            foreach (var row in sheet.Rows)
            {
                _texts.TryAdd((string)row.Keys[0], sheet.Cell(row, "textJa"));
            }
        }
    }

    /// <summary>Writes everything that is wrong into the log, from any thread: with the tables, and with the texts that scenes name.</summary>
    public static void Report()
    {
        var check = new TableCheck(MasterManager.Instance?.MasterProperties ?? []);
        check.CheckTables();
        check.CheckScenes();
        check._faults.ForEach(Log.Error);
    }

    /// <summary>Everything that is wrong, in the order of the tables. Cells that cannot be read at all are named when the tables are loaded.</summary>
    public static IReadOnlyList<string> FindFaults(IEnumerable<IMaster> masters)
    {
        var check = new TableCheck(masters);
        check.CheckTables();
        return check._faults;
    }

    private void CheckTables()
    {
        foreach (var sheet in _sheets.Values)
        {
            CheckCells(sheet);
            CheckOrder(sheet);
            CheckPartners(sheet);
            CheckPeriods(sheet);
        }

        // Whoever adds a card, an event or a draw writes into these, too.
        foreach (var name in Assets.FilesEndingWith(TableFile.FileName("Table")).Select(static file => Path.GetFileNameWithoutExtension(file)).Where(name => !_sheets.ContainsKey(name)).Order())
        {
            CheckCells(TableSheet.ReadForServer(name));
        }

        _faults.AddRange(FixedRows.Where(row => Lacks(row.Table, row.Key)).Select(row => $"{row.Table}.csv: there is no row {row.Key}, which the game asks for"));
        CheckNeeded();
        CheckItems();
        CheckSongs();
        CheckHeroes();
        CheckCards();
        CheckSets();
        CheckSkills();
    }

    /// <summary>The game itself looks a text up only when it is shown, and does not know then where its id stands.</summary>
    private void CheckScenes()
    {
        foreach (var file in Assets.FilesEndingWith(".scene.xml").Concat(Assets.FilesEndingWith(".template.xml")).Where(_ => _hasAllTexts))
        {
            foreach (var (index, line) in File.ReadLines(Assets.FindFile(file)!).Index())
            {
                _faults.AddRange(TextId().Matches(line).Select(static id => id.Groups[1].Value).Where(id => !_texts.ContainsKey(id))
                    .Select(id => $"{file}, line {index + 1}: there is no text \"{id}\""));
            }
        }
    }

    private void CheckCells(TableSheet sheet)
    {
        for (var i = 0; i < sheet.Columns.Length; i++)
        {
            if (RuleOf(sheet, sheet.Columns[i]) is not { } rule)
            {
                continue;
            }

            // A slip that many rows share is told once.
            foreach (var alike in sheet.Rows.Where(row => row.Cells[i].Length > 0).GroupBy(row => rule(row, row.Cells[i])).Where(rows => rows.Key != null))
            {
                AddAlike(sheet, [.. alike], sheet.Columns[i], alike.Key!);
            }
        }
    }

    /// <summary>Nothing sorts rows at run time, and a sorted file shows small changes as small differences.</summary>
    private void CheckOrder(TableSheet sheet)
    {
        foreach (var (before, row) in sheet.Rows.Zip(sheet.Rows.Skip(1)))
        {
            var order = before.Keys.Zip(row.Keys, Compare).FirstOrDefault(order => order != 0);
            if (order >= 0)
            {
                Add(sheet, row, sheet.Columns[0], order == 0
                    ? $"line {before.Line} has the same keys already"
                    : $"the row belongs before line {before.Line}, as rows stand in the order of their keys");
            }
        }

        static int Compare(object one, object other) => one is string text ? string.CompareOrdinal(text, (string)other) : Comparer.Default.Compare(one, other);
    }

    /// <summary>Rows that mean nothing without one of the same key in another table.</summary>
    private void CheckPartners(TableSheet sheet)
    {
        foreach (var partner in Partners.Where(pair => pair.Table == sheet.Name).SelectMany(pair => pair.Others))
        {
            foreach (var row in sheet.Rows.Where(row => Lacks(partner, row.Keys[0])))
            {
                Add(sheet, row, sheet.Columns[0], NoRow(partner, row.Keys[0]));
            }
        }
    }

    /// <summary>A table that could not be read at all says nothing about its rows.</summary>
    private bool Lacks(string table, object key) => _sheets[table] is { Columns.Length: > 0 } sheet && !sheet.Has(key);

    private void Add(TableSheet sheet, TableSheet.Row row, string column, string what) => _faults.Add(TableFault.Of(sheet.Name, row.Line, column, what));

    private void AddAlike(TableSheet sheet, IReadOnlyList<TableSheet.Row> rows, string column, string what) =>
        Add(sheet, rows[0], column, what + (rows.Count > 1 ? $", as in {rows.Count - 1} more rows" : ""));

    private static string NoRow(string table, object key) => $"there is no row {key} in {table}.csv";

    [GeneratedRegex("[\"',](TXT_[A-Z]+@[^\"',]*[^\"',_])[\"',]")]
    private static partial Regex TextId();
}
