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

    internal void Fill(int column, Cell cell)
    {
        if (column == DeployKeys)
        {
            deployKeys = cell.ToText();
        }
        else
        {
            Set(column, cell);
        }
    }

    /// <summary>Like <see cref="IndexOf"/>, for the columns of the row class itself.</summary>
    internal virtual int FindColumn(string name) => -1;

    /// <summary>Whether the column holds a date; the row keeps its text.</summary>
    internal virtual bool IsDate(int column) => false;

    internal virtual void Set(int column, Cell cell)
    {
    }

    private static string GetSymbolOfEndpoint(VayServerEndpoint endpoint) => endpoint switch
    {
        VayServerEndpoint.Test => "T",
        VayServerEndpoint.Beta => "B",
        VayServerEndpoint.Real => "R",
        _ => "A",
    };
}
