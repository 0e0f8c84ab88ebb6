namespace Vay;

/// <summary>Somebody who stands beside the heroes.</summary>
public sealed class SubCharacterModel : HeroModel
{
    public static new SubCharacterModel Get(int characterId) => Key1ModelCache<SubCharacterModel>.Get(characterId);

    public static Dictionary<int, SubCharacterModel> GetAll(Dictionary<int, SubCharacterModel>? buffer = null)
        => ModelCacheHelper.GetAll(buffer ?? [], MasterManager.SubCharacterInfoMaster.Records);

    public static List<SubCharacterModel> GetAllModels(List<SubCharacterModel>? buffer = null)
        => ModelCacheHelper.GetAllModels(buffer ?? [], MasterManager.SubCharacterInfoMaster.Records);

    public static new List<int> GetAllIds(List<int>? buffer = null)
        => ModelCacheHelper.GetAllIds(buffer ?? [], MasterManager.SubCharacterInfoMaster.Records);

    /// <summary>Medals and lines are those of the hero with the same id, if there is one.</summary>
    public override void SetId(int characterId)
    {
        base.SetId(characterId);
        InfoRecord = MasterManager.SubCharacterInfoMaster.Records.GetValueOrDefault(characterId, HeroInfoMasterRecord.Empty);
    }
}
