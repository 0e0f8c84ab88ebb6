/*
 * Turns the heroes and costumes of a live into pairs of hero id and model name, which StageCast
 * loads. ChooseNormalModels takes rows from the replay or from the player's song settings and
 * fills the list behind Normal, whose order becomes the heroes' places. ChooseFeverModels returns
 * its list and keeps no state; RecordFeverCostume later hands the fever costume of one hero to the
 * record. Costume ids become model names through FindCostume, while debug settings supply names
 * directly.
 */
using Vay.Ingame;

namespace Vay.BeatSync;

/// <summary>Chooses who dances, and in which costume: their own ones, and in the fever of a live that is played together those of another player.</summary>
internal sealed class StageCostumes
{
    /// <summary>
    /// Entries are only appended, and StageCast.LoadNormalAsync reads them by position, so the
    /// choice has to be made once and before that load.
    /// </summary>
    private readonly List<(int HeroId, string AssetName)> _normalModelNames = [];

    /// <summary>The models of the own costumes, in the order of their places.</summary>
    public IReadOnlyList<(int HeroId, string AssetName)> Normal => _normalModelNames;

    /// <summary>Whether others may lend their costumes.</summary>
    public static bool HasFeverCostumes(LiveTerms terms) => !(terms.IsForOne || terms.IsTutorial || DebugSettingsAsset.IsOffline);

    public void ChooseNormalModels(int songId, SongStageMasterRecord? stage, SongModel? song, LiveTerms terms, IngameReplayManager? record)
    {
        // Runs before the debug check because it also records the choice: the record gets the
        // player's rows even when debug costumes are shown.
        var rows = ChooseCostumeRows(stage, song, terms, record);
        if (IngameSettingsAsset.UseAsset is { UseDebugCostumeSettings: true } settings && settings.CheckCharaCostumeSetting(songId))
        {
            _normalModelNames.AddRange(settings.GetNormalCharaNames(songId));
            return;
        }

        // Dropped rows leave no gap: with slot 2 empty, the hero of slot 3 gets place 1, counted
        // from 0.
        foreach (var (hero, costume) in rows.Where(row => row is { HeroId: > 0, CostumeId: > 0 }))
        {
            if (FindCostume(hero, costume) is { ModelDataAsset.Length: > 0 } model)
            {
                _normalModelNames.Add((model.HeroInfoId, model.ShownModelAsset));
            }
        }
    }

    public static List<(int HeroId, string AssetName)> ChooseFeverModels(int songId, SongModel song, LiveTerms terms, LiveRoom room, IngameReplayManager? record)
    {
        if (IngameSettingsAsset.UseAsset is { UseDebugCostumeSettings: true } settings)
        {
            return settings.GetCostumeNames(songId);
        }

        IEnumerable<CostumeInfoMasterRecord?> costumes = [];
        if (terms.IsReplay)
        {
            costumes = (record?.GetFeverCostumeInfoIds() ?? []).Select(worn => FindCostume(worn.heroInfoId, worn.costumeInfoId));
        }
        else if (room.CostumePlayerId != PlayerController.PlayerId && room.Find(room.CostumePlayerId) is { } player)
        {
            // Only heroes who dance in this song as themselves can change; one whose slot is given
            // to another performer is left out.
            costumes = player.LiveCostumeInfoList
                .Where(worn => song.CostumeInfoIds.ContainsKey(worn.HeroInfoId) && song.PerformerFor(worn.HeroInfoId) == worn.HeroInfoId)
                .Select(worn => FindCostume(worn.HeroInfoId, worn.CostumeInfoId));
        }

        return [.. costumes.OfType<CostumeInfoMasterRecord>().Select(row => (row.HeroInfoId, row.ShownModelAsset))];
    }

    public static void RecordFeverCostume(int heroId, LiveTerms terms, LiveRoom room, IngameReplayManager? record)
    {
        if (!terms.IsReplay && room.Find(room.CostumePlayerId)?.LiveCostumeInfoList.FirstOrDefault(worn => worn.HeroInfoId == heroId) is { } costume)
        {
            record?.RecordFeverCostumeInfoIds(heroId, costume.CostumeInfoId);
        }
    }

    private static CostumeInfoMasterRecord? FindCostume(int heroId, int costumeId) => MasterManager.CostumeInfoMaster.GetCostumeInfo(heroId, costumeId);

    /// <summary>Hero and costume of the five slots, as the player chose them or the replay recorded them.</summary>
    private static (int HeroId, int CostumeId)[] ChooseCostumeRows(SongStageMasterRecord? stage, SongModel? song, LiveTerms terms, IngameReplayManager? record)
    {
        if (terms.IsReplay)
        {
            return record?.GetMyCostumeInfoIds() ?? [];
        }

        if (stage == null || song == null)
        {
            return [];
        }

        // Both costume tables are keyed by the slot's hero, not by the performer. If hero 12
        // performs for slot 7, the row is 12 with ChangeHeroCostumeIds[7]. A missing entry gives
        // costume 0, which ChooseNormalModels drops.
        var rows = Array.ConvertAll([stage.HeroInfoId1, stage.HeroInfoId2, stage.HeroInfoId3, stage.HeroInfoId4, stage.HeroInfoId5], slot =>
            song.PerformerFor(slot) is var hero && hero == slot
                ? (hero, song.CostumeInfoIds.GetValueOrDefault(slot))
                : (hero, song.ChangeHeroCostumeIds.GetValueOrDefault(slot)));
        record?.RecordMyCostumeInfoIds(rows);
        return rows;
    }
}
