/*
 * Keeps one entry per hero in a working list and copies the entries to and from the entity on
 * saving and loading. GetCostume creates missing entries and compares the costumes owned now with
 * those seen before; it changes memory only, so saving is up to the caller.
 */
namespace Vay;

/// <summary>What the heroes wear on this device, and whether something new has come.</summary>
public sealed class HeroCostumeDataModel : PlayerDataModel<HeroCostumeDataEntity>
{
    public override HeroCostumeDataEntity Entity { get; } = new();

    public List<HeroCostumeData> HeroCostumeDatas { get; } = [];

    public static HeroCostumeDataModel Get() => PlayerController.Player.HeroCostumeDataUseCase.Model!;

    public static void SaveLocalData() => SaveInBackground(PlayerController.Player.HeroCostumeDataUseCase);

    /// <summary>A hero who is asked for the first time gets an entry. Costumes that have come since the last time make it new.</summary>
    public HeroCostumeData GetCostume(int heroId)
    {
        var data = HeroCostumeDatas.Find(entry => entry.heroId == heroId);
        if (data is null)
        {
            data = new HeroCostumeData { heroId = heroId, selectCostumeId = CostumeModel.DefaultCostumeId, oldCostumeList = [CostumeModel.DefaultCostumeId] };
            HeroCostumeDatas.Add(data);
        }

        var owned = CostumeModel.GetAll(heroId).Values.Where(costume => costume.Inventory.Owned).Select(costume => costume.CostumeInfoId).Order().ToList();
        // Both lists are compared in order, which is why the owned ids are sorted first. With 1
        // and 2 remembered and 1, 2 and 5 owned, the hero is marked as new and all three are
        // remembered, so the next call finds no difference.
        if (!owned.SequenceEqual(data.oldCostumeList ?? []))
        {
            data.newCostume = true;
            data.oldCostumeList = owned;
        }

        return data;
    }

    public override void Reset() => HeroCostumeDatas.Clear();

    public override void OnSerializingEntity() => Entity.HeroCostumeDatas = CopyOf(HeroCostumeDatas);

    public override void OnDesirializedEntity()
    {
        // Emptied first, so loading again does not double the entries.
        HeroCostumeDatas.Clear();
        HeroCostumeDatas.AddRange(CopyOf(Entity.HeroCostumeDatas));
    }

    /// <summary>
    /// The entries are new objects, but oldCostumeList is shared between them, so replace that list
    /// as GetCostume does and do not edit it.
    /// </summary>
    private static List<HeroCostumeData> CopyOf(List<HeroCostumeData> datas) => datas.Select(data => new HeroCostumeData
    {
        heroId = data.heroId,
        selectCostumeId = data.selectCostumeId,
        newCostume = data.newCostume,
        oldCostumeList = data.oldCostumeList,
    }).ToList();
}
