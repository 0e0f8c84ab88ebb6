/*
 * Holds push messages in a list that is read through Records, keyed by pushId. A row has one
 * target time instead of a start and an end, and carries its text itself.
 */
using PBCommon;

namespace ExcelAsset;

/// <summary>Messages of the device. Only a server reads this table.</summary>
public sealed class InstancePushTableEA : VayTableEABase<InstancePushTableRecord>
{
    public List<InstancePushTableRecord> InstancePushTable = [];
    public override IReadOnlyList<InstancePushTableRecord> Records => InstancePushTable;
}

public sealed class InstancePushTableRecord : VayTableRecord_CompositePrimaryKey1<int>
{
    public int pushId;
    public CommonStoreType storeType;
    public string targetDt = "";
    public string pushTextJa = "";

    public override int Key1 => pushId;
}
