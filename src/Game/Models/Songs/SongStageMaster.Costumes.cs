using PBCommonHero;

namespace Vay;

// The costumes that the player has chosen for a song.
public sealed partial class SongStageMaster
{
    /// <summary>What the heroes of a song wear, by place. A hero on two places wears the same on both.</summary>
    public IEnumerable<LiveCostumeInfo> CreateCostumeInfoIds(int songInfoId)
    {
        if (!Records.TryGetValue(songInfoId, out var stage))
        {
            return [];
        }

        var chosen = SongModel.Get(songInfoId).CostumeInfoIds;
        return stage.Places
            .Where(place => place.HeroInfoId != 0)
            .Select(place => new LiveCostumeInfo
            {
                HeroInfoId = place.HeroInfoId,
                CostumeInfoId = chosen.GetValueOrDefault(place.HeroInfoId, place.DefaultCostumeId),
            })
            .ToList();
    }
}
