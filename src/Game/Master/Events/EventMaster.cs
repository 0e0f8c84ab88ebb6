/*
 * Describes the event table through its record, from whose members the row class and the copying
 * are generated. Renaming a member therefore changes the column it is read from, unless a Column
 * attribute keeps the old name. EventMaster adds no lookup of its own to the base class, which is
 * keyed by the event's id alone.
 */
using ExcelAsset;
using PBCommonEvent;
using PBCommonObject;

namespace Vay;

/// <summary>The events.</summary>
[Table("EventTable")]
public sealed partial class EventMaster : Master_Dic<EventMasterRecord, EventTableEA, EventTableRecord, int>;

/// <summary>An event: its time, its heroes and its pictures.</summary>
[TableRecord]
public sealed partial class EventMasterRecord
{
    [Key] public int EventId { get; private set; }
    public EventType EventType { get; private set; }
    public string EventNameTextId { get; private set; } = "";
    /// <summary>
    /// The record holds no start or end itself, only this id; the minutes below are relative to
    /// those times.
    /// </summary>
    public int DatetimeInfoId { get; private set; }

    /// <summary>Minutes before the start at which the event is first shown.</summary>
    public int PrevMin { get; private set; }

    /// <summary>Minutes after the end, like the following three.</summary>
    public int AggregatedMin { get; private set; }

    /// <summary>
    /// Counted from the end and not from the step before: 60 means one hour after the end, whatever
    /// AggregatedMin says.
    /// </summary>
    public int RewardDistMin { get; private set; }
    public int RewardRecvLimitMin { get; private set; }
    public int EnjoyMin { get; private set; }
    /// <summary>
    /// Pairs with HeroCostumeId1 despite the missing digit; the second and third hero carry the
    /// same number as their costume.
    /// </summary>
    public int HeroInfoId { get; private set; }
    public int HeroCostumeId1 { get; private set; }
    public int HeroInfoId2 { get; private set; }
    public int HeroCostumeId2 { get; private set; }
    public int HeroInfoId3 { get; private set; }
    public int HeroCostumeId3 { get; private set; }
    public string BackgroundImageAsset { get; private set; } = "";
    public bool IsHeroModelDisplayFlag { get; private set; }
    public int ViewOrder { get; private set; }
    public ComIdType StartComIdType { get; private set; }
    public int StartComId { get; private set; }
    public int StartComCount { get; private set; }
    public ComIdType DuplicateComIdType { get; private set; }
    public int DuplicateComId { get; private set; }
    public int DuplicateComCount { get; private set; }
    public string OpeningAsset { get; private set; } = "";
    public string InfoCommonUrlInfoId { get; private set; } = "";
    public int PrevBannerInfoId { get; private set; }
    public int BannerInfoId { get; private set; }
    public int EndBannerInfoId { get; private set; }
    public int HistoryBannerInfoId { get; private set; }
}
