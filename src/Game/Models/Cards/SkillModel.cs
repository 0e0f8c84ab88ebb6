/*
 * Puts a skill id into words by way of two master records, where an id unknown to the tables ends
 * at the empty records instead of null.
 */
namespace Vay;

/// <summary>The skill of a card, in words.</summary>
public sealed class SkillModel : ICachedModel<int>
{
    private static SkillModel? _empty;
    private SkillInfoMasterRecord _infoRecord = SkillInfoMasterRecord.Empty;
    private SkillTypeMasterRecord _typeRecord = SkillTypeMasterRecord.Empty;

    public static SkillModel Empty => _empty ??= new SkillModel();

    public int Id => _infoRecord.Id;
    public bool IsEmpty => Id == 0;
    public string SkillName => MasterManager.GetText(_typeRecord.SkillNameTextId, this);
    public string SkillDescription => MasterManager.SkillInfoMaster.GetSkillDescriptionText(Id, 0) ?? "";

    public static SkillModel Get(int skillInfoId) => Key1ModelCache<SkillModel>.Get(skillInfoId);

    public void SetId(int skillInfoId)
    {
        // The order matters, as the type is looked up by the SkillTypeId of the record just found.
        // Id is read from that record too, so an unknown number is not kept.
        _infoRecord = MasterManager.SkillInfoMaster.Records.GetValueOrDefault(skillInfoId, SkillInfoMasterRecord.Empty);
        _typeRecord = MasterManager.SkillTypeMaster.Records.GetValueOrDefault(_infoRecord.SkillTypeId, SkillTypeMasterRecord.Empty);
    }
}
