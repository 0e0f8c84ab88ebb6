namespace Vay;

/// <summary>What a card earns on top when it fits the song or the event.</summary>
public sealed partial class CardModel
{
    public int GetMotifCount() => HeroesOf(_motifRecord).Count(heroId => heroId != 0);

    /// <summary>The heroes on the stage of a song, in their order; null for a song without a stage.</summary>
    public List<int>? getMotifBonusIdList(int songId)
    {
        if (StageOf(songId) is not { } stage)
        {
            return null;
        }

        var heroIds = stage.Places.Select(place => place.HeroInfoId).ToList();
        heroIds.Remove(0);
        return heroIds;
    }

    /// <summary>Somebody who is on the card performs the song.</summary>
    public bool isMotifBonusOn(int songId)
        => StageOf(songId) is { } stage && stage.Places.Any(place => place.HeroInfoId != 0 && HasHero(place.HeroInfoId));

    public float GetMotifBonus(int songId) => isMotifBonusOn(songId) ? TableRate.Of(CommonInfoModel.GetInt("CARD_POWER_MOTIF_BONUS_RATE")) : 0;

    public bool isAttributeColorBonusOn(int songId) => MasterManager.SongInfoMaster.Records.TryGetValue(songId, out var song)
        && (song.AttributeColorId == AttributeColorMaster.EveryColor || song.AttributeColorId == _infoRecord.AttributeColorId);

    public float GetAttributeColorBonus(int songId)
        => isAttributeColorBonusOn(songId) ? TableRate.Of(CommonInfoModel.GetInt("CARD_POWER_ATTRIBUTE_BONUS_RATE")) : 0;

    internal bool HasHero(int heroId) => HeroesOf(_motifRecord).Contains(heroId);

    private static IEnumerable<int> HeroesOf(CardMotifMasterRecord motif)
        => [motif.HeroInfoId1, motif.HeroInfoId2, motif.HeroInfoId3, motif.HeroInfoId4, motif.HeroInfoId5];

    private static SongStageMasterRecord? StageOf(int songId)
        => MasterManager.SongInfoMaster.Records.ContainsKey(songId) ? MasterManager.SongStageMaster.Records.GetValueOrDefault(songId) : null;
}
