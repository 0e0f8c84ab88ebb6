using PBCommonHero;

namespace Vay;

/// <summary>Who performs a song and in what, as far as the player has changed it.</summary>
public sealed partial class SongModel
{
    private Dictionary<int, int>? _costumeInfoIds;
    private Dictionary<int, int>? _changeHeroIds;
    private Dictionary<int, int>? _changeHeroCostumeIds;
    private bool _hasSavedCostumes;

    /// <summary>What the heroes of the song wear.</summary>
    public Dictionary<int, int> CostumeInfoIds
    {
        get => _costumeInfoIds ??= FromStage(place => place.DefaultCostumeId);
        set => _costumeInfoIds = value;
    }

    /// <summary>Who takes the place of a hero; at first everybody keeps their own.</summary>
    public Dictionary<int, int> ChangeHeroIds
    {
        get => _changeHeroIds ??= FromStage(place => place.HeroInfoId);
        set => _changeHeroIds = value;
    }

    /// <summary>What those wear who take the place of a hero, by that hero.</summary>
    public Dictionary<int, int> ChangeHeroCostumeIds
    {
        get => _changeHeroCostumeIds ??= FromStage(place => place.DefaultCostumeId);
        set => _changeHeroCostumeIds = value;
    }

    /// <summary>Keeps on this device the costume that a hero was given. A server learns of it only when others play too.</summary>
    public void KeepCostume(int heroId)
    {
        var kept = SongDataModel.Get().GetSongData(Id).wornCostumes;
        kept.RemoveAll(worn => worn.heroInfoId == heroId);
        kept.Add(new() { heroInfoId = heroId, costumeInfoId = CostumeInfoIds[heroId] });
        SongDataModel.SaveLocalData();
    }

    /// <summary>Puts on what was worn last time. Only once, so that it never replaces a later choice.</summary>
    /// <param name="saved">Counts for the heroes for whom no costume was chosen on this device. None as long as it is unknown.</param>
    public void TakeSavedCostumes(IEnumerable<LiveCostumeInfo>? saved)
    {
        if (_hasSavedCostumes)
        {
            return;
        }

        _hasSavedCostumes = saved != null;
        var kept = SongDataModel.Get().GetSongData(Id).wornCostumes.Select(worn => new LiveCostumeInfo { HeroInfoId = worn.heroInfoId, CostumeInfoId = worn.costumeInfoId });
        foreach (var costume in (saved ?? []).Concat(kept).Where(CanWear))
        {
            CostumeInfoIds[costume.HeroInfoId] = costume.CostumeInfoId;
        }
    }

    /// <summary>The costume that the song lends a hero, who may not own it; 0 for one who does not perform.</summary>
    public int LentCostumeOf(int heroId) => FromStage(place => place.DefaultCostumeId).GetValueOrDefault(heroId);

    /// <summary>Who performs in a hero's place.</summary>
    public int PerformerFor(int heroId) => ChangeHeroIds.GetValueOrDefault(heroId, heroId);

    /// <summary>What was kept may be another player's, who owned more.</summary>
    private bool CanWear(LiveCostumeInfo costume) =>
        costume.CostumeInfoId > 0 && (costume.CostumeInfoId == LentCostumeOf(costume.HeroInfoId) || CostumeModel.Get(costume.HeroInfoId, costume.CostumeInfoId).Inventory.Owned);

    /// <summary>A hero on two places counts with the first.</summary>
    private Dictionary<int, int> FromStage(Func<(int HeroInfoId, int DefaultCostumeId, int StagePriority), int> valueOf)
    {
        var map = new Dictionary<int, int>();
        if (MasterManager.SongStageMaster.Records.TryGetValue(Id, out var stage))
        {
            foreach (var place in stage.Places)
            {
                map.TryAdd(place.HeroInfoId, valueOf(place));
            }
        }

        return map;
    }
}
