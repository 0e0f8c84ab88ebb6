namespace Vay;

/// <summary>
/// Marks a record class whose members list the columns of its table. The row class and the copying between both are
/// generated. A member is stored under its own name in lower camel case.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
internal sealed class TableRecordAttribute(string? row = null) : Attribute
{
    public string? Row => row;
}

/// <summary>Marks a master class with the address of its table; <c>list</c> names the rows where that differs from the asset class.</summary>
[AttributeUsage(AttributeTargets.Class)]
internal sealed class TableAttribute(string address, string? list = null) : Attribute
{
    public string Address => address;
    public string? List => list;
}

/// <summary>A key column. The keys of a table count in the order in which they are declared.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
internal sealed class KeyAttribute : Attribute
{
    /// <summary>The column tells rows apart, but the records are not looked up by it.</summary>
    public bool OnlyRow { get; set; }
}

/// <summary>The name of the column in the table, where the member has another one.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
internal sealed class ColumnAttribute(string name) : Attribute
{
    public string Name => name;
}

/// <summary>A number column that stands in the table and that no record needs.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
internal sealed class UnreadColumnAttribute(string name) : Attribute
{
    public string Name => name;
}
