using ExcelAsset;

namespace Vay;

/// <summary>The songs that count for an event.</summary>
[Table("EventSongTable")]
public sealed partial class EventSongMaster : Master_Dic_Dic<EventSongMasterRecord, EventSongTableEA, EventSongTableRecord, int, int>;

/// <summary>A song that counts.</summary>
[TableRecord]
public sealed partial class EventSongMasterRecord
{
    [Key] public int EventId { get; private set; }
    [Key] public int SongInfoId { get; private set; }
    [Key(OnlyRow = true)] public int TargetSubId { get; private set; }
    public DateTimeOffset EnableStartDateTime { get; private set; }
    public DateTimeOffset EnableEndDateTime { get; private set; }

    /// <summary>0 leaves it at what the song itself gives.</summary>
    public int EventPointBase { get; private set; }
}
