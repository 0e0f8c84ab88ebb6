namespace ExcelAsset;

/// <summary>The stories of an event. Only a server reads this table.</summary>
public sealed class EventStoryTableEA : VayTableEABase<EventStoryTableRecord>
{
    public List<EventStoryTableRecord> EventStoryTable = [];
    public override IReadOnlyList<EventStoryTableRecord> Records => EventStoryTable;
}

public sealed class EventStoryTableRecord : VayTableRecord_CompositePrimaryKey2<int, int>
{
    public int eventId;
    public int storyInfoId;

    public override int Key1 => eventId;
    public override int Key2 => storyInfoId;
}
