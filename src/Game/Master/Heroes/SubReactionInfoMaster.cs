using ExcelAsset;

namespace Vay;

/// <summary>The faces and gestures of the characters beside the heroes.</summary>
[Table("SubReactionInfoTable")]
public sealed partial class SubReactionInfoMaster : Master_Dic_List<ReactionInfoMasterRecord, SubReactionInfoTableEA, ReactionInfoTableRecord, int, int>;
