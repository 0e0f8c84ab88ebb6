using ExcelAsset;
using PBCommonObject;

namespace Vay;

/// <summary>What the medals of a hero earn. The steps count up from 1 without a gap.</summary>
[Table("HeroMedalStepTable")]
public sealed partial class HeroMedalStepMaster : Master_Dic_Dic<HeroMedalStepMasterRecord, HeroMedalStepTableEA, HeroMedalStepTableRecord, int, int>;

/// <summary>What a number of medals earns.</summary>
[TableRecord]
public sealed partial class HeroMedalStepMasterRecord
{
    [Key] public int HeroInfoId { get; private set; }
    [Key] public int HeroMedalStep { get; private set; }

    /// <summary>On top of those of the steps before.</summary>
    public int NeedItemCount { get; private set; }

    public ComIdType RewardComIdType { get; private set; }
    public int RewardComId { get; private set; }
    public int RewardComCount { get; private set; }
    public int NoteBonusInfoId { get; private set; }
}
