using System.Diagnostics.CodeAnalysis;
using Vay;
using Vay.Net;

namespace ExcelAsset;

/// <summary>A row as its table stores it: plain columns, and the server environments in which the row exists.</summary>
public abstract class VayTableRecordBase
{
    internal const string Everywhere = "A/T/B/R";

    private const int DeployKeys = int.MaxValue;

    /// <summary>Symbols of the environments, separated by "/". A row without any exists nowhere.</summary>
    public string deployKeys = "";

    /// <summary>The values of the key columns, in their order.</summary>
    internal abstract object[] Keys { get; }

    public bool MatchesEndpoint(VayServerEndpoint endpoint)
    {
        if (ReferenceEquals(deployKeys, Everywhere))
        {
            return true;
        }

        var symbol = GetSymbolOfEndpoint(endpoint);
        foreach (var piece in deployKeys.AsSpan().Split('/'))
        {
            if (deployKeys.AsSpan(piece).SequenceEqual(symbol))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Where a column goes in <see cref="Fill"/>, or -1 for a name that the table does not have.</summary>
    internal int IndexOf(string name) => name == nameof(deployKeys) ? DeployKeys : FindColumn(name);

    /// <summary>Puts a cell into its column. A row with one that does not fit is of no use, and whoever reads the table leaves it out.</summary>
    internal bool TryFill(int column, ReadOnlySpan<char> cell, [NotNullWhen(false)] out string? slip)
    {
        slip = null;
        try
        {
            if (column == DeployKeys)
            {
                deployKeys = cell.ToString();
            }
            else
            {
                Set(column, new Cell(cell));
            }
        }
        catch (FormatException failure)
        {
            slip = failure.Message;
        }

        return slip == null;
    }

    /// <summary>Like <see cref="IndexOf"/>, for the columns of the row class itself. Those of the tables that the game never reads are looked up here.</summary>
    internal virtual int FindColumn(string name) => Array.FindIndex(GetType().GetFields(), field => field.Name == name);

    /// <summary>Whether the column holds a date; the row keeps its text.</summary>
    internal virtual bool IsDate(int column) => false;

    internal virtual void Set(int column, Cell cell)
    {
        if (column >= 0)
        {
            var field = GetType().GetFields()[column];
            field.SetValue(this, cell.To(field.FieldType));
        }
    }

    private static string GetSymbolOfEndpoint(VayServerEndpoint endpoint) => endpoint switch
    {
        VayServerEndpoint.Test => "T",
        VayServerEndpoint.Beta => "B",
        VayServerEndpoint.Real => "R",
        _ => "A",
    };
}
