namespace Vay;

/// <summary>What the heroes wear, as chosen on this device.</summary>
public sealed class HeroCostumeDataEntity : PlayerDataEntity
{
    public List<HeroCostumeData> HeroCostumeDatas = [];

    public override int LatestVersion => 0;

    public override void Init() => HeroCostumeDatas = [];
}

public sealed class HeroCostumeData
{
    public int heroId;
    public int selectCostumeId;

    /// <summary>A costume has come that the player has not looked at.</summary>
    public bool newCostume;
    public List<int>? oldCostumeList;
}
