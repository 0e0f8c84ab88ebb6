namespace Vay;

/// <summary>What the heroes wear on this device, and whether something new has come.</summary>
public sealed partial class HeroCostumeDataModel : PlayerDataModel<HeroCostumeDataEntity>
{
    public override HeroCostumeDataEntity Entity { get; } = new();

    public List<HeroCostumeData> HeroCostumeDatas { get; } = [];

    public static HeroCostumeDataModel Get() => PlayerController.Player.HeroCostumeDataUseCase.Model!;

    public static void SaveLocalData() => SaveInBackground(PlayerController.Player.HeroCostumeDataUseCase);

    public override void Reset() => HeroCostumeDatas.Clear();

    public override void OnSerializingEntity() => Entity.HeroCostumeDatas = CopyOf(HeroCostumeDatas);

    public override void OnDesirializedEntity()
    {
        HeroCostumeDatas.Clear();
        HeroCostumeDatas.AddRange(CopyOf(Entity.HeroCostumeDatas));
    }

    private static List<HeroCostumeData> CopyOf(List<HeroCostumeData> datas) => datas.Select(data => new HeroCostumeData
    {
        heroId = data.heroId,
        selectCostumeId = data.selectCostumeId,
        newCostume = data.newCostume,
        oldCostumeList = data.oldCostumeList,
    }).ToList();
}
