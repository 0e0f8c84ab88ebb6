using Vay.Ingame;

namespace Vay.BeatSync;

/// <summary>Chooses who dances, and in which costume: their own ones, and in the fever of a live that is played together those of another player.</summary>
internal sealed class StageCostumes
{
    private readonly List<(int HeroId, string AssetName)> _normalModelNames = [];

    /// <summary>The models of the own costumes, in the order of their places.</summary>
    public IReadOnlyList<(int HeroId, string AssetName)> Normal => _normalModelNames;

    /// <summary>Whether others may lend their costumes.</summary>
    public static bool HasFeverCostumes(VolatileContext.Context context) =>
        !(context.isSoloMode || context.IsIngameTutorial || context.IsScoreRankingMode || DebugSettingsAsset.IsOffline);

    public void ChooseNormalModels(int songId, SongStageMasterRecord? stage, SongModel? song, IngameReplayManager? record)
    {
        var rows = ChooseCostumeRows(stage, song, record);
        if (IngameSettingsAsset.UseAsset is { UseDebugCostumeSettings: true } settings && settings.CheckCharaCostumeSetting(songId))
        {
            _normalModelNames.AddRange(settings.GetNormalCharaNames(songId));
            return;
        }

        foreach (var (hero, costume) in rows.Where(row => row is { HeroId: > 0, CostumeId: > 0 }))
        {
            if (FindCostume(hero, costume) is { ModelDataAsset.Length: > 0 } model)
            {
                _normalModelNames.Add((model.HeroInfoId, model.ModelDataAsset));
            }
        }
    }

    public static List<(int HeroId, string AssetName)> ChooseFeverModels(int songId, SongModel song, IngameReplayManager? record)
    {
        var context = VolatileContext.Instance;
        if (IngameSettingsAsset.UseAsset is { UseDebugCostumeSettings: true } settings)
        {
            return settings.GetCostumeNames(songId);
        }

        IEnumerable<CostumeInfoMasterRecord?> costumes = [];
        if (context.IsReplayMode)
        {
            costumes = (record?.GetFeverCostumeInfoIds() ?? []).Select(worn => FindCostume(worn.heroInfoId, worn.costumeInfoId));
        }
        else if (context.CostumeChangePlayerId != PlayerController.PlayerId && context.LivePlayers.TryGetValue(context.CostumeChangePlayerId, out var player))
        {
            costumes = player.pbLivePlayer!.LiveCostumeInfoList
                .Where(worn => song.CostumeInfoIds.ContainsKey(worn.HeroInfoId) && song.PerformerFor(worn.HeroInfoId) == worn.HeroInfoId)
                .Select(worn => FindCostume(worn.HeroInfoId, worn.CostumeInfoId));
        }

        return [.. costumes.OfType<CostumeInfoMasterRecord>().Select(row => (row.HeroInfoId, row.ModelDataAsset))];
    }

    public static void RecordFeverCostume(int heroId, IngameReplayManager? record)
    {
        var context = VolatileContext.Instance;
        if (!context.IsReplayMode && context.LivePlayers.GetValueOrDefault(context.CostumeChangePlayerId)?.pbLivePlayer?.LiveCostumeInfoList.FirstOrDefault(worn => worn.HeroInfoId == heroId) is { } costume)
        {
            record?.RecordFeverCostumeInfoIds(heroId, costume.CostumeInfoId);
        }
    }

    private static CostumeInfoMasterRecord? FindCostume(int heroId, int costumeId) => MasterManager.CostumeInfoMaster.GetCostumeInfo(heroId, costumeId);

    /// <summary>Hero and costume of the five slots, as the player chose them or the replay recorded them.</summary>
    private static (int HeroId, int CostumeId)[] ChooseCostumeRows(SongStageMasterRecord? stage, SongModel? song, IngameReplayManager? record)
    {
        if (VolatileContext.Instance.IsReplayMode)
        {
            return record?.GetMyCostumeInfoIds() ?? [];
        }

        if (stage == null || song == null)
        {
            return [];
        }

        var rows = Array.ConvertAll([stage.HeroInfoId1, stage.HeroInfoId2, stage.HeroInfoId3, stage.HeroInfoId4, stage.HeroInfoId5], slot =>
            song.PerformerFor(slot) is var hero && hero == slot
                ? (hero, song.CostumeInfoIds.GetValueOrDefault(slot))
                : (hero, song.ChangeHeroCostumeIds.GetValueOrDefault(slot)));
        record?.RecordMyCostumeInfoIds(rows);
        return rows;
    }
}
